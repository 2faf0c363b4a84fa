using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Targeting;

namespace Emberhold.Battles;

/// <summary>Paints whoever and whatever a battle shows while its cover is up: nobody pops in late, and no blow makes the picture stop.</summary>
internal static class BattleArt
{
    private static readonly string[] Always =

        [
            "appear",
            "summon",
            "pop",
            "hit",
            "dodge",
            "heal",
            "revive",
            "leader",
            "shield",
            "buff-attack",
            "buff-attack-speed",
            "stun",
            "slow",
            "burn",
            "bleed",
            "freeze",
            "root",
            "smash",
            "mark",
            "knock-out",
        ],
        OfElements =

        [
            "cast-{element}",
            "hit-{element}",
            "burst-{element}",
            "wave-{element}",
            "slash-{element}",
            "shot-bolt-{element}",
            "shot-orb-{element}",
            "zone-{element}",
            "tick-{element}",
            "chain-{element}",
        ];

    /// <summary>Those who come soon, and whom they bring or leave behind. Workers begin at once; empty places of a team are passed over.</summary>
    public static Task Prepare(IEnumerable<int> unitIds)
    {
        if (Ui.Paper == null)
            return Task.CompletedTask;
        HashSet<string> looks = [];
        var enemies = Tables.GetData<EnemyBaseStatConfig>();
        foreach (int id in unitIds.Where(id => id > 0).Distinct())
        {
            string look = Player.InventoryUserData.GetHero(id)?.Look ?? $"{id}";
            looks.Add(look);
            if (enemies?.GetEnemy(id)?.DeathType is { DeathDataType: DeathDataType.SpawnUnit } left)
                looks.Add($"{left.DeathDataId}");
            // Those whom he calls wear his colours.
            looks.UnionWith(
                ArtBaker
                    .Book.Groups.Values.SelectMany(group => group)
                    .Select(row => row.Id)
                    .Where(pet => pet == $"Pet{id}" || pet.StartsWith($"Pet{id}S"))
                    .Select(pet => pet + look[$"{id}".Length..])
            );
        }
        return Task.WhenAll(
            Task.Run(UnitTemplates.FindClasses),
            ArtBaker.Prepare(looks.Where(look => ArtBaker.Book.Has(look.Split('~')[0])))
        );
    }

    /// <summary>Everybody who stands on the field, and what is seen when they fight, also those who wait for their call.</summary>
    public static Task PrepareField(IEnumerable<int> waiting)
    {
        if (Ui.Paper == null)
            return Task.CompletedTask;
        var units = FieldUnits.Instance.All;
        return Task.WhenAll(
            ArtBaker.Prepare(
                units.Select(unit => unit.Owner.GetInChildren<FigurePlayer>()?.Look ?? "").Where(look => look != "").Distinct()
            ),
            Effects.Prepare(
                Always
                    .Concat(
                        units
                            .Select(unit => unit.UnitId)
                            .Concat(waiting.Where(id => id > 0))
                            .Distinct()
                            .SelectMany(id => OfElements.Select(name => Effects.Find(name, id)))
                    )
                    .Distinct()
            )
        );
    }
}
