/*
 * Lets an eidolon be levelled and promoted through the common Growth steps. The item in the
 * player's inventory holds the true level and stars, and the sheet follows with its own copy. Each
 * raise therefore changes the item first, then the sheet, then the team's power, and tells the
 * rest of the game last.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Eidolons;

public sealed class EidolonGrowth : Growth
{
    private readonly EidolonItem eidolon;
    private readonly EidolonDataModel sheet;

    public EidolonGrowth(int eidolonId)
        : base(eidolonId, FragmentType.Eidolon, CharacterType.Eidolon)
    {
        // The eidolon must already be in the inventory, locked or not; nearly every property here
        // reads this item.
        eidolon = Player.InventoryUserData.GetEidolon(eidolonId)!;
        sheet = new(eidolon);
    }

    public override string Name => LocalizeUtils.GetNameEidolon(Id);
    public override string Tag => LocalizeUtils.GetTagEidolon(Id);
    public override RarityType Rarity => RarityType.Legendary;
    public override UnitClass Role => eidolon.ClassEidolon;
    public override bool IsOwned => eidolon.Unlock;
    public override int Level => eidolon.Level;
    public override int Stars => eidolon.LevelPromote;
    /// <summary>
    /// The lower of the general limit and the steps in this eidolon's table; without a table it is
    /// 0.
    /// </summary>
    public override int MostStars =>
        Math.Min(ConfigStatic.EIDOLON_PROMOTE_MAX, Promotions.GetEidolonPromoteData(Id)?.PromoteConfigs.Length ?? 0);
    public override StatSheet Sheet => sheet;
    public override IReadOnlyList<Skill> Skills => eidolon.Skills;
    public override SkillDataConfig? SkillTable => Tables.GetEidolonSkills(Id);

    /// <summary>
    /// The price stands in the row of the level to be reached, so at level 4 row 5 is read. Without
    /// such a row the list is empty.
    /// </summary>
    public override (MoneyType, int)[] LevelPrice =>
        Tables.GetData<EidolonUpgradeConfig>().GetUpgradeData(Id)?.GetLevelData(Level + 1) is { } cost
            ? [(MoneyType.Gold, cost.GoldRequire), (MoneyType.AncientStone, cost.AncientStoneRequire)]
            : [];

    public override StarStep StarAfter(int stars) => StepOf(Promotions.GetPromoteConfig(Id, stars));

    /// <summary>What reaching the next star pays.</summary>
    public IReadOnlyList<ResourceDataExtra> NextGifts => Promotions.GetEidolonPromoteReward(Stars + 1);

    protected override string LevelSource => "eidolon_level_up";
    protected override string StarSource => "eidolon_promote";
    protected override string StarFirst => "toast_message/need_upgrade_promote_eidolon";

    private static EidolonPromoteConfig Promotions => Tables.GetData<EidolonPromoteConfig>();

    /// <summary>
    /// For another number of stars a throwaway sheet is made at the present level, so a preview
    /// leaves the real one untouched.
    /// </summary>
    public override IEnumerable<StatLine> Stats(int? stars = null) =>
        Main(stars is { } other ? new EidolonDataModel(Id, Level, other) : sheet);

    public override string SkillName(int skill) => LocalizeUtils.GetEidolonSkillName(Id, skill);

    public override string SkillText(int skill, string[] details) => LocalizeUtils.GetEidolonSkillDesc(Id, skill, details);

    protected override void RaiseLevel()
    {
        eidolon.Level++;
        // Level is read back from the item, whose setter may have capped it, so item and sheet
        // agree.
        sheet.UpdateCacheData(CacheType.Base, Level, showToast: true);
        TeamPower.Update();
        MessageManager.Instance.PublisherGlobal(new EidolonUpgradeMessage(Id, Level));
    }

    protected override IReadOnlyList<ResourceDataExtra> RaiseStars()
    {
        // Must be taken before the promotion goes up, since NextGifts looks at Stars + 1: going
        // from 2 to 3 pays the gifts of 3, and read afterwards it would be those of 4.
        var gifts = NextGifts;
        eidolon.LevelPromote++;
        sheet.UpdateCacheData(CacheType.Promote, Stars, showToast: true);
        TeamPower.Update();
        var given = RewardUtils.AddRewards(gifts, "eidolon_promote_reward");
        MessageManager.Instance.PublisherGlobal(new EidolonPromoteMessage(Id, Stars));
        return given;
    }
}
