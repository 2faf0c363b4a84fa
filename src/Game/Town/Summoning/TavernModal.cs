using Emberhold.Shared;

namespace Emberhold.Town.Summoning;

[View(ScreenIds.tavern_modal)]
public sealed class TavernModal() : BuildingModal(TypeBuilding.Tavern)
{
    private readonly Dictionary<SummonType, SummonPage> counters = [];

    protected override string Song => "tavern";

    protected override IEnumerable<BuildingPage> Pages =>
        [
            Counter(SummonType.Hero, "button/summon_hero", "hero-ticket", NotifyType.GachaFreeHero, NotifyType.GachaHeroReward),
            Counter(
                SummonType.Equipment,
                "button/summon_equipment",
                "gear-ticket",
                NotifyType.GachaFreeEquipment,
                NotifyType.GachaEquipmentReward
            ) with
            {
                Opened = () => EventDispatcher.Instance.PostEvent(EventDispatcherIDs.ClickTabEquipmentGacha),
            },
            Counter(
                SummonType.Soulbound,
                "button/summon_soulbound",
                "soulbound-ticket",
                NotifyType.GachaFreeSoulbound,
                NotifyType.GachaSoulboundReward
            ),
        ];

    private BuildingPage Counter(SummonType type, string name, string icon, params NotifyType[] waits)
    {
        if (!counters.TryGetValue(type, out var counter))
            counters[type] = counter = new(type, Refresh, type == SummonType.Hero ? Guest : 0);
        return counter.In(name, icon) with { Waits = waits };
    }
}
