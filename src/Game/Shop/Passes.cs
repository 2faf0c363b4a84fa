/*
 * Builds the list of passes, each with its texts, its pictures and two functions that tell its
 * progress and its present edition. Calling Now leads to Latest, which chooses between an older
 * table with lists in ShopUserData and a newer one with lists in PassUserData. That call can also
 * write: it sets the saved flag when the older edition is done. Pass.Ready, Pass.Claim and
 * PassPage all go through it, so none of them needs to know about editions.
 */
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Shop;

/// <summary>All passes. Most have a second edition, which begins once the last gifts of the first are taken.</summary>
public static class Passes
{
    private static ShopUserData Record => Player.ShopUserData;
    private static PassUserData Newer => Player.PassUserData;

    /// <summary>
    /// Built once, but progress and editions sit behind functions and are read at each call, so the
    /// list needn't be built again when the player's data changes. The order matters, since
    /// PassPage keeps its choice as an index. The number given to Level names text and icon: 1
    /// leads to shop/level_pass_1_name and IconPassesSprite/1. Because these passes share their
    /// lists, a level must not occur in two of their tables of the same edition, or a gift taken in
    /// one would count as taken in the other.
    /// </summary>
    public static readonly Pass[] All =
    [
        Level(
            0,
            NotifyType.ShopAccPass1,
            table => table.LevelPass1,
            table => table.LevelPass1New,
            () => Newer.IsNewLevel1,
            () => Newer.IsNewLevel1 = true
        ),
        Level(
            1,
            NotifyType.ShopAccPass2,
            table => table.LevelPass2,
            table => table.LevelPass2New,
            () => Newer.IsNewLevel2,
            () => Newer.IsNewLevel2 = true
        ),
        Level(
            2,
            NotifyType.ShopAccPass3,
            table => table.LevelPass3,
            table => table.LevelPass3New,
            () => Newer.IsNewLevel3,
            () => Newer.IsNewLevel3 = true
        ),
        new(
            NotifyType.ShopHeroGrowthPass1,
            "hero_pass_0",
            "hero-pass",
            "1010",
            "heroes",
            () => Record.HeroSummonAccumulation,
            () =>
                Latest(
                    new(
                        Of<HeroGrowthPassConfig>(table => table.HeroPass1),
                        Record.HeroGrowthPassClaimed,
                        Record.HeroGrowthPassPreClaimed
                    ),
                    new(
                        Of<HeroGrowthPassConfig>(table => table.HeroPass1New),
                        Newer.HeroGrowthClaimed,
                        Newer.HeroGrowthPreClaimed
                    ),
                    Newer.IsNewHero,
                    () => Newer.IsNewHero = true
                )
        ),
        new(
            NotifyType.ShopEquipmentGrowthPass1,
            "equip_pass_0",
            "gear-pass",
            "keeper-blacksmith",
            "sword",
            () => Record.EquipmentSummonAccumulation,
            () =>
                Latest(
                    new(
                        Of<EquipmentGrowthPassConfig>(table => table.EquipmentPass1),
                        Record.EquipmentGrowthPassClaimed,
                        Record.EquipmentGrowthPassPreClaimed
                    ),
                    new(
                        Of<EquipmentGrowthPassConfig>(table => table.EquipmentPass1New),
                        Newer.EquipmentGrowthClaimed,
                        Newer.EquipmentGrowthPreClaimed
                    ),
                    Newer.IsNewEquipment,
                    () => Newer.IsNewEquipment = true
                )
        ),
        new(NotifyType.CampaignPass1, "campaign_pass_0", "campaign-pass", "1001", "campaign", Stage, () =>
            Latest(
                new(
                    Of<CampaignPassConfig>(table => table.CampaignPass1),
                    Record.CampaignPassClaimed,
                    Record.CampaignPassPreClaimed
                ),
                new(Of<CampaignPassConfig>(table => table.CampaignPass1New), Newer.CampaignClaimed, Newer.CampaignPreClaimed),
                Newer.IsNewCampaign1,
                () => Newer.IsNewCampaign1 = true
            )
        )
        {
            // Progress and levels are stage keys here, which the default would show as bare
            // numbers.
            Say = CampaignProgress.Say,
        },
        new(NotifyType.CampaignPass2, "campaign_pass_1", "IconPassesSprite/6", "1002", "campaign", Stage, () =>
            new(Of<CampaignPassConfig>(table => table.CampaignPass2New), Newer.CampaignClaimed, Newer.CampaignPreClaimed)
        )
        {
            // This pass has a single edition, so Latest isn't needed. It writes to the same two
            // lists as the second edition of the campaign pass before it, so the levels in
            // CampaignPass1New and CampaignPass2New must differ for each to count its own gifts.
            Say = CampaignProgress.Say,
        },
        new(
            NotifyType.TowerPass,
            "tower_pass_0",
            "tower-pass",
            "keeper-academy",
            "candle-tower",
            () => Player.TowerUserData.CurrentStage,
            () =>
                Latest(
                    new(Of<TowerPassConfig>(table => table.TowerPass1), Record.TowerPassClaimed, Record.TowerPassPreClaimed),
                    new(Of<TowerPassConfig>(table => table.TowerPass1New), Newer.TowerClaimed, Newer.TowerPreClaimed),
                    Newer.IsNewTower,
                    () => Newer.IsNewTower = true
                )
        ),
    ];

    /// <summary>Moves on to the second edition when the first is done, once and for good.</summary>
    private static PassEdition Latest(PassEdition older, PassEdition newer, bool isNew, Action moveOn)
    {
        // The flag is asked before anything else, so a pass that has moved on doesn't fall back,
        // even if its older table later gets more steps.
        if (isNew)
            return newer;
        // Without newer steps there is nowhere to go, and the older edition stays even when done.
        // IsDone looks at the last step only: if that is level 50, then 50 must be in both First
        // and Second. An older table without steps never counts as done.
        if (newer.Steps.Length == 0 || !older.IsDone)
            return older;
        // Runs inside what looks like a mere read, and sets the flag through PassUserData. The
        // next call then ends at the first check, so this line is reached once for each flag.
        moveOn();
        return newer;
    }

    /// <summary>The three of them share their lists.</summary>
    private static Pass Level(
        int number,
        NotifyType waits,
        Func<LevelPassAccountConfig, LevelPassConfig[]> older,
        Func<LevelPassAccountConfig, LevelPassConfig[]> newer,
        Func<bool> isNew,
        Action moveOn
    ) =>
        new(
            waits,
            $"level_pass_{number}",
            $"IconPassesSprite/{number}",
            "keeper-townhall",
            "account-star",
            () => Player.InfoUserData.PlayerLevel,
            () =>
                Latest(
                    new(Of(older), Record.LvlAccPassClaimed, Record.LvlAccPassPreClaimed),
                    new(Of(newer), Newer.LvlAccClaimed, Newer.LvlAccPreClaimed),
                    isNew(),
                    moveOn
                )
        );

    /// <summary>
    /// Fetches the table at each call rather than keeping the steps. T comes from the type of the
    /// function's parameter, or is named where a bare lambda doesn't tell it.
    /// </summary>
    private static LevelPassConfig[] Of<T>(Func<T, LevelPassConfig[]> steps)
        where T : BaseConfig => steps(Tables.GetData<T>());

    /// <summary>Their steps are stages of the normal road: a win on the hard one is no shortcut.</summary>
    private static int Stage() => Player.CampaignUserData.GetDifficultyHighestKey(DifficultType.Normal);
}
