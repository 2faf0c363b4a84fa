using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Battle.Modes;

/// <summary>One hero in one outfit, owned or not, against somebody who can't be hurt either. It lasts as long as the clock, and changes nothing.</summary>
public sealed class HeroTrialBattleController(int heroId, int skinId) : BaseBattleController
{
    public override string Title => LocalizeUtils.GetText("common/title_mode_trial_hero");
    public override string Name => LocalizeUtils.GetNameHero(heroId);

    protected override async Task ReadDataMap()
    {
        Map = await MapDungeonControl.Open(Lifetime);
        SetTime(Battle.StageDataConfig.Time);
    }

    protected override async Task GenTeam()
    {
        Team.GenPreparePosMember([heroId]);
        BattleTeam.Join(Units.TeamType.Ally, await UnitsManager.Instance.CreateHeroTrialModeAsync(heroId, skinId, Team.GetPointRally(heroId)));
    }

    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(true);
        return Task.FromResult<BattleEnd?>(new(ScreenIds.victory_dungeon_modal));
    }
}

[View(ScreenIds.battle_hero_trial_scene)]
public sealed class BattleHeroTrialScene(int heroId, int skinId = 0) : BattleScene(new HeroTrialBattleController(heroId, skinId))
{
    protected override IEnumerable<int> EidolonIds => [];
}
