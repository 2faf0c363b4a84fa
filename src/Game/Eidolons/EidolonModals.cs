/*
 * Provides two windows for a single eidolon: its details with stats and skills, and its promotion.
 * Both fill in what their base classes leave open, and the details window hands its base the
 * promotion window's Open as a way onward. Each is shown through its own static Open.
 */
using Emberhold.Heroes;
using Emberhold.Shared;

namespace Emberhold.Eidolons;

[View(ScreenIds.eidolon_info_main_modal)]
public sealed class EidolonInfoModal(int eidolonId, int[]? among = null) : UnitInfoModal(eidolonId, among)
{
    public static Task Open(int eidolonId, int[]? among = null) =>
        Navigator.Main.OpenAsync(() => new EidolonInfoModal(eidolonId, among));

    protected override (Func<int, Task>, NotifyType, NotifyType) Ways =>
        (EidolonPromoteModal.Open, NotifyType.EidolonPromote, NotifyType.EidolonLevelUp);

    protected override Widget Page() => Stats();

    /// <summary>
    /// An eidolon that isn't owned shows no stars, whatever level its skills carry.
    /// </summary>
    protected override Widget Skills =>
        new Row(gap: 12)
        {
            Unit.Skills.Select(
                (skill, i) =>
                    new Column(gap: 8, centred: true)
                    {
                        SkillMedal(i, 170),
                        new Label(Unit.SkillName(i), Style.Count),
                        new Stars(Unit.IsOwned ? skill.Level : 0, size: 36),
                    }.Grow()
            ),
        }.Grow();
}

[View(ScreenIds.eidolon_promote_modal)]
public sealed class EidolonPromoteModal(int eidolonId) : PromotionModal(eidolonId)
{
    public static Task Open(int eidolonId) => Navigator.Main.OpenAsync(() => new EidolonPromoteModal(eidolonId));

    /// <summary>
    /// The cast needs the base to hold an EidolonGrowth as Unit; another kind would throw here.
    /// </summary>
    protected override Widget Gifts =>
        new Row(gap: 16, centred: true) { new Label("common/with_a_present"), Items.Cells(((EidolonGrowth)Unit).NextGifts, 104) };
}
