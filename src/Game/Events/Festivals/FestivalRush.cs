/*
 * Shows the current boss with its skills, helpers and rewards, and starts fights against it while
 * tries are left. The page keeps no state: Build and Fight both ask RushDay for the guest, the
 * tries and the end. Fight counts a try on the record that Meet returns and then goes to the
 * battle with a RushOrder. RushRewards lists the daily presents and claims them, from the same
 * RushDay.Presents that sets the badge on the trophy button.
 */
using Emberhold.Config;
using Emberhold.Modes.WorldBoss;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>Today's guest wants a fight: who it is, who is stronger today, and how often one may try.</summary>
[FestivalPage(typeof(FestivalRush))]
public sealed class FestivalRush : FestivalView
{
    /// <summary>
    /// With TicketFee 3, TicketAds 2 and two tries left, the fight button reads 2/5, and its icon
    /// changes because the next try needs an ad. At 0 it is disabled, but a refused tap still runs
    /// Fight, which says why. Once the event is over, the button leads to the market instead.
    /// </summary>
    public override Widget Build()
    {
        var (rules, record, left) = (
            RushDay.Rules(Festival).GetBossRushConfig(),
            RushDay.Meet(Festival),
            RushDay.TriesLeft(Festival)
        );
        bool isOver = RushDay.HasEnded(Festival);
        // The id of a skin holds its unit in front of the last three digits: 3001002 gives unit
        // 3001, and Skill takes the 2 from the remainder. Pictures and names use the full id,
        // skills the unit.
        int boss = record.BossId,
            unit = Utils.IsSkinId(boss) ? boss / 1000 : boss;
        return new Page(Title, Square, money: Items.Held(Festival.Money))
        {
            new Row(gap: 12)
            {
                isOver
                    ? new Row(Frame.Plate) { "common/event_quest_expire" }.Grow()
                    : UntilNext(record.TimeResetNewSeasonBossRush - TimeManager.NowInSeconds),
                isOver ? null : new Space(),
                new RoundButton("trophy", size: 88)
                    .Named("daily")
                    .Badge(RushDay.Presents(Festival).Wait)
                    .Click(() => RushRewards.Open(Festival.Type)),
                new RoundButton("info", size: 88)
                    .Named("rules")
                    .Click(() => PopupUtils.ShowPopupInfo($"game_event/{Festival.Words}_boss_rush_des")),
            },
            new Stack
            {
                new Figure(PathUtils.GetLook(boss), scale: Utils.IsSkinId(boss) ? 2.6f : 2)
                    .Size(800, 620)
                    .At(Place.Bottom, 0, -6),
            }
                .Grow()
                .Aside(),
            new Row(Frame.Plate) { new Label(LocalizeUtils.GetNameBoss(boss), Style.Title) }
                .At(Place.Centre)
                .Aside(),
            new Row(gap: 20, centred: true) { Enumerable.Range(0, Skills(unit)).Select(i => Skill(boss, unit, i)) },
            new Row(gap: 16)
            {
                new Row(Festival.Card, gap: 14)
                {
                    RushDay.HelpersOf(Festival).Select(hero => new UnitCell($"{hero}", size: 104)),
                    new Column(gap: 0) { new Label("game_event/rush_boost", Style.Text, Tint.White), Boost(rules) }.Grow(),
                }.Grow(1.2f),
                new Row(Festival.Card, gap: 10, centred: true)
                {
                    rules.RewardsPreview.Select(reward => Items.Cell(reward, 104)),
                    new Cell("bundle-gift", "?", size: 104)
                        .Named("luck")
                        .Click(() => RewardPreviewModal.Open([.. RushDay.Rules(Festival).PoolRewards.Select(row => row.Reward)])),
                    new Label("game_event/rush_more", Style.Text, Tint.White).Grow(),
                }.Grow(1.2f),
            },
            new Row
            {
                isOver ? null : TeamRow.Door(Festival.Fight!.Team).Grow(),
                isOver
                    ? new Button(Festival.Market.Title, ButtonKind.Act, Festival.Market.Icon)
                        .Grow()
                        .Named("market")
                        .Click(() => Navigator.Main.LoadModalAsync(Festival.Market.Window))
                    : new Button(
                        $"{LocalizeUtils.GetText("button/btn_fight")} ({left}/{rules.TicketFee + rules.TicketAds})",
                        ButtonKind.Act,
                        record.NumberChallenge >= rules.TicketFee && left > 0 ? "speech-bubble" : "fighter"
                    )
                        .Named("fight")
                        .Grow(1.6f)
                        .Disabled(left == 0)
                        .Refused(() => Fight(rules).Forget())
                        .Click(() => Fight(rules)),
            },
        };
    }

    /// <summary>After the last guest nobody comes.</summary>
    private Row UntilNext(long seconds)
    {
        // Where fights end before the festival does, the time until the last days counts,
        // otherwise the time left of the event. Neither known gives 0, which leaves the clock for
        // the next guest.
        long end = (Festival.Fight!.EndsEarly ? Festival.UntilLastDays : Festival.Entry?.TimeEventOpenRemain) ?? 0;
        // With 7200 seconds to the next guest and 3600 to the end, the end is shown. Equal times
        // count as the end too, since the next guest would come just as it closes. A festival
        // without its own wording gets the common text.
        return end > 0 && end <= seconds
            ? Items.Clock(end, "common/text_time_remaining", Refresh)
            : Items.Clock(
                seconds,
                LocalizeUtils.Find($"game_event/{Festival.Words}_next_eidolon") ?? "game_event/next_boss_in",
                Refresh
            );
    }

    /// <summary>
    /// Skills count from 0 here and in BossSkillModal, but their icons count from 1. A boss that is
    /// no skin passes 0 as its skin number.
    /// </summary>
    private static Widget Skill(int boss, int unit, int number) =>
        new Medal(PathUtils.GetIconSkill(unit, number + 1), size: 116)
            .Named($"skill {number + 1}")
            .Click(() => BossSkillModal.Open(unit, number, Utils.IsSkinId(boss) ? boss % 1000 : 0));

    /// <summary>
    /// A unit that is missing from its table has 0 skills, so the row of medals stays empty instead
    /// of failing.
    /// </summary>
    private static int Skills(int unit) =>
        (Utils.IsIdEidolon(unit) ? Tables.GetEidolonSkills(unit) : Tables.GetHeroSkills(unit))?.GetNumberSkill() ?? 0;

    private static Label? Boost(BossRushConfigItem rules) =>
        rules.BuffHero is { } buff ? new(BuffLooks.Say(buff), Style.Count) : null;

    /// <summary>
    /// The end, the team and the tries are checked before any ad, so nobody watches one for a fight
    /// that can't start. With TicketFee 3, the counts 0, 1 and 2 go straight in, and from 3 on an
    /// ad must succeed first. A failed ad ends here without a message or a lost try.
    /// </summary>
    private async Task Fight(BossRushConfigItem rules)
    {
        var record = RushDay.Meet(Festival);
        // Remembered before the wait for the ad, to compare afterwards. If two taps both remember
        // 3, the first writes 4 and leaves, and the second finds 4 and stops without counting
        // another try.
        var (boss, fought) = (record.BossId, record.NumberChallenge);
        if (RushDay.HasEnded(Festival))
            PopupUtils.ShowToastMessage("common/event_quest_expire");
        else if (!TeamRow.IsReady(Festival.Fight!.Team))
            return;
        else if (RushDay.TriesLeft(Festival) == 0)
            PopupUtils.ShowToastMessage("toast_message/not_enough_ticket_per_day");
        else if (fought < rules.TicketFee || await AdsManager.ShowRewardAds(Festival.Fight!.Ads))
        {
            // A second tap may have come while the ad was shown, or somebody else.
            if (!IsOpen || (RushDay.Meet(Festival).BossId, record.NumberChallenge) != (boss, fought))
                return;
            (record.NumberChallenge, record.BuffStatConfig) = (fought + 1, rules.BuffHero);
            // The try and its buff are already on the record when the fight begins, so nothing
            // here gives the try back after a defeat.
            DirectionGoTo.Fight(new RushOrder(Festival.Fight!.Mode, boss));
        }
    }
}

/// <summary>What trying is worth, each day anew.</summary>
[View(ScreenIds.boss_rush_reward_modal)]
public sealed class RushRewards(EventOnlineType type = EventOnlineType.Spring) : View
{
    private readonly Festival festival = Festival.Find(type)!;

    public static Task Open(EventOnlineType type = EventOnlineType.Spring) =>
        Navigator.Main.OpenAsync(() => new RushRewards(type));

    public override Widget Build()
    {
        var presents = RushDay.Presents(festival);
        // The last line depends on the day: a claim button while a present waits, nothing on the
        // last day because no further one follows, and otherwise the time until tomorrow's
        // presents.
        return new Window("popup/title_boss_rush_reward")
        {
            $"game_event/{festival.Words}_daily_reward_desc",
            presents.All.Select(present => Line(presents, present)),
            presents.Wait ? new Button("button/btn_claim", ButtonKind.Act).Size(460).Named("claim").Click(Claim)
            : festival.IsLastDay ? null
            : new Countdown(TimeManager.GetEndTimeOfDaySecondsRemain(), "common/next_day_in"),
        };
    }

    private Row Line(Presents presents, Present present)
    {
        string asked = LocalizeUtils.GetFormattedText($"game_event/{festival.Words}_daily_reward_quest", present.Goal);
        // A present that is due gets the bright frame and one already taken is marked as done. The
        // bar sets what was reached against this present's own goal, so each row fills at its own
        // pace.
        return new Row(presents.IsDue(present) ? Frame.Ready : festival.Card, gap: 20)
        {
            new Column(gap: 10) { new Label(asked, Style.Value), new Bar(presents.Reached, present.Goal) }.Grow(),
            present.Rewards.Select(reward => Items.Cell(reward, 108)),
        }.Done(presents.IsTaken(present));
    }

    private void Claim()
    {
        // Take has to come before Refresh, because Build asks RushDay for the presents again and
        // would otherwise draw the claim button once more.
        PopupUtils.ShowPopupReward(RushDay.Presents(festival).Take());
        Refresh();
    }
}
