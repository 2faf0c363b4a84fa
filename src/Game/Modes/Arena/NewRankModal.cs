/*
 * Shows a gain in medal in stages that Beat counts. Setting draws the scene for the current Beat
 * and hands its medal widget to Began, which animates that widget. Gains lists the new rank's
 * name, description and rewards, and only displays them.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Modes.Arena;

/// <summary>
/// A better medal than before: the old one makes room, the new one comes
/// down into the ring, and what it is worth each season stands below.
/// </summary>
[View(ScreenIds.new_rank_modal)]
public sealed class NewRankModal(ArenaRankType old, ArenaRankType rank) : GreatMoment(0.7f, Comes, 1.4f)
{
    /// <summary>
    /// Also passed to the base class, so the fall's tweens and the timing given there change
    /// together.
    /// </summary>
    private const float Comes = 0.5f,
        Middle = 1130;

    /// <summary>
    /// Looked up once per modal, so the figure keeps the same look through each Beat.
    /// </summary>
    private readonly string leader = HeroCards.LookOfLeader(FormationType.ArenaAttack);

    private Widget? medal;

    public static Task Open(ArenaRankType old, ArenaRankType rank) => Navigator.Main.OpenAsync(() => new NewRankModal(old, rank));

    protected override string Title => "arena/new_rank";

    /// <summary>
    /// Beat 0 has the old medal at 260; from 1 on it is the new one at 360. Middle places both rays
    /// and medal, the latter at 110 - 1130 = -1020.
    /// </summary>
    protected override Widget Setting =>
        new Stack
        {
            Scenery.Of("ring"),
            Beat < 2 ? null : Rays(Tint.Gold, Middle),
            new Figure(leader, Beat == 2 ? "victory" : "idle", 1.9f).Size(560, 520).At(Place.Bottom, 0, -510),
            Standing.Medal(Beat == 0 ? old : rank, Beat == 0 ? 260 : 360).At(Place.Bottom, 0, 110 - Middle).As(out medal),
        };

    protected override IEnumerable<Widget?> Gains
    {
        get
        {
            // A rank without a config entry gives an empty reward row.
            var pay = Tables.GetData<ArenaRankingConfig>().GetRankingConfig(rank)?.Rewards ?? [];
            yield return new Column(Frame.Card, gap: 14, centred: true)
            {
                new Label(LocalizeUtils.GetNameRankingArena(rank), Style.Title, Tint.Gold),
                new Label(LocalizeUtils.GetDescRankingArena(rank)),
                // Nobody is paid yet.
                new Label("arena/ranking_reward", Style.Value),
                new Row(gap: 14, centred: true) { pay.Select(gift => Items.Cell(gift, 120)) },
            };
        }
    }

    protected override void Began()
    {
        // Without a medal from Setting, the sounds are skipped too.
        if (medal == null)
            return;
        if (Beat == 1)
        {
            SoundManager.PlaySound(SoundType.GachaStart);
            (medal.Position, medal.Scale, medal.Rotation) = (new(0, -900), new(2.4f), 540);
            medal.TweenMove(default, Comes).Ease(Ease.InCubic).RealTime();
            medal.TweenScale(1, Comes).Ease(Ease.InCubic).RealTime();
            medal.TweenRotate(0, Comes).RealTime();
        }
        else if (Beat == 2)
        {
            Audio.Play("summon-legendary");
            medal.Jump();
            Effects.Play("ui-upgrade", medal, scale: 2);
            Effects.Play("ui-confetti", medal, scale: 2.6f);
        }
    }
}
