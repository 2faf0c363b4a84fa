using Emberhold.Heroes;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Town.Summoning;

/// <summary>Where summons are made: who may come, what a call costs, and how far the next gift is.</summary>
public static class SummonPage
{
    private static readonly Dictionary<SummonType, (string Unit, string Name, string Text)> Faces = new()
    {
        [SummonType.Hero] = ("3016", "button/summon_hero", "building/summon_hero_text"), [SummonType.Equipment] = ("keeper-blacksmith", "button/summon_equipment", "building/summon_gear_text"),
        [SummonType.Soulbound] = ("3018", "button/summon_soulbound", "building/summon_soulbound_text"), [SummonType.Eidolon] = ("9903", "button/summon_eidolon", "building/summon_eidolon_text"),
        [SummonType.Pet] = ("9830", "button/summon_pet", "building/summon_pet_text"),
    };

    /// <param name="changed">Runs when something was summoned or taken.</param>
    public static Widget Of(SummonType type, Action changed)
    {
        var (unit, name, text) = Faces[type];
        var chest = Summons.ChestOf(type);
        int points = BaseUserData.Instance.BuildingUserData.TavernUserData.GetSummonData(type).SummonPoint;
        return new Column(gap: 20)
        {
            new Poster(Posters.Of(unit, Tint.Rarity[3], 290), 290)
            {
                new Label(name, Style.Title), new Label(text, Style.Text, Tint.White).Size(420), new Space(),
                new Button("button/rates", icon: "info", small: true).Click(() => Navigator.Main.LoadModalAsync(ScreenIds.tavern_rate_info_modal, type).Forget()),
            },
            new Row(Frame.Well, gap: 20)
            {
                new Icon("hero-choice", 80), new Bar(points, chest.Milestone, Tint.Green, text: $"{points}/{chest.Milestone}").Grow(),
                new Button(points >= chest.Milestone ? "button/open" : "button/preview", small: true).Badge(points >= chest.Milestone).Named("chest").Click(() =>
                {
                    Summons.OpenChests(type);
                    changed();
                }),
            },
            new Space(),
            Buttons(type, result => Navigator.Main.LoadModalAsync(ScreenIds.tavern_summon_result, type, result).Forget(), "button/summon_1", "button/summon_10"),
        }.Grow();
    }

    public static Row Buttons(SummonType type, Action<List<ResourceDataExtra>> came, string one, string ten) => new()
    {
        Call(type, 1, came, one).Tag(Summons.IsFree(type) ? "button/free_name" : "").Grow(), Call(type, ConfigStatic.SUMMON_10, came, ten).Grow(1.5f),
    };

    private static Button Call(SummonType type, int count, Action<List<ResourceDataExtra>> came, string name)
    {
        var price = Summons.PriceOf(type, count);
        return new Button(name, ButtonKind.Summon, costs: count == 1 && Summons.IsFree(type) ? [] : [Items.Price((MoneyType)price.ResourceId, price.ResourceNumber)])
            .Named($"summon {count}").Sounds("GachaStart").Click(() => Summons.Summon(type, count, came));
    }
}

/// <summary>Who came. The rarest stand in front; a hero who is here already brings shards.</summary>
[View(ScreenIds.tavern_summon_result)]
public sealed class TavernSummonResult(SummonType type, List<ResourceDataExtra> result) : View
{
    private const int InFront = 2;

    private readonly List<Widget> cards = [];
    private SummonReveal? reveal;

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        if (reveal != null) return new Stack { reveal }.At(Place.Fill);
        cards.Clear();
        var sorted = result.OrderByDescending(GradeOf).ToList();
        cards.AddRange(sorted.Select((item, i) => Came(item, i < InFront ? 400 : 244)));
        return new Stack
        {
            Backdrop.Rays(Tint.Find("#5B3FC0"), 0.24f),
            new Column(Frame.Edge, gap: 24, centred: true)
            {
                new Ribbon("popup/title_tavern_summon_result"),
                new Row(gap: 24, centred: true) { cards.Take(InFront) },
                cards.Count > InFront ? new Grid(4) { cards.Skip(InFront) } : null,
                new Space(),
                SummonPage.Buttons(type, more =>
                {
                    result = more;
                    Reveal();
                }, "button/more_1", "button/more_10"),
                new Button("button/come_in", ButtonKind.Act).Named("done").Size(500).Click(() => Close()),
            }.At(Place.Fill),
        };
    }

    protected override void Pushed() => Reveal();

    /// <summary>All is given already: whoever closes the view loses nothing.</summary>
    private void Reveal()
    {
        SummonReveal next = new(type, result, () =>
        {
            reveal = null;
            Refresh(Show);
        });
        reveal = next;
        Refresh(() => next.Play().Forget());
    }

    private void Show()
    {
        Audio.Play(result.Exists(item => item.ResourceType is ResourceType.Hero or ResourceType.Eidolon) ? "GachaUnCommon" : "GachaCommon");
        Motion.Reward(cards, Lifetime);
        if (result.Find(item => item.ResourceType == ResourceType.Hero) is { } hero) SoundManager.PlayVoice(hero.ResourceId);
    }

    private static int GradeOf(ResourceDataExtra item) => item.ResourceType switch
    {
        ResourceType.Hero => 100 + (int)Utils.GetRarityHero(item.ResourceId),
        ResourceType.Eidolon or ResourceType.Pet => 100,
        ResourceType.Gear or ResourceType.Soulbound => (int)Utils.GetRarityEquipment(item.ResourceId) * 10,
        _ => (Utils.IsIdHero(item.ResourceId) ? (int)Utils.GetRarityHero(item.ResourceId) * 10 : 0) + Math.Min(9, item.ResourceNumber / 10),
    };

    private static Widget Came(ResourceDataExtra item, float width)
    {
        bool isWhole = item.ResourceType is ResourceType.Hero or ResourceType.Eidolon or ResourceType.Pet, isUnit = isWhole || item.ResourceType == ResourceType.Fragment;
        if (!isUnit) return Items.Cell(item, Math.Min(width, 300));
        string name = Utils.IsIdHero(item.ResourceId) ? LocalizeUtils.GetNameHero(item.ResourceId) : Utils.IsIdPet(item.ResourceId) ? LocalizeUtils.GetNamePet(item.ResourceId) : LocalizeUtils.GetNameEidolon(item.ResourceId);
        if (isWhole) return new UnitCard($"{item.ResourceId}", foot: name).Size(width, width * 1.32f).Tag("common/new").Glow();
        // Who isn't here yet needs so many to come, the others to get their next star.
        var unit = Growth.Of(item.ResourceId);
        int needed = unit.IsOwned ? unit.NextStar.Shards : ConfigStatic.NUMBER_SHARD_PER_HERO;
        return new Column(gap: 4)
        {
            new UnitCard($"{item.ResourceId}", foot: $"{name} x{item.ResourceNumber}").Size(width, width * 1.32f).Tag("common/shard"),
            needed > 0 ? new Bar(unit.Shards, needed, text: $"{unit.Shards}/{needed}") : null,
        }.Size(width);
    }
}

/// <summary>Every result with its chance, added up by kind.</summary>
[View(ScreenIds.tavern_rate_info_modal)]
public sealed class TavernRateInfoModal(SummonType type) : View
{
    public override Widget Build() => new Window("button/rates")
    {
        new Scroll(gap: 10) { Summons.Chances(type).Select(row => new Row(Frame.Well) { new Label(row.What).Grow(), new Label(FormattableString.Invariant($"{row.Percent:0.##}%"), Style.Value) }) },
    }.Size(940, 1300);
}
