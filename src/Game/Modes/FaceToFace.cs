using Emberhold.Modes.Arena;
using Emberhold.Teams;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Modes;

/// <summary>The last look before a fight in the ring: both teams on the grass, and who is stronger. No ticket is gone yet.</summary>
[View(ScreenIds.review_opponent_modal)]
public sealed class ArenaReviewOpponentModal(ArenaServerData own, ArenaServerData rival, int fee) : View
{
    /// <summary>Where five heroes stand: how far from the middle, and how far down. The leader comes first.</summary>
    private static readonly (float X, float Y)[] Places = [(112, 520), (126, 352), (268, 436), (272, 276), (296, 604)];

    private static FormationData Team => ArenaModal.Team(FormationType.ArenaAttack);

    public override Widget Build()
    {
        var (ours, theirs) = (TeamData.Of(FormationType.ArenaAttack), rival.GetTeamDefenseData());
        int power = TeamPower.Of(Team);
        return new Window("popup/title_review_opponent", gap: 20)
        {
            new Row(gap: 20) { Head(own, isRival: false), Head(rival, isRival: true) },
            new Diorama(Scenery.Of("ring"), 650)
            {
                Heroes(ours, isRival: false), Heroes(theirs, isRival: true),
                new Icon("laurel-swords", 124).At(Place.Top, 0, 14),
                Power(power, power >= rival.PowerDefense).At(Place.BottomLeft, 26, -22), Power(rival.PowerDefense, rival.PowerDefense > power).At(Place.BottomRight, -26, -22),
            },
            new Row(gap: 20) { Friends(ours), Friends(theirs) },
            new Row
            {
                new Button("button/team", icon: "growing-hero").Named("team").Grow().Click(() => Navigator.Main.LoadModalAsync(ScreenIds.team_formation_modal, FormationType.ArenaAttack).Forget()),
                new Button("button/btn_fight", ButtonKind.Act, costs: Items.Price(MoneyType.ArenaTicket, fee)).Named("fight").Grow(1.8f).Click(Fight),
            },
        };
    }

    protected override void ShownAgain(object[] results) => Refresh();

    private static Row Head(ArenaServerData player, bool isRival)
    {
        Widget[] parts =
        [
            new UnitCell(PathUtils.GetLook(Math.Max(1, player.IconIndex)), $"{player.Level}", size: 104),
            new Column(gap: 2, centred: true) { new Label(Texts.Typed(player.Name ?? ""), Style.Value), new Label(player.Score, Style.Count, Tint.Gold) }.Grow(),
            Standing.Medal(ArenaModal.RankOf(player), 92),
        ];
        return new Row(Frame.Card with { Colour = Tint.Find(isRival ? "#A8452F" : "#3F6FD9") }, gap: 10) { isRival ? parts.Reverse() : parts }.Grow();
    }

    /// <summary>Those further back come first, so that they stand behind the others.</summary>
    private static IEnumerable<Widget> Heroes(TeamData? team, bool isRival) =>
        from place in (team?.FormationData ?? []).Zip(Places, (hero, at) => (Hero: hero, at.X, at.Y))
        orderby place.Y
        select new Figure(place.Hero.Look, scale: isRival ? -0.74f : 0.74f).Size(190, 180)
            .At(Place.Top, isRival ? place.X : -place.X, place.Y - 180);

    private static Row Power(int power, bool isHigher) => new(Frame.Plate, gap: 8) { new Icon("power", 48), new Label(power, Style.Value, isHigher ? Tint.Good : null) };

    private static Row Friends(TeamData? team) => new Row(Frame.Well, gap: 12, centred: true)
    {
        (team?.ListEidolons ?? []).Select(eidolon => new UnitCell($"{eidolon.ID}", $"{eidolon.Level}", size: 104)),
        (team?.ListPets ?? []).Select(pet => new UnitCell($"{pet.PetId}", $"{pet.Level}", size: 104)),
        team is { ListEidolons.Count: 0, ListPets.Count: 0 } or null ? new Slot("eidolon-face", 104) : null,
    }.Grow();

    private void Fight()
    {
        var arena = ArenaService.Instance;
        if (Team.GetNumberHeroInTeam() == 0) PopupUtils.ShowToastMessage("map/text_warning_available_hero");
        else if (arena.ConfigData?.IsMaintained(TimeManager.NowInSeconds) != false) PopupUtils.ShowToastMessage("toast_message/end_season_notice");
        else if (RewardUtils.CheckEnoughResource(MoneyType.ArenaTicket, fee, true))
        {
            RewardUtils.SpentData(MoneyType.ArenaTicket, fee, "arena");
            BaseUserData.Instance.ArenaUserData.NumbChallenge++;
            arena.YourData?.SetTeamAttackData(TeamData.Of(FormationType.ArenaAttack));
            rival.CalculateIndex(arena.SeasonData);
            arena.SetNearestEnemy(rival);
            arena.StartBattle();
            DirectionGoTo.GotoArenaBattle();
        }
    }
}
