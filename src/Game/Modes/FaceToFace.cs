using Emberhold.Modes.Arena;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Modes;

/// <summary>A team before its fight.</summary>
/// <param name="Heroes">How they look, the leader first.</param>
/// <param name="Friends">Who comes to their help.</param>
/// <param name="Power">Null where nobody knows.</param>
/// <param name="Head">Whose team it is.</param>
internal sealed record Side(IEnumerable<string> Heroes, IEnumerable<Widget> Friends, int? Power, params Widget[] Head)
{
    public static Side Of(TeamData? team, int power, params Widget[] head) =>
        new(
            (team?.FormationData ?? []).Select(hero => hero.Look),
            [
                .. (team?.ListEidolons ?? []).Select(eidolon => new UnitCell($"{eidolon.ID}", $"{eidolon.Level}", size: 104)),
                .. (team?.ListPets ?? []).Select(pet => new UnitCell($"{pet.PetId}", $"{pet.Level}", size: 104)),
            ],
            power,
            head
        );
}

/// <summary>The last look before a fight between teams: both on the grass, and who is stronger. Nothing is paid yet.</summary>
internal static class FaceToFace
{
    /// <summary>How strong somebody is whom nobody knows.</summary>
    public const string Secret = "???";

    /// <summary>Where five heroes stand: how far from the middle, and how far down. The leader comes first.</summary>
    private static readonly (float X, float Y)[] Places = [(112, 520), (126, 352), (268, 436), (272, 276), (296, 604)];

    /// <param name="place">Where they meet.</param>
    /// <param name="team">What the player can still change.</param>
    /// <param name="ways">What can be done about it.</param>
    public static Window Of(Widget place, Side ours, Side theirs, FormationType team, params IEnumerable<Button> ways) =>
        new("popup/title_review_opponent", gap: 20)
        {
            new Row(gap: 20) { Head(ours.Head, isRival: false), Head(theirs.Head.Reverse(), isRival: true) },
            new Diorama(place, 700)
            {
                Heroes(ours, isRival: false),
                Heroes(theirs, isRival: true),
                new Icon("laurel-swords", 124).At(Place.Top, 0, 14),
                Power(ours.Power, ours.Power >= theirs.Power).At(Place.BottomLeft, 26, -22),
                Power(theirs.Power, theirs.Power > ours.Power).At(Place.BottomRight, -26, -22),
            },
            new Row(gap: 20) { Friends(ours), Friends(theirs) },
            new Row { TeamRow.Door(team).Grow(), ways },
        };

    private static Row Head(IEnumerable<Widget> parts, bool isRival) =>
        new Row(Frame.Card with { Colour = Tint.Find(isRival ? "#A8452F" : "#3F6FD9") }, gap: 10) { parts }.Grow();

    /// <summary>Those further back come first, so that they stand behind the others.</summary>
    private static IEnumerable<Widget> Heroes(Side side, bool isRival) =>
        from place in side.Heroes.Zip(Places, (look, at) => (Look: look, at.X, at.Y))
        orderby place.Y
        select new Figure(place.Look, scale: isRival ? -0.74f : 0.74f)
            .Size(190, 180)
            .At(Place.Top, isRival ? place.X : -place.X, place.Y - 180);

    private static Row Power(int? power, bool isHigher) =>
        new(Frame.Plate, gap: 8)
        {
            new Icon("power", 48),
            new Label(power is { } known ? Texts.Number(known) : Secret, Style.Value, isHigher ? Tint.Good : null),
        };

    private static Row Friends(Side side) =>
        new Row(Frame.Well, gap: 12, centred: true) { side.Friends.DefaultIfEmpty(new Slot("eidolon-face", 104)) }.Grow();
}

/// <summary>Before a fight in the ring.</summary>
[View(ScreenIds.review_opponent_modal)]
public sealed class ArenaReviewOpponentModal(ArenaServerData own, ArenaServerData rival, int fee) : View
{
    private static FormationData Formation => ArenaModal.Team(FormationType.ArenaAttack);

    public static Task Open(ArenaServerData own, ArenaServerData rival, int fee) =>
        Navigator.Main.OpenAsync(() => new ArenaReviewOpponentModal(own, rival, fee));

    public override Widget Build() =>
        FaceToFace.Of(
            Scenery.Of("ring"),
            Side.Of(TeamData.Of(FormationType.ArenaAttack), TeamPower.Of(Formation), Head(own)),
            Side.Of(rival.GetTeamDefenseData(), rival.PowerDefense, Head(rival)),
            FormationType.ArenaAttack,
            new Button("button/btn_fight", ButtonKind.Act, "attack", costs: Items.Price(MoneyType.ArenaTicket, fee))
                .Named("fight")
                .Grow(1.8f)
                .Click(Fight)
        );

    /// <summary>Nothing stands beside a name: it may be long.</summary>
    private static Widget Head(ArenaServerData player) =>
        new Column(gap: 12, centred: true)
        {
            Label.Typed(player.Name, Style.Value),
            new Row(gap: 14, centred: true)
            {
                Standing.Face(player, 84),
                Standing.Medal(ArenaModal.RankOf(player), 80),
                new Label(player.Score, Style.Value, Tint.Gold),
            },
        }.Grow();

    private void Fight()
    {
        var arena = ArenaService.Instance;
        if (!TeamRow.IsReady(FormationType.ArenaAttack))
            return;
        if (arena.ConfigData?.IsPlayable(TimeManager.NowInSeconds) != true)
            PopupUtils.ShowToastMessage("toast_message/end_season_notice");
        else if (RewardUtils.CheckEnoughResource(MoneyType.ArenaTicket, fee))
        {
            RewardUtils.SpentData(MoneyType.ArenaTicket, fee, "arena");
            Player.ArenaUserData.NumbChallenge++;
            arena.YourData?.SetTeamAttackData(TeamData.Of(FormationType.ArenaAttack));
            rival.CalculateIndex(arena.SeasonData);
            arena.SetNearestEnemy(rival);
            arena.StartBattle();
            DirectionGoTo.GotoArenaBattle();
        }
    }
}
