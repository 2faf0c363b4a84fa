/*
 * Lists a rift's stages, won, next or locked, and gives out the day's keys. TakeKeys runs when the
 * page is entered, shown again, or a new day begins while it is open. Build reads the player's
 * record and the event's rules, and Stage turns one stage into a row. A tap on an open row goes
 * through Choose to RiftReview, which offers the fight and, for a won stage, the sweep. Sweep pays
 * with the same currency that TakeKeys gives.
 */
using Emberhold.Config;
using Emberhold.Modes;
using Emberhold.Modes.Towers;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>The stages of a rift as a way through the night: won ones are lit, the next one waits, the rest are dark.</summary>
[FestivalPage(typeof(FestivalRift))]
public sealed class FestivalRift : FestivalView
{
    /// <summary>
    /// TakeKeys runs at every return to the page, so this keeps the notice about a full purse to
    /// one. It is not reset, not even by a new day, while this page lives.
    /// </summary>
    private bool hasSaidFull;

    /// <summary>
    /// The cast here and in HasKeys works only for a festival whose record is that of a rift, so
    /// callers of HasKeys must not pass another kind.
    /// </summary>
    private RiftEventUserData Record => (RiftEventUserData)Festival.Record!;
    private RiftEventConfig Rules => (RiftEventConfig)Festival.Rules!;

    /// <summary>Today's keys lie behind the door.</summary>
    internal static bool HasKeys(Festival festival) =>
        !((RiftEventUserData)festival.Record!).IsReceiveDaily && !festival.IsInLastDays;

    public override Widget Build()
    {
        var stages = Rules.StageConfig;
        var list = new ListView(stages.Length, i => Stage(stages[i]));
        // Stage ids count from 1 and the list from 0, so with CurrentStage 5 the list goes to
        // index 4. The clamp catches a CurrentStage of 0 and one beyond the last stage.
        list.JumpTo(Math.Clamp(Record.CurrentStage - 1, 0, stages.Length - 1), 0.2f);
        // A current stage that is already won, or has no info, asks for 0, and the host then
        // speaks the ordinary line. If the stage asks for 5000 and the team has 4200, the host
        // names the 5000 instead.
        int asked = Record.IsClearStage(Record.CurrentStage) ? 0 : Rules.GetInfoStage(Record.CurrentStage)?.RecCp ?? 0,
            own = TeamPower.Of(Player.FormationUserData.GetFormationData(Festival.Fight!.Team));
        return new Page(Title, Behind, money: Items.Held(Festival.Key, Rules.DailyReward?.StaminaLimit ?? 0))
        {
            Head(
                // The host knows what it takes.
                own < asked
                    ? LocalizeUtils.GetFormattedText("game_event/come_back_with", Texts.Number(asked))
                    : Festival.Says("rift")
            ),
            Festival.IsInLastDays
                ? new Row(Frame.Plate) { new Label("game_event/rift_no_keys", Style.Value) }.At(Place.Centre)
                : null,
            new Row(gap: 14)
            {
                new Icon(Festival.Fight!.Light, 64),
                new Bar(
                    Record.FirstClearStage,
                    stages.Length,
                    Tint.Amber,
                    text: $"{Record.FirstClearStage}/{stages.Length}"
                ).Grow(),
                new RoundButton("info", size: 80)
                    .Named("rules")
                    .Click(() => PopupUtils.ShowPopupInfo($"game_event/{Festival.Words}_rift_des")),
            },
            list,
        };
    }

    protected override void Pushed()
    {
        base.Pushed();
        // A page left open over the change of day gets no other call, so the event has to bring
        // the new keys. Lifetime ties the listener to this page.
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNewDay, TakeKeys, Lifetime);
    }

    protected override void Entered() => TakeKeys();

    /// <summary>
    /// Keys may have been spent since the page was last seen, so a purse that was full can have
    /// room now.
    /// </summary>
    protected override void ShownAgain()
    {
        base.ShownAgain();
        TakeKeys();
    }

    /// <summary>Whoever has no room for them gets them when there is.</summary>
    private void TakeKeys()
    {
        // Without a daily reward, or with an empty Exchange, nothing is given and the day stays
        // unmarked. Only the first entry of Exchange is handed out.
        if (!HasKeys(Festival) || Rules.DailyReward is not { Exchange: [var keys, ..] } daily)
            return;
        // The purse is measured before the gift, not after it: with a limit of 10 and 9 held, the
        // whole gift is still given. At 10 the record stays unmarked, so a later call can give the
        // keys once some are spent.
        if (Player.CurrencyRoamingData.GetMoney(Festival.Key) < daily.StaminaLimit)
        {
            // Marked before the popup opens, so that another call of TakeKeys finds HasKeys false
            // and can't give the keys twice.
            Record.IsReceiveDaily = true;
            PopupUtils.ShowPopupReward(RewardUtils.AddRewards([keys], $"{Festival.Words}_rift"));
        }
        else if (!hasSaidFull)
        {
            hasSaidFull = true;
            PopupUtils.ShowPopupNotice("popup/xmas_key_full");
        }
    }

    /// <summary>
    /// The whole row opens the review, and its button is a shortcut to the sweep or to the same
    /// review. A locked row answers with the stage before it: row 5 asks for stage 4.
    /// </summary>
    private Column Stage(BaseEventStageConfig stage)
    {
        var rewards = Rules.GetStageReward(stage.StageId);
        // With CurrentStage 4 not yet won, stages 1 to 3 show as won, 4 is next and 5 is locked.
        // If stage 4 is won as well while CurrentStage stays there, no row is next.
        bool isOpen = stage.StageId <= Record.CurrentStage,
            isWon = Record.IsClearStage(stage.StageId),
            isNext = isOpen && !isWon;
        return new Column(isNext ? Frame.Ready : Festival.Card, gap: 12)
        {
            new Row(gap: 14)
            {
                new Icon(Festival.Fight!.Light, 76, filled: isWon ? 1 : 0),
                new Label(stage.StageId, Style.Title),
                new Row(gap: 8)
                {
                    stage.OpponentInfos.Select(foe => new UnitCell(foe.Look, FaceToFace.Secret, size: 100)),
                }.Grow(),
                isWon
                    ? new Button("button/sweep", small: true)
                        .Named($"sweep {stage.StageId}")
                        .Click(() => SweepModal.Open(Festival.Key, price: 1, runs => Sweep(stage, runs)))
                : isNext
                    ? new Button("button/btn_fight", ButtonKind.Act, small: true).Named("fight").Click(() => Choose(stage, isWon))
                : null,
            },
            new Row(gap: 10)
            {
                new Label($"game_event/{Festival.Words}_rift_{(isWon ? "repeat" : "1st_clear")}", Style.Text, Tint.White).Grow(),
                ((isWon ? rewards?.RewardSweep : rewards?.RewardClear) ?? []).Select(reward => Items.Cell(reward, 88)),
            },
        }
            .Named($"stage {stage.StageId}")
            .Click(() => Choose(stage, isWon))
            .Locked(!isOpen)
            .Refused(() =>
                PopupUtils.ShowToastMessage(
                    LocalizeUtils.GetFormattedText("toast_message/unlock_when_clear_stage_x", stage.StageId - 1)
                )
            );
    }

    /// <summary>
    /// Both ways out are handed over as callbacks, so nothing is spent or started until the player
    /// picks one in the review. An unwon stage passes null for the sweep.
    /// </summary>
    private Task Choose(BaseEventStageConfig stage, bool isWon) =>
        RiftReview.Open(
            new FormationDataModel(
                () => DirectionGoTo.Fight(new RiftOrder(Festival.Fight!.Mode, stage.StageId)),
                new(Festival.Key, 1),
                isWon ? runs => Sweep(stage, runs) : null
            ),
            Festival.Type,
            stage
        );

    /// <summary>
    /// The runs multiply both sides: 3 runs cost 3 keys and give each reward three times. The price
    /// of 1 shown by SweepModal has to match the one key per run taken here. When Buy returns null,
    /// no popup comes.
    /// </summary>
    private void Sweep(BaseEventStageConfig stage, int runs)
    {
        ResourceDataExtra[] once = Rules.GetStageReward(stage.StageId)?.RewardSweep ?? [];
        var all = once.Select(reward => reward.Times(runs));
        if (RewardUtils.Buy([new ResourceData(Festival.Key, runs)], all, $"{Festival.Words}_rift") is { } given)
            PopupUtils.ShowPopupReward(given);
    }
}

/// <summary>Before a fight in a rift: one's own team, and who waits there. How strong they are is a secret.</summary>
[View(ScreenIds.popup_review_opponent)]
public sealed class RiftReview(FormationDataModel model, EventOnlineType type, BaseEventStageConfig stage) : View
{
    private const int HostLevel = 999;

    /// <summary>
    /// The type must belong to a festival that Find knows, as Build relies on this throughout.
    /// </summary>
    private readonly Festival festival = Festival.Find(type)!;

    public static Task Open(FormationDataModel model, EventOnlineType type, BaseEventStageConfig stage) =>
        Navigator.Main.OpenAsync(() => new RiftReview(model, type, stage));

    /// <summary>
    /// Only the player's side gets a reckoned power. The other side gets null and the Secret
    /// caption, and its host wears the fixed HostLevel. A GodId of 0 or less adds no cell.
    /// </summary>
    public override Widget Build()
    {
        var (info, fight) = (Player.InfoUserData, festival.Fight!);
        return FaceToFace.Of(
            Scenery.Part(festival.Scene, new(700, 960), 0.8f),
            Side.Of(
                TeamData.Of(fight.Team),
                TeamPower.Of(Player.FormationUserData.GetFormationData(fight.Team)),
                Head(info.AvatarId, info.PlayerLevel, Texts.Typed(info.UserName))
            ),
            new(
                stage.OpponentInfos.Select(foe => foe.Look),
                stage.GodId > 0 ? [new UnitCell($"{stage.GodId}", FaceToFace.Secret, size: 104)] : [],
                null,
                Head(fight.Host, HostLevel, LocalizeUtils.GetNameSkin(fight.Host))
            ),
            fight.Team,
            model.Ways(fight.Team)
        );
    }

    private static Widget[] Head(int look, int level, string name) =>
        [new UnitCell(PathUtils.GetLook(look), $"{level}", size: 104), new Label(name, Style.Value).Grow()];
}
