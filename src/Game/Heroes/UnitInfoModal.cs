using Emberhold.Shared;

namespace Emberhold.Heroes;

/// <summary>
/// One hero, eidolon or pet: who it is, and a window with what it can do
/// below or beside it. The arrows lead through the list it was opened from.
/// </summary>
public abstract class UnitInfoModal(int unitId, int[]? among) : View
{
    private const int Stretch = 10;

    /// <summary>What the lowest of the narrow screens has below the top row, for the picture and the window together.</summary>
    private const float High = 1660;

    private bool isCloseUp;
    private Widget? art;

    public override bool IsFullScreen => true;

    protected Growth Unit { get; private set; } = null!;

    /// <summary>How it is dressed in the picture.</summary>
    protected virtual string Look => Unit.Look;

    protected virtual string Title => Unit.Name;

    /// <summary>It says hello.</summary>
    protected virtual void Speak() => SoundManager.PlayVoice(unitId);

    /// <summary>What it stands before.</summary>
    protected virtual Widget Behind => Portrait.Rays(Tint.Rarity[(int)Unit.Rarity]);

    /// <summary>As large as the window leaves room for: nobody's feet are hidden by it.</summary>
    protected virtual Widget Art() => new Figure(Look).Size(640, Ui.IsBroad ? 700 : High - Tall);

    /// <summary>What the window tells.</summary>
    protected abstract Widget Page();

    protected virtual bool HasTabs => false;

    /// <summary>How tall the window is.</summary>
    protected virtual float Tall => 960;

    /// <summary>Where it is promoted, and what waits there and at the next level.</summary>
    protected abstract (Func<int, Task> Promote, NotifyType Star, NotifyType Level) Ways { get; }

    /// <summary>The skills, and what else this kind has.</summary>
    protected abstract Widget Skills { get; }

    public override Task Initialize()
    {
        Unit = Growth.Of(unitId);
        return Task.CompletedTask;
    }

    public override Widget Build()
    {
        int at = Array.IndexOf(among ?? [], unitId);
        if (isCloseUp)
            return new Stack
            {
                Behind,
                (Ui.IsBroad ? new Figure(Look).Size(1500, 1320) : new Figure(Look).Size(1000, 1500)).At(Place.Centre, 0, -20),
                new RoundButton("close", size: 84).Named("shrink").Click(() => LookCloser(false)).At(Place.TopRight, -28, 150),
            }.Click(() => LookCloser(false));
        return new Stack { Behind, Portrait.Of(Who(at), Page(), Tall, HasTabs) };
    }

    /// <summary>It stands in the middle of what the window leaves free.</summary>
    private Stack Who(int at)
    {
        art = Art().Silent().Click(Greet);
        art.Scale = new(Portrait.Size);
        return new()
        {
            art.At(Place.Centre, Ui.IsBroad ? 0 : 70, 40),
            new Column(gap: 10)
            {
                new Row
                {
                    new RoundButton("back").Named("back").Sounds(SoundType.Back).Click(Close),
                    new Space(),
                    Unit.LevelPrice.Select(price => new Counter(PathUtils.GetIconConsumable(price.Money), Held(price.Money))),
                },
                new Label(Title, Style.Title),
                // On a plate, for feathers and horns reach everywhere.
                new Column(Frame.Plate, gap: 6)
                {
                    new Label(Unit.Tag, Style.Text, Tint.White).Size(300),
                    new Row(gap: 12)
                    {
                        new Icon(HeroCards.IconOf(Unit.Role), 64),
                        new Column(gap: 2)
                        {
                            new Label(LocalizeUtils.GetRarity(Unit.Rarity), Style.Count),
                            new Stars(Unit.Stars, size: 38),
                        },
                    },
                }.At(Place.Left),
            }.At(Place.Top),
            new RoundButton("expand", size: 84).Named("expand").Click(() => LookCloser(true)).At(Place.TopRight, 0, 122),
            Portrait.Turns(at, among, Turn),
        };
    }

    protected override void Pushed() => Speak();

    protected override void ShownAgain() => Renew();

    /// <summary>Looks at it anew: what it wears or ate may have changed.</summary>
    protected void Renew()
    {
        Unit = Growth.Of(unitId);
        Refresh();
    }

    protected Widget Stats() =>
        new Column(gap: 20)
        {
            new Row(Frame.Well)
            {
                Unit.Sheet is { } sheet
                    ? new Row { new Icon("power", 64), new Label(sheet.GetCombatPower(), Style.Title, Tint.Gold).Rising() }.Grow()
                    : new Row { new Icon("paw", 64), new Label("upgrade/lends_to_team") }.Grow(),
                new Label(
                    LocalizeUtils.GetFormattedText("gameplay/level_x", $"{Unit.Level}/{Unit.LevelCap}"),
                    Style.Value
                ).Rising(),
                Unit.Sheet == null
                    ? null
                    : new RoundButton("info", size: 76).Named("info").Click(() => StatHeroInfoModal.Open(Unit.Sheet)),
            },
            new Grid(2, gap: 12)
            {
                Unit.Stats()
                    .Select(line => new Row(Frame.Well, gap: 12)
                    {
                        new Icon(PathUtils.GetIconStat(line.Stat), 48),
                        new Label(LocalizeUtils.GetStatName(line.Stat)).Grow(),
                        new Label(line.Text, Style.Value).Rising(),
                    }),
            },
            Skills,
            Unit.IsOwned && !Unit.IsAtTop && Unit.Savings is { } savings
                ? new Label(savings, Style.Text, Tint.Good).At(Place.Centre)
                : null,
            Unit.CanJoin
                ? new Button(
                    "button/combine",
                    ButtonKind.Act,
                    costs: new Price(PathUtils.GetIcon(Unit.Shard), ConfigStatic.NUMBER_SHARD_PER_HERO, Unit.Shards)
                )
                    .Named("call")
                    .Size(460)
                    .At(Place.Centre)
                    .Click(Join)
            : !Unit.IsOwned ? new Label("popup/unlock_skill_when_unlock_hero", Style.Value).At(Place.Centre)
            : new Row
            {
                new Button("button/name_tab_promote", icon: "star")
                    .Notify(unitId, Ways.Star)
                    .Named("promote")
                    .Disabled(Unit.HasAllStars)
                    .Refused(Promote)
                    .Click(Promote)
                    .Grow(),
                new Button(
                    Unit.IsAtTop ? "common/max_level" : "upgrade/title_level_up",
                    ButtonKind.Act,
                    costs: [.. Unit.IsAtTop ? [] : Unit.LevelPrice.Select(price => Items.Price(price.Money, price.Amount))]
                )
                    .Notify(unitId, Ways.Level)
                    .Named("level-up")
                    .Disabled(Unit.IsAtTop)
                    .Refused(() => PopupUtils.Explain(Unit.LevelUp()))
                    .Repeat(Motion.WatchedPace)
                    .Silent()
                    .Click(LevelUp)
                    .Grow(1.7f),
            },
        }
            .Grow()
            .Named($"stats {unitId}");

    protected Widget SkillMedal(int index, float size = 136)
    {
        int level = Unit.Skills[index].Level;
        return new Medal(PathUtils.GetIconSkill(unitId, index + 1), level: Unit.IsOwned ? level : 0, size: size)
            .Locked(!Unit.IsOwned || level == 0)
            .Refused(() => Explain(index))
            .Click(() => Explain(index))
            .Named($"skill {index + 1}");
    }

    /// <summary>Whoever is tapped answers.</summary>
    private void Greet()
    {
        if (art is not Figure figure || figure.Player.Current == "victory")
            return;
        Speak();
        figure.Player.Play("victory");
        figure.Player.Queue("idle", loop: true);
    }

    private static double Held(MoneyType money) => Player.CurrencyRoamingData.GetMoney(money);

    private void LookCloser(bool yes)
    {
        isCloseUp = yes;
        Refresh();
    }

    private void Turn(int other)
    {
        unitId = other;
        Renew();
        Speak();
    }

    private void LevelUp()
    {
        if (Unit.LevelUp() is { } why)
        {
            PopupUtils.Explain(why);
            return;
        }
        // Held down, it ends with what there is and asks for nothing. It also rests at every tenth level: nobody puts all into one by mistake.
        if (!Unit.CanPayLevel || Unit.Level % Stretch == 0)
            Ui.LetGo();
        Refresh(() => Motion.LevelUp(art!));
    }

    private void Promote()
    {
        if (Unit.NoNextStar is { } why)
            PopupUtils.Explain(why);
        else
            Ways.Promote(unitId).Forget();
    }

    private void Join()
    {
        if (Unit.Join(out var why) is { } came)
            PopupUtils.ShowPopupReward([came]);
        else
            PopupUtils.Explain(why);
    }

    private void Explain(int skill) => SkillDetailModal.Open(unitId, skill).Forget();
}
