using Emberhold.Shared;
using Emberhold.Units;
using Emberhold.Units.Targeting;

namespace Emberhold.Battles;

/// <summary>The screen of a battle: the middle stays free, all that is tapped lies under the thumbs. The fight itself is its controller's.</summary>
public abstract class BattleScene(BaseBattleController controller) : View
{
    private const float TitleSeconds = 2.2f;

    /// <summary>Shown like a title: what stands there is the <see cref="Prologue"/>.</summary>
    protected const string Introduction = "prologue";

    private readonly Dictionary<string, (EffectPicture Picture, float Since, int Users)> effects = [];
    private readonly GreatSkill greatSkill = new();
    private BossHealthBar healthBar = null!;
    private JoystickPlayer joystick = null!;
    private string title = "";

    /// <summary>The battle that is open; null at home.</summary>
    public static BattleScene? Current => Navigator.Main.Screens.LastOrDefault() as BattleScene;

    public BaseBattleController BattleController => controller;

    /// <summary>Large words stand over the field.</summary>
    internal bool HasTitle => title != "";

    /// <summary>The player's eidolons; null before the field is ready.</summary>
    public EidolonUiController? Eidolons { get; private set; }

    /// <summary>What there is to do beside winning, and what has come of it.</summary>
    protected virtual Widget? Goals => null;

    /// <summary>Bars stay in sight of the fight, however wide the window is.</summary>
    protected static float BarWidth => Ui.Wide - 56;

    /// <summary>The player steers, chooses how far the camera stands off, and may leave it all to the heroes.</summary>
    protected virtual bool IsSteered => true;

    protected virtual bool CanPause => true;

    protected virtual IEnumerable<int> EidolonIds =>
        Player.FormationUserData.GetFormationData(controller.FormationType).GetListEidolon();

    /// <summary>Where the player's eidolons appear by themselves; without a place, near the team.</summary>
    protected virtual Vector2? EidolonPlace => null;

    /// <summary>Large words stand below the bars, where few heads are. One fills that place: there they stand at its feet.</summary>
    protected virtual bool HasGiant => false;

    /// <summary>What is read before the fight.</summary>
    protected virtual Widget Prologue =>
        new Column(gap: 8, centred: true)
        {
            new Ribbon(controller.Title),
            controller.Name == "" ? null : new Label(controller.Name, Style.Value),
        };

    public override async Task Initialize()
    {
        Lifetime.Add(controller.Lifetime);
        (healthBar, joystick) = (new(Refresh, Lifetime), new(Lifetime));
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message => HandleGameStateChanged(message.GameStateType),
            Lifetime
        );
        MessageManager.Instance.SubscriberGlobal<VfxBattleUiMessage>(ShowEffect, Lifetime);
        controller.OpeningChanged += Refresh;
        await controller.Initialize();
        foreach (var hero in Team.GetAllHero(TeamType.Ally))
            greatSkill.Follow(TeamType.Ally, hero);
        Team.OnJoin += greatSkill.Follow;
        Lifetime.OnEnd(() => Team.OnJoin -= greatSkill.Follow);
        Eidolons = new(TeamType.Ally, EidolonUiController.CallsOf(EidolonIds), EidolonPlace, Lifetime);
    }

    public override Widget Build() =>
        new Stack
        {
            new Drawing(DrawEffects).At(Place.Fill),
            new Column(Frame.Edge, gap: 12)
            {
                new Row
                {
                    CanPause ? new RoundButton("pause").Click(Pause).Named("pause") : new Space().Size(96, 96).Grow(0) as Widget,
                    new Column(gap: 2, centred: true)
                    {
                        // Before the fight it stands below, in large letters.
                        new Label(title == Introduction ? "" : controller.Title, Style.Value),
                        controller.TimeLimit > 0 ? new BattleClock(controller) : null,
                    }.Grow(),
                    AutoButton() ?? new Space().Size(96, 96).Grow(0),
                },
                Battle.Mode.IsHarmless ? null : healthBar.Build()?.Size(BarWidth).At(Place.Top),
                Goals,
                HasGiant ? null : Words()?.At(Place.Top, 0, 24),
            }.At(Place.Top),
            greatSkill,
            IsSteered && !Battle.IsAutoBattle ? joystick.Build().At(Place.BottomLeft, 40, -60) : null,
            new Column(gap: 26, centred: true)
            {
                controller.HasZoom ? ZoomButton() : null,
                Eidolons is { IsActive: true } ? Eidolons.EidolonUis.Select(EidolonButton) : [],
            }.At(Place.BottomRight, -36, -50),
            controller.Opening is { } opening
                ? new Button("button/skip", icon: "skip", small: true)
                    .Named("skip")
                    .Size(270)
                    .Click(opening.Skip)
                    .At(Place.Bottom, 0, -50)
                : null,
            HasGiant ? Words()?.At(Place.Centre, 0, 420) : null,
        };

    /// <summary>It stands, still below the cover.</summary>
    protected override void Pushed()
    {
        ShowTitle(Introduction, TitleSeconds).Forget();
        controller.StartBattle().Forget();
    }

    /// <summary>A tap on the ground, as in town. In a fight it calls the team away, unless it meant a foe.</summary>
    protected override void Missed(Vector2 at)
    {
        if (!IsSteered || Battle is not { GameState: GameState.Playing, IsAutoBattle: false })
            return;
        var place = Camera.Instance.ToWorld(at);
        bool isFight = joystick.Leads || Team.FindInTeam(TeamType.Ally, unit => unit.HasTarget) != null;
        if (isFight && !IsFoeAt(place))
        {
            joystick.LeadTo(Team.GenPosSafe(place));
            return;
        }
        if (joystick.Leads)
            joystick.Stop();
        controller.WalkTo(place);
    }

    private static bool IsFoeAt(Vector2 place) =>
        FieldUnits.Instance.All.Exists(unit =>
            unit.CharacterModel is { IsDead: false, TeamType: TeamType.Enemy or TeamType.Boss } foe
            && Vector2.Distance(place, foe.PosWorld + new Vector2(0, foe.Stature / 2)) < 0.6f * foe.Stature
        );

    protected virtual void HandleGameStateChanged(GameStateEventType turn)
    {
        switch (turn)
        {
            case GameStateEventType.StartStage or GameStateEventType.PauseGame or GameStateEventType.ContinueGame:
                Refresh();
                break;
            case GameStateEventType.WinStage:
                ShowTitle("gameplay/stage_clear", 10).Forget();
                break;
            case GameStateEventType.LoseStage:
                ShowTitle(controller is { TimeLimit: > 0, TimeLeft: 0 } ? "gameplay/time_up" : "", 10).Forget();
                break;
        }
        if (turn is GameStateEventType.InitBattle or GameStateEventType.QuitGame or GameStateEventType.HandleEndGame)
            effects.Clear();
    }

    /// <summary>Words over the field for a while, or nothing.</summary>
    protected async Task ShowTitle(string text, float seconds)
    {
        title = text;
        Refresh();
        await Wait.Seconds(seconds, Lifetime.Token);
        if (title != text)
            return;
        title = "";
        Refresh();
    }

    private Widget? Words() =>
        title switch
        {
            "" => null,
            Introduction => Prologue,
            _ => new Ribbon(title),
        };

    protected void HideHealthBar() => healthBar.Hide();

    protected void Pause()
    {
        if (Battle.GameState is GameState.Playing)
            Navigator.Main.LoadModalAsync(ScreenIds.battle_pause_modal).Forget();
    }

    // ---- automatic battles ----

    private Widget? AutoButton() =>
        !IsSteered || !FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.AutoPlay)
            ? null
            : new RoundButton("auto", colour: Battle.IsAutoBattle ? Tint.Green : Tint.Indigo)
                .Glow(Battle.IsAutoBattle)
                .Switched(Battle.IsAutoBattle)
                .Click(AutoClick)
                .Named("auto");

    private void AutoClick()
    {
        if (joystick.IsPostInput || Battle.GameState is not (GameState.Prepare or GameState.Playing))
            return;
        Battle.IsAutoBattle = !Battle.IsAutoBattle;
        Battle.KeepAutoChoice();
        controller.ReportAuto();
        // Before the fight it is only a wish.
        if (Battle.GameState == GameState.Playing)
            this.PostEvent(EventDispatcherIDs.AutoPlay, Battle.IsAutoBattle);
        Refresh();
    }

    // ---- eidolons and camera ----

    private Widget EidolonButton(EidolonUi eidolon)
    {
        var face = new Face($"{eidolon.EidolonId}", 180, charge: eidolon.Charge);
        return face.Click(() => Eidolons!.EidolonCall(eidolon))
            .Named($"eidolon-{eidolon.EidolonId}")
            .EachFrame(() =>
            {
                face.Charge = eidolon.Charge;
                face.Glow(eidolon.State == EidolonUiState.Ready);
            });
    }

    private RoundButton ZoomButton()
    {
        var campaign = Player.CampaignUserData;
        bool isFar = campaign.CameraSize > ConfigStatic.CAMERA_SIZE_NEAR;
        return new RoundButton("expand", colour: isFar ? Tint.Blue : Tint.Indigo, size: 84)
            .Named("zoom")
            .Switched(isFar)
            .Click(() =>
            {
                campaign.CameraSize = isFar ? ConfigStatic.CAMERA_SIZE_NEAR : ConfigStatic.CAMERA_SIZE_FAR;
                CameraController.Instance?.ChangeCameraSizeSmooth(campaign.CameraSize, 0.4f);
                Refresh();
            });
    }

    // ---- effects over the whole screen, which skills of some outfits show ----

    private void ShowEffect(VfxBattleUiMessage message)
    {
        // Several skills may show the same one: it goes with the last of them.
        var shown = effects.GetValueOrDefault(message.EffectName);
        if (message.ActionType == VfxActionType.Spawn)
            effects[message.EffectName] = (new(message.EffectName), (float)Time.Now, shown.Users + 1);
        else if (shown.Users > 1)
            effects[message.EffectName] = shown with { Users = shown.Users - 1 };
        else
            effects.Remove(message.EffectName);
    }

    private void DrawEffects(Pen pen, SkiaSharp.SKRect box)
    {
        if (effects.Count == 0)
            return;
        pen.Transform(Matrix3x2.CreateTranslation(box.MidX, box.MidY));
        foreach (var (name, (picture, since, _)) in effects)
        {
            picture.Time = (float)Time.Now - since;
            if (picture.IsOver)
                effects.Remove(name);
            else
                picture.Draw(pen, new(box.Width / 2, box.Height / 2));
        }
    }
}

/// <summary>What is left of the fight. It stands still with it.</summary>
public sealed class BattleClock : Row
{
    private long shown = -1;

    public BattleClock(BaseBattleController battle)
        : base(gap: 10, centred: true)
    {
        Add(new Icon("cooldown", 44));
        Add(new Label("", Style.Value).As(out var label));
        Tell();
        this.EachFrame(Tell);

        void Tell()
        {
            long left = (long)Math.Ceiling(battle.TimeLeft);
            if (left == shown)
                return;
            (shown, label.Text) = (left, Texts.Time(left));
        }
    }
}
