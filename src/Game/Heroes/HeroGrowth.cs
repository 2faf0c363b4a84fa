/*
 * Raises a hero by joining the player's record of it with a stat sheet worked out from that
 * record. LevelUp and Promote in Growth check and pay, then call RaiseLevel or RaiseStars here,
 * while Transcend does its own checking and paying. These steps and Wear write the record first
 * and then call Renew, which brings the sheet and the team's power up to date. The three kinds of
 * raise then publish a global message.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Heroes;

public sealed class HeroGrowth : Growth
{
    private readonly HeroItem hero;
    private readonly HeroDataModel sheet;

    public HeroGrowth(int heroId)
        : base(heroId, FragmentType.Hero, CharacterType.Hero)
    {
        // A record has to exist even for a hero that isn't owned yet, because the sheet reads it
        // at once; whether the hero is owned is told by Unlock.
        hero = Player.InventoryUserData.GetHero(heroId)!;
        sheet = new(hero);
    }

    public override string Name => LocalizeUtils.GetNameHero(Id);
    public override string Tag => LocalizeUtils.GetTagHero(Id);
    public override string Look => HeroCards.LookOf(Id);
    public override RarityType Rarity => hero.RarityType;
    public override UnitClass Role => sheet.UnitClass;
    public override bool IsOwned => hero.Unlock;
    public override int Level => hero.Level;
    public override int Stars => hero.LevelPromote;
    public override int MostStars => Promotions.GetLevelMax(Rarity);
    public override StatSheet Sheet => sheet;
    public override IReadOnlyList<Skill> Skills => hero.Skills;
    public override SkillDataConfig? SkillTable => Tables.GetHeroSkills(Id);

    /// <summary>
    /// Experience already in the hero lowers the price, but not below 0: with 500 required, 120
    /// kept leaves 380 to pay and 600 kept leaves 0. Without a row for the next level the price is
    /// empty, which IsAtTop takes as the end.
    /// </summary>
    public override (MoneyType, int)[] LevelPrice =>
        Tables.GetData<HeroUpgradeCostConfig>().GetUpgradeCost(Level + 1) is { } cost
            ? [(MoneyType.Gold, cost.GoldRequire), (MoneyType.HeroExp, Math.Max(0, cost.ExpRequire - hero.Exp))]
            : [];

    public override StarStep StarAfter(int stars) => StepOf(Promotions.GetPromoteHero(Rarity, stars));

    /// <summary>The look it wears; 0 is the one that it came with.</summary>
    public int Skin => hero.SkinId;

    /// <summary>1 when the outfit is worn in its second colours.</summary>
    public int Chroma
    {
        get => hero.ChromaId;
        set => hero.ChromaId = value;
    }
    public int Transcendence => hero.LevelTranscend;
    public bool CanTranscend => Rarity >= RarityType.Unique;

    protected override string LevelSource => "upgrade_hero";
    protected override string StarSource => "hero_promote";

    private static HeroPromoteConfig Promotions => Tables.GetData<HeroPromoteConfig>();

    /// <summary>
    /// Other stars are worked out on a sheet made for the purpose, with the same level,
    /// transcendence and worn items, so the hero's own sheet stays as it is.
    /// </summary>
    public override IEnumerable<StatLine> Stats(int? stars = null) =>
        Main(stars is { } other ? new HeroDataModel(Id, Level, other, Transcendence) : sheet);

    public override string SkillName(int skill) => LocalizeUtils.GetHeroSkillName(Id, skill);

    public override string SkillText(int skill, string[] details) => LocalizeUtils.GetHeroSkillDesc(Id, skill, details);

    public IEnumerable<StatLine> TranscendedStats(int transcendence) => Main(new HeroDataModel(Id, Level, Stars, transcendence));

    /// <summary>Empty where there is no such step.</summary>
    public (MoneyType Money, int Amount)[] TranscendencePrice(int level) =>
        Tables.GetData<TranscendenceCostConfig>().GetTranscendenceCost(Rarity, level) is not { } cost
            ? []
            :
            [
                (MoneyType.Gold, cost.GoldReq),
                (MoneyType.Amber, cost.AmberReq),
                .. cost.BlueAmberReq > 0 ? [(MoneyType.BlueAmber, cost.BlueAmberReq)] : Array.Empty<(MoneyType, int)>(),
            ];

    public Refusal? Transcend()
    {
        // The price belongs to the step being bought: a hero at 2 pays for 3. All that can refuse
        // comes before Spend, so a refusal costs nothing.
        var price = TranscendencePrice(Transcendence + 1);
        if (Transcendence >= ConfigStatic.HERO_LEVEL_TRANSCENDENCE_MAX || price.Length == 0)
            return "common/max_level";
        if (IfShort(price) is { } isShort)
            return isShort;
        Spend(price, "hero_transcendence");
        hero.LevelTranscend++;
        Renew(CacheType.Transcendence, Transcendence);
        MessageManager.Instance.PublisherGlobal(new HeroTranscendMessage(Id, Transcendence));
        Tell(AnalyticsActionType.Transcendence, "transcendence");
        return null;
    }

    /// <summary>
    /// A change of outfit goes back to its first colours. The 0 given to Renew isn't used, since
    /// the sheet reads the outfit from the record.
    /// </summary>
    public void Wear(int skin)
    {
        (hero.SkinId, hero.ChromaId) = (skin, 0);
        Renew(CacheType.Skin, 0, tells: true);
    }

    /// <summary>
    /// The kept experience was already taken off in LevelPrice, so it has to be emptied here or it
    /// would lower the next price again.
    /// </summary>
    protected override void RaiseLevel()
    {
        (hero.Level, hero.Exp) = (Level + 1, 0);
        Renew(CacheType.Base, Level, tells: true);
        MessageManager.Instance.PublisherGlobal(new HeroUpgradeMessage(Id, Level));
    }

    /// <summary>
    /// Promote has raised the skill by now, so the sheet renewed here already counts its new level.
    /// Nothing else comes along with a hero's star, hence the empty list.
    /// </summary>
    protected override IReadOnlyList<ResourceDataExtra> RaiseStars()
    {
        hero.LevelPromote++;
        Renew(CacheType.Promote, Stars);
        MessageManager.Instance.PublisherGlobal(new HeroPromoteMessage(Id, Stars));
        return [];
    }

    /// <summary>
    /// Call it only after the record has changed: the sheet takes skills, outfit and worn items
    /// from there.
    /// </summary>
    private void Renew(CacheType changed, int level, bool tells = false)
    {
        sheet.UpdateCacheData(changed, level, tells);
        TeamPower.Update();
    }
}
