/*
 * Shows the tavern's summon pages, which are made when Pages is first read and kept in calls for
 * later reads.
 */
using Emberhold.Shared;

namespace Emberhold.Town.Summoning;

[View(ScreenIds.tavern_modal)]
public sealed class TavernModal() : BuildingModal(TypeBuilding.Tavern)
{
    private SummonPage[]? calls;

    protected override string Song => "tavern";

    protected override IEnumerable<BuildingPage> Pages =>
        (calls ??= SummonPage.At(TypeBuilding.Tavern, Refresh, Guest)).Select(call => call.In());
}
