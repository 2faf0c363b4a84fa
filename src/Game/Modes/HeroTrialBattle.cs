using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Heroes;
using Emberhold.Modes.Dungeons;
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Modes;

/// <summary>A hero tries an outfit on.</summary>
/// <param name="From">The view that offered it: there the way leads back.</param>
public sealed record TrialOrder(int Hero, int Skin, string From, int Chroma = 0) : BattleOrder(ModeType.HeroTrial)
{
    public override int MapId => 1;
    public override int StageId => Utils.GetSkinFullId(Hero, Skin);
    public override int StagePrefId => 1;
    public override FormationData Lent => new(Hero);
    public override string ModalSource => From;
}

/// <summary>
/// One hero in one outfit, owned or not, against somebody who can't be
/// hurt either. It lasts as long as the clock, and changes nothing.
/// </summary>
public sealed class HeroTrialBattleController : BaseBattleController
{
    private const int BossLevel = 10_000;

    private readonly TrialOrder trial = (TrialOrder)Battle.Order;

    /// <summary>A tried outfit leads back to the event that offered it; else to the hero's own, where it hangs.</summary>
    public static WayBack WayBack()
    {
        var (source, skin) = (Battle.ModalSource, Battle.StageId);
        if (Festival.Find(source) is not { } festival)
            return new(TabHomeIds.Heroes, [() => HeroInfoModal.Open(Utils.GetIdHeroBySkinId(skin), Heroes(), skin % 1000)]);
        return new(
            TabHomeIds.Town,
            festival.HasFrontPage && source != festival.Hub
                ? [DirectionGoTo.Window(festival.Hub), () => FestivalView.ReturnTo(source, skin)]
                : [() => FestivalView.ReturnTo(source, skin)],
            IsOnline: true,
            festival.Type
        );
    }

    /// <summary>The rarest first, and of these whoever is here.</summary>
    private static int[] Heroes() =>
        [
            .. Player
                .InventoryUserData.HeroItems.OrderByDescending(hero => hero.RarityType)
                .ThenByDescending(hero => hero.Unlock)
                .Select(hero => hero.HeroId),
        ];

    public override string Title => LocalizeUtils.GetText("common/title_mode_trial_hero");
    public override string Name => LocalizeUtils.GetNameHero(trial.Hero);

    /// <summary>The first cellar with nobody in it but a boss who has seen worse.</summary>
    protected override Task ReadDataMap()
    {
        var stage = Tables.GetData<DungeonStageInfoConfig>().GetDungeonStageInfo(DungeonMode.SlimeCave, 1)
            ?? throw new InvalidDataException("There is no cellar to try heroes in.");
        var boss = stage.Waves.LastOrDefault(wave => wave.IsBoss) ?? stage.Waves[^1];
        return OpenMap(
            stage with
            {
                Waves =
                [
                    boss with
                    {
                        WaveId = 0,
                        EnemyNumber = 1,
                        EnemyLevel = BossLevel,
                        IsBoss = true,
                        RatioSpawn = 0,
                        DropRate = 0,
                    },
                ],
            }
        );
    }

    protected override Task GenTeam()
    {
        Team.GenPreparePosMember([trial.Hero]);
        BattleTeam.Join(
            TeamType.Ally,
            UnitsManager.Instance.CreateLentHero(trial.Hero, trial.Skin, Team.PlaceOf(trial.Hero), trial.Chroma)
        );
        return Task.CompletedTask;
    }

    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(true);
        return Task.FromResult<BattleEnd?>(new(() => VictoryDungeonModal.Open([], "popup/title_victory_trial"), BattleEnd.Long));
    }

    /// <summary>How it ends says nothing about anybody.</summary>
    protected override void Report(bool isVictory) { }
}

[View(ScreenIds.battle_hero_trial_scene)]
public sealed class BattleHeroTrialScene() : BattleScene(new HeroTrialBattleController())
{
    protected override IEnumerable<int> EidolonIds => [];

    /// <summary>Nobody wins here: one has seen enough some time.</summary>
    protected override Widget Goals =>
        new Row(gap: 16, centred: true)
        {
            new Row(Frame.Plate) { "gameplay/trial_harmless" },
            new Button("button/end_battle", icon: "door-out", small: true).Named("leave").Click(Leave),
        };

    private void Leave()
    {
        if (!BattleController.IsEndGame)
            BattleController.Quit();
    }
}
