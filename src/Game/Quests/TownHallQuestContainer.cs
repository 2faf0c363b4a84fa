/*
 * Makes the hall's medal quests from the tables and keeps each saved record with the unit or thing
 * it is about. Rows runs through the kinds, and Make numbers their quests upwards from each kind's
 * first id. Because those ids move when a table grows, UpdateUserDataQuests first renumbers the
 * records by their HallKey and only then lets the base class bind them. ClaimMedals pays
 * everything due in one booking, while SubjectOf and Say turn a quest back into its subject and
 * its words.
 */
using Emberhold.Config;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>
/// Hall medals for everybody the player meets, welcomes and trains, and for every
/// thing he owns and improves. The table says what is asked of each rarity;
/// the quests are made from it for all units and items there are. They never begin anew.
/// </summary>
public sealed class TownHallQuestContainer : QuestContainer
{
    /// <summary>
    /// Ids count up from 0, so Nobody can't meet a real quest.
    /// </summary>
    private const int GearLevels = 20,
        GearStars = 5,
        Nobody = -1;
    private static TownHallUserData Hall => Player.BuildingUserData.TownHallUserData;

    public override QuestContainerIds Id => QuestContainerIds.TownHallQuest;
    public override string Source => "building_medal";
    protected override ICollection<QuestItemUserData> Records => Hall.QuestTownHall;
    protected override ISaveRoamingData Block => Player.BuildingUserData;

    /// <summary>Each kind counts its ids up from a first one, through its table.</summary>
    protected override IEnumerable<QuestItemData> Rows
    {
        get
        {
            var (heroes, pets) = (Tables.GetData<HeroPromoteConfig>(), Tables.GetData<PetPromoteConfig>());
            // The first eidolon's entry sets the number of levels for all of them, and the next
            // one does the same for stars. An empty table gives 0, hence empty ladders, and
            // ReadQuestsData passes over rows without steps.
            int eidolonLevels = Tables
                .GetData<EidolonUpgradeConfig>()
                .EidolonUpgradeLevel.FirstOrDefault()
                ?.EidolonLevelItemConfigs.Length
                ?? 0;
            int eidolonStars = Tables
                .GetData<EidolonPromoteConfig>()
                .EidolonPromoteConfigLevels.FirstOrDefault()
                ?.PromoteConfigs.Length
                ?? 0;
            // The key of each group is also the first id of its quests. SubjectOf tells runes and
            // soulbound items apart by the same numbers, so both places must change together.
            var items = Tables
                .GetData<EquipmentBaseStatConfig>()
                .ItemEquipments.ToLookup(item =>
                    item.Key.EquipmentType switch
                    {
                        EquipmentType.Rune => 4000,
                        EquipmentType.Soulbound => 10_000,
                        _ => 3000,
                    }
                );
            // Each kind has to end before the next first id: pets, for instance, have 9800 to
            // 9999. ReadQuestsData keeps only the first row it meets with an id.
            return
            [
                .. Make(
                    TypeHallQuest.Hero,
                    0,
                    Tables
                        .GetAllHeroStatsBaseInfo()
                        .Select(hero => Trained(hero.Id, (int)hero.Rarity, heroes.GetLevelMax(hero.Rarity)))
                ),
                .. Make(TypeHallQuest.Enemy, 5000, Tables.GetData<EnemyBaseStatConfig>().Natives.Select(Met)),
                .. Make(
                    TypeHallQuest.Eidolon,
                    9000,
                    Tables
                        .GetData<EidolonBaseStatConfig>()
                        .EidolonBaseStats.Select(eidolon => new Subject(eidolon.Id, 0, eidolonLevels, eidolonStars))
                ),
                .. Make(
                    TypeHallQuest.Pet,
                    9800,
                    Tables
                        .GetData<PetBaseStatConfig>()
                        .PetBaseStats.Select(pet => Trained(pet.Id, (int)pet.Rarity, pets.GetLevelMax(pet.Rarity)))
                ),
                .. items.SelectMany(band =>
                    Make(
                        TypeHallQuest.Equipment,
                        band.Key,
                        band.Select(item => new Subject(item.Key.Id, (int)item.Key.RarityType, GearLevels, GearStars))
                    )
                ),
            ];
        }
    }

    /// <summary>
    /// Whoever joins a table moves the ids of all behind him. So each record
    /// knows whom it is about, and takes the id that this quest has today.
    /// </summary>
    public override void UpdateUserDataQuests()
    {
        // Subject and quest type together must be unique over all kinds, since ToDictionary throws
        // on a second equal key.
        var ids = GetQuests().ToDictionary(KeyOf, quest => quest.QuestId);
        foreach (var record in Records)
        {
            // A record without a key gets it from the id it was saved with, so this must come
            // before the id is changed.
            if (record.HallKey == 0)
                record.HallKey = FirstHallIds.KeyOf(record.ID);
            // A record whose subject has no quest today gets the id Nobody and is left unbound. It
            // keeps its key and its progress, and finds its quest again if that returns.
            int id = ids.GetValueOrDefault(record.HallKey, Nobody);
            if (record.ID != id)
                record.ID = id;
        }
        // Runs last because the base adds a fresh record for each quest id that no record has;
        // before the renumbering, moved quests would look new.
        base.UpdateUserDataQuests();
    }

    protected override void Add(QuestItemUserData record)
    {
        // The base asks only for ids of quests it holds, so the quest is there. The key must be
        // set here, while the id still fits today's tables.
        record.HallKey = KeyOf(GetQuest(record.ID)!);
        base.Add(record);
    }

    /// <summary>
    /// Subject 12 with a type of value 3 gives 1203. Keys stay distinct as long as the type values
    /// are below 100.
    /// </summary>
    private static int KeyOf(BaseQuest quest) => KeyOf(quest.Victim ?? 0, quest.QuestType);

    /// <summary>Whom a quest is about, and what it asks of him.</summary>
    internal static int KeyOf(int subject, QuestType type) => subject * 100 + (int)type;

    /// <summary>Pays all medals that are due, in one step; answers what each quest brought.</summary>
    public List<(BaseQuest Quest, int Medals)> ClaimMedals()
    {
        // The list is filled at once. Left as a lazy query, it would ask each quest for its
        // rewards again at every reading.
        List<(BaseQuest, int Medals)> claimed =
        [
            .. GetQuestsComplete()
                .Select(quest => (quest, quest.GetRewardAllLevelComplete().Sum(reward => reward.ResourceNumber))),
        ];
        if (claimed.Count == 0)
            return claimed;
        // The amounts are added up whatever resource they name, and booked as hall medals: 10, 20
        // and 5 become one booking of 35.
        RewardUtils.EarnData(MoneyType.HallMedal, claimed.Sum(row => row.Medals), Source);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return claimed;
    }

    /// <summary>The unit or thing that a quest is about.</summary>
    public static ResourceDataExtra SubjectOf(BaseQuest quest)
    {
        int id = quest.Victim ?? 0;
        // Gear, runes and soulbound items share one target, so their id decides. The highest bound
        // is tested first, because an id above 10,000 would also pass as a rune.
        return new(
            quest.TargetType switch
            {
                TargetQuestType.Hero => ResourceType.Hero,
                TargetQuestType.Pet => ResourceType.Pet,
                TargetQuestType.Eidolon => ResourceType.Eidolon,
                TargetQuestType.EnemyUnlock => ResourceType.Enemy,
                _ => quest.QuestId switch
                {
                    >= 10_000 => ResourceType.Soulbound,
                    >= 4000 => ResourceType.Rune,
                    _ => ResourceType.Gear,
                },
            },
            id,
            1
        );
    }

    /// <summary>What a quest asks, in words.</summary>
    public static string Say(BaseQuest quest)
    {
        bool isItem = quest.TargetType == TargetQuestType.Equipment;
        string what =
            quest.TargetType == TargetQuestType.EnemyUnlock
                ? "enemy_own"
                : (isItem ? "equipment_" : "hero_")
                    + quest.QuestType switch
                    {
                        QuestType.Own => "own",
                        QuestType.Promote => "promote",
                        _ => "level_up",
                    };
        // The second victim is the level or star of the current step. Quests that only ask to own
        // or meet somebody have none, and the default is passed.
        return LocalizeUtils.GetFormattedText(
            $"codex/quest_{what}",
            LocalizeUtils.GetNameItem(SubjectOf(quest)),
            quest.Victims.ElementAtOrDefault(1)
        );
    }

    /// <summary>
    /// Bosses are looked up as rarity 1, other enemies as 0. They have no levels or stars, so only
    /// single-step rows give them a quest.
    /// </summary>
    private static Subject Met(EnemyBaseStats foe) => new(foe.Id, foe.IsBoss ? 1 : 0, 0, 0);

    /// <summary>
    /// The level limit follows from the stars: 6 stars allow 130 levels.
    /// </summary>
    private static Subject Trained(int id, int rarity, int stars) => new(id, rarity, 5 * stars + 100, stars);

    private static IEnumerable<QuestItemData> Make(TypeHallQuest type, int firstId, IEnumerable<Subject> subjects)
    {
        if (Tables.GetData<TownHallQuestConfig>().GetHallQuest(type) is not { } table)
            yield break;
        // Ids follow the order of subjects, then of their rows. That is why a newcomer in the
        // middle shifts everybody behind him.
        foreach (var (id, rarity, levels, stars) in subjects)
        foreach (var row in table.GetQuestByRarity(rarity))
        {
            // At least 1, as the levels are divided by it below.
            int step = Math.Max(1, row.Victim);
            // With 20 levels and a step of 5 the ladder has four steps, at 5, 10, 15 and 20; a
            // remainder below one step gets none. Promotions have one step for each star and keep
            // the star itself as second victim, whatever the step is. Other types have a single
            // step.
            QuestData[] ladder = row.QuestType switch
            {
                QuestType.Upgrade or QuestType.Enhance =>
                [
                    .. Enumerable
                        .Range(1, levels / step)
                        .Select(k => new QuestData(k - 1, step * k, [id, step * k], [row.Reward])),
                ],
                QuestType.Promote =>
                [
                    .. Enumerable.Range(1, stars).Select(k => new QuestData(k - 1, step * k, [id, k], [row.Reward])),
                ],
                _ => [new(0, row.Victim, [id], [row.Reward])],
            };
            // The id is used up even if the ladder is empty, so the numbers behind it don't depend
            // on that.
            yield return new(firstId++, 0, row.QuestType, row.TargetQuestType, ladder);
        }
    }

    private readonly record struct Subject(int Id, int Rarity, int Levels, int Stars);
}
