/*
 * Fits the shared unit screens to pets. PetInfoModal fills the base modal with stats, skills and a
 * row on berries, and leads on to promotion and feeding; PetPromoteModal only adds the message
 * after a promotion. Values come from the base's Unit, apart from the feeding progress, which a
 * PetFeeding works out.
 */
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Pets;

[View(ScreenIds.pet_info_main_modal)]
public sealed class PetInfoModal(int petId, int[]? among = null) : UnitInfoModal(petId, among)
{
    public static Task Open(int petId, int[]? among = null) => Navigator.Main.OpenAsync(() => new PetInfoModal(petId, among));

    /// <summary>
    /// What the base needs for its ways onward: how to open the promotion, then the notices for
    /// promotion and for levels, in that order.
    /// </summary>
    protected override (Func<int, Task>, NotifyType, NotifyType) Ways =>
        (PetPromoteModal.Open, NotifyType.PetPromote, NotifyType.PetLevelUp);

    /// <summary>Has room for what berries add, also before they do: no button jumps while somebody turns from pet to pet.</summary>
    protected override float Tall => 1100;

    protected override Widget Page() => Stats();

    protected override Widget Skills =>
        new Column
        {
            Unit.Skills.Select(
                (skill, i) =>
                    new Row(Frame.Card, gap: 20)
                    {
                        SkillMedal(i, 104),
                        new Column(gap: 2)
                        {
                            new Label(Unit.SkillName(i), Style.Value),
                            Unit.SkillText(i, Math.Max(1, skill.Level)),
                        }.Grow(),
                    }
            ),
            Meals(new(Unit.Id)),
        }.Grow();

    /// <summary>
    /// The meal is made only to read how full the pet is; nothing is chosen in it, and
    /// FeedBerryModal starts one of its own.
    /// </summary>
    private Row Meals(PetFeeding meal) =>
        new(Frame.Well, gap: 18)
        {
            new Icon("pet-bowl", 72),
            new Column(gap: 6) { new Label("pet/berries_eaten"), FeedBerryModal.Progress(meal) }.Grow(),
            new Button("button/feed", small: true)
                .Notify(Unit.Id, NotifyType.PetFeedBerry)
                .Named("feed")
                .Locked(!Unit.IsOwned)
                .Refused(() => PopupUtils.ShowToastMessage("popup/unlock_skill_when_unlock_hero"))
                .Click(() =>
                {
                    // Checked on the click, after the lock for pets that are not owned. The check
                    // is asked to show its own popup, so nothing more is said here when it fails.
                    if (FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.PetFeedBerry, isShowPopup: true))
                        FeedBerryModal.Open(Unit.Id).Forget();
                }),
        };
}

[View(ScreenIds.pet_promotion_modal)]
public sealed class PetPromoteModal(int petId) : PromotionModal(petId)
{
    public static Task Open(int petId) => Navigator.Main.OpenAsync(() => new PetPromoteModal(petId));

    protected override void Promoted() => PopupUtils.ShowToastDone("toast_message/pet_promoted");
}
