/*
 * Offers the altar's pages in a fixed order: eidolons, summoning, links and mastery. The page
 * entries are made anew whenever Pages is read, while the mastery tree, the unit book and the
 * summon pages stay in fields and are used again.
 */
using Emberhold.Eidolons;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town.Summoning;

namespace Emberhold.Town.Training;

[View(ScreenIds.altar_modal)]
public sealed class AltarModal() : BuildingModal(TypeBuilding.Altar)
{
    /// <summary>
    /// Learn fits as it stands, since the altar's masteries are found by node id alone, with no
    /// class to choose.
    /// </summary>
    private readonly MasteryTree training = new(AltarTraining.Learn);
    private UnitBook? eidolons;
    private SummonPage[]? calls;

    /// <summary>
    /// Made on first use, because a field initialiser cannot refer to the instance method Refresh.
    /// </summary>
    private UnitBook Eidolons => eidolons ??= new(TabHeroFormation.Eidolon, Refresh);

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new(
                "button/tab_altar_eidolons",
                "eidolon-face",
                () => Eidolons.Build(),
                FeatureType.AltarEidolon,
                IsTall: true,
                Money: [MoneyType.Gold, MoneyType.AncientStone]
            )
            {
                // This makes the unit book as soon as Pages is read, before its page is built.
                Waits = Eidolons.Waits,
            },
            .. (calls ??= SummonPage.At(TypeBuilding.Altar, Refresh, Guest)).Select(call => call.In()),
            new(
                "button/tab_altar_links",
                "chain-link",
                () => EidolonLinksPage.Of(Refresh),
                FeatureType.AltarLinking,
                IsTall: true,
                Info: "building/altar_info_linking"
            )
            {
                Waits = [NotifyType.AltarLinkingUnlockAll],
            },
            new(
                "button/tab_altar_mastery",
                "open-book",
                () => training.Of(AltarTraining.Masteries(), Refresh),
                FeatureType.AltarMastery,
                IsTall: true,
                Money: [MoneyType.DivineEssence],
                Info: "building/altar_info_mastery"
            )
            {
                Waits = [NotifyType.AltarMastery],
            },
        ];

    protected override void Pushed()
    {
        base.Pushed();
        // A null result means that there is nothing new to draw, so the pages are left as they
        // are.
        if (Summons.BringFirstEidolon() != null)
            Refresh();
    }
}
