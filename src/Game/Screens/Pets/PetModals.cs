/*
 * Gives pets their info and promotion windows by filling in the shared UnitInfoModal and
 * PromotionModal with the pet's own screen, notices and skill list.
 */
using Emberhold.Core;
using Emberhold.Screens.Heroes;
using Emberhold.Ui;

namespace Emberhold.Screens.Pets;

[View(ScreenIds.pet_info_main_modal)]
public sealed class PetInfoModal(int petId, int[]? among = null) : UnitInfoModal(petId, among)
{
    protected override (string, NotifyType, NotifyType) Ways => (ScreenIds.pet_promotion_modal, NotifyType.PetPromote, NotifyType.PetLevelUp);

    protected override Widget Page() => Stats();

    /// <summary>
    /// A skill at level 0 is described with its text for level 1, since SkillText is given at least
    /// 1.
    /// </summary>
    protected override Widget Skills => new Column
    {
        Unit.Skills.Select((skill, i) => new Row(Frame.Card, gap: 20)
        {
            SkillMedal(i, 104), new Column(gap: 2) { new Label(Unit.SkillName(i), Style.Value), Unit.SkillText(i, Math.Max(1, skill.Level)) }.Grow(),
        }),
    }.Grow();
}

[View(ScreenIds.pet_promotion_modal)]
public sealed class PetPromoteModal(int petId) : PromotionModal(petId);
