/*
 * Lets the player look through a hero's outfits, try their colours and other shape, and wear or
 * buy one. Of must come first, as it sets the hero and the looks that everything else reads. The
 * choice lives in chosen, chroma and isTurned; Look and Dress turn it into a figure, and Build
 * makes the cards and buttons from it. Each action alters these fields or the hero and then calls
 * changed, so that the owner can draw the page again.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Heroes;

/// <summary>What else a hero could wear. The chosen card is shown large; the button does what the look allows.</summary>
/// <param name="first">Is shown first; without it that is what the hero wears.</param>
public sealed class SkinsPage(Action changed, int? first = null)
{
    /// <summary>Heroes who can be something else for a while: in which look (0 is any), what they do, and what they are then.</summary>
    private static readonly (int Hero, int Skin, string Change, string Then)[] Turns =
    [
        (3006, 2, "run_xmas", "run_xmas"),
        (3007, 0, "skill_1", "idle"),
        (3012, 0, "show", "show"),
        (3014, 0, "skill_4", "idle"),
        (3016, 1, "show", "idle"),
        (3018, 1, "show", "idle"),
        (3020, 2, "show", "idle"),
        (3020, 3, "show_1", "idle"),
        (3022, 0, "human/skill_1", "beast/idle"),
        (3023, 0, "human/skill_4", "beast/idle"),
        (3024, 0, "human/idle_1", "cat/idle"),
        (3025, 0, "horse/skill_4", "human/idle"),
        (3028, 0, "show", "idle"),
        (3029, 1, "show", "idle"),
        (3032, 0, "human/skill_4", "dragon/idle"),
    ];

    private static float CardWidth => Ui.IsBroad ? 400 : 224;

    private HeroGrowth hero = null!;
    /// <summary>
    /// Indexed by the same number as chosen and hero.Skin, with the everyday look at 0, so the
    /// order must not be changed.
    /// </summary>
    private SkinConfig[] looks = [];
    private int chosen,
        chroma;
    private bool isTurned;

    public int SkinId => Utils.GetSkinFullId(hero.Id, chosen);

    public SkinsPage Of(HeroGrowth of)
    {
        // The hero is null on the first call, so the choice is set then. Later calls for the same
        // hero keep what is being tried on and only renew the data; another hero starts over from
        // what he wears, because first is used up after one time.
        if (hero?.Id != of.Id)
        {
            chosen = first ?? of.Skin;
            chroma = first == null ? of.Chroma : 0;
            isTurned = false;
            first = null;
        }
        hero = of;
        looks = Tables.GetData<SkinDataConfig>().GetHeroArrSkinWithDefault(of.Id);
        return this;
    }

    public string Look => PathUtils.GetLook(SkinId, chroma);

    /// <summary>The hero as it would look.</summary>
    public Figure Dress(Figure figure)
    {
        // Plays the change once and then loops what follows; a figure that lacks either animation
        // is returned as it came.
        if (isTurned && Turn(figure) is { } turn)
        {
            figure.Player.Play(turn.Change);
            figure.Player.Queue(turn.Then, loop: true);
        }
        return figure;
    }

    public Widget Build()
    {
        var offer = SkinOffer.Of(SkinId);
        var buffs = looks[chosen].BuffConfig;
        return new Column(gap: 12)
        {
            Cards(),
            new Row(Frame.Well, gap: 14)
            {
                (
                    chosen == 0
                        ? new Column(gap: 4) { new Label(NameOf(0), Style.Value), "skin/wear_default" }
                        : Skins.Tell(SkinId)
                ).Grow(),
                buffs.SelectMany(buff =>
                    new Widget[]
                    {
                        new Icon(PathUtils.GetIconStat(buff.StatType), 48),
                        new Label(BuffLooks.Value(buff), Style.Value, Tint.Good),
                    }
                ),
            },
            new Space(),
            new Row(gap: 12)
            {
                hero.IsOwned
                    ? new Button("button/try_on", icon: "fighter", small: true)
                        .Named("try-on")
                        .Click(() => DirectionGoTo.GotoHeroTrialBattle(hero.Id, chosen, ScreenIds.hero_info_main_modal, chroma))
                        .Grow()
                    : null,
                Turn(new(Look)) == null
                    ? null
                    : new Button("button/transform", icon: "swap", small: true)
                        .Named("transform")
                        .Click(() => Change(() => isTurned = !isTurned))
                        .Grow(),
                chosen == 0
                    ? null
                    : new Button("button/colours", icon: "colour-swatches", small: true)
                        .Named("colours")
                        .Click(() => Change(Recolour))
                        .Grow(),
            },
            Deal(offer),
        }.Grow();
    }

    private string NameOf(int index) =>
        index == 0 ? LocalizeUtils.GetText("skin/everyday") : LocalizeUtils.GetNameSkin(looks[index].SkinId);

    /// <summary>All of them, to be slid through; a tap puts one on.</summary>
    private ListView Cards()
    {
        // Declared before it is made because the card callbacks reach it through Show, which runs
        // only on a tap, when it is set.
        ListView cards = null!;
        cards = new(
            looks.Length,
            index => Card(index).Refused(() => Show(index)).Click(() => Show(index)),
            gap: 44,
            across: true
        );
        // Build makes a new list each time, so it has to be brought back to the chosen card.
        cards.JumpTo(chosen, 0.5f);
        return cards;

        void Show(int index)
        {
            cards.JumpTo(index, 0.5f, 0.3f);
            // A tap on the card already chosen only slides to it, keeping its colours and shape
            // and playing no voice.
            if (index != chosen)
                Choose(index);
        }
    }

    private UnitCard Card(int index)
    {
        var offer = SkinOffer.Of(looks[index].SkinId);
        bool isWorn = hero.IsOwned && index == hero.Skin;
        // The chosen card follows the colours being tried, the worn one keeps the hero's saved
        // colours, and the others show colour 0.
        string look = index == chosen ? Look : PathUtils.GetLook(looks[index].SkinId, isWorn ? hero.Chroma : 0);
        // The tick of what is worn takes the corner of the mark.
        var card = new UnitCard(look, role: isWorn ? "" : Skins.MarkOf(looks[index].SkinId), foot: NameOf(index))
            .Size(CardWidth, CardWidth * 1.36f)
            .Selected(isWorn)
            .Glow(index == chosen)
            .Named($"look {index}");
        // A discount takes the tag before the limited mark does: a Profit of 30 reads "-30%".
        if (offer.Product is { Profit: > 0 } product)
            card.Tag(Texts.Show($"-{product.Profit:0}%"));
        else if (looks[index].Limited && !offer.IsOwned)
            card.Tag("skin/limited");
        // The chosen card isn't locked even if it has yet to be bought.
        return index == chosen || offer.IsOwned ? card : card.Locked();
    }

    /// <summary>Wearing, buying, or a word why neither.</summary>
    private Widget Deal(SkinOffer offer)
    {
        // Comes before any look at the offer, so outfits can't be bought or worn here for a hero
        // the player doesn't own.
        if (!hero.IsOwned)
            return new Label("popup/unlock_skill_when_unlock_hero", Style.Value).At(Place.Centre);
        // No button is needed for what is worn, as Recolour saves its colours at once.
        if (offer.IsOwned && chosen == hero.Skin)
            return new Label("skin/worn", Style.Value).Size(height: 110).At(Place.Centre);
        return (offer.IsOwned ? new Button("button/equip_name", ButtonKind.Act, "coat-hanger") : Skins.Deal(offer))
            .Named("deal")
            .Size(620)
            .At(Place.Centre)
            .Click(() =>
            {
                if (!offer.IsOwned)
                {
                    // Skins.Buy asks first and calls changed after the attempt, whether or not it
                    // succeeded, so the page then shows the offer as it stands.
                    Skins.Buy(offer, SkinId, changed);
                    return;
                }
                hero.Wear(chosen);
                hero.Chroma = chroma;
                changed();
            });
    }

    /// <summary>
    /// Takes the first row that fits, where Skin 0 fits any look: hero 3020 in look 3 passes over
    /// the row for 2 and gets "show_1", while in look 1 he gets none. A row with 0 placed before
    /// others of the same hero would hide them. When nothing fits, Find returns an empty row, which
    /// the test on Change catches. Build also calls this with a new figure, just to decide whether
    /// to show the button.
    /// </summary>
    private (string Change, string Then)? Turn(Figure figure) =>
        Array.Find(Turns, row => row.Hero == hero.Id && (row.Skin == 0 || row.Skin == chosen)) is { Change: not null } turn
        && figure.Player.CanPlay(turn.Change)
        && figure.Player.CanPlay(turn.Then)
            ? (turn.Change, turn.Then)
            : null;

    private void Choose(int index)
    {
        // Going back to the worn look brings back its saved colours; any other starts at 0, and
        // always in its first shape.
        Change(() => (chosen, chroma, isTurned) = (index, index == hero.Skin ? hero.Chroma : 0, false));
        // Must follow the change, since SkinId is worked out from chosen.
        SoundManager.PlayVoiceIn(SkinId);
    }

    /// <summary>What is worn keeps its new colours; anything else only shows them.</summary>
    private void Recolour()
    {
        // Swaps 0 and 1, the only two values this works for.
        chroma = 1 - chroma;
        if (hero.IsOwned && chosen == hero.Skin)
            hero.Chroma = chroma;
    }

    /// <summary>
    /// The fields are altered before the callback, so whoever redraws there reads the new state.
    /// </summary>
    private void Change(Action change)
    {
        change();
        changed();
    }
}
