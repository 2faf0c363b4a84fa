using Emberhold.Config;
using Emberhold.Units.Targeting;

namespace Emberhold.Battle;

/// <summary>Paints whoever and whatever a battle shows while its cover is up: nobody pops in late, and no blow makes the picture stop.</summary>
internal static class BattleArt
{
    private static readonly string[] Effects = ["appear", "summon", "pop", "hit", "dodge", "heal", "revive", "leader", "shield", "buff-attack"],
        OfElements = ["cast-{element}", "hit-{element}", "burst-{element}", "slash-{element}", "shot-bolt-{element}", "shot-orb-{element}"];

    /// <summary>Everybody on the field, and those who are still to come.</summary>
    public static Task Prepare(IEnumerable<WaveConfigItem> waves, IEnumerable<int> eidolonIds)
    {
        if (Engine.Ui.Paper == null) return Task.CompletedTask;
        var enemies = DataManager.ConfigData.GetData<EnemyBaseStatConfig>();
        HashSet<string> looks = [.. FieldUnits.Instance.All.Select(unit => unit.Owner.GetInChildren<FigurePlayer>()?.Look ?? "")];
        foreach (int id in waves.Select(wave => wave.EnemyId).Concat(eidolonIds).Distinct())
        {
            looks.Add($"{id}");
            if (enemies?.GetEnemy(id)?.DeathType is { DeathDataType: DeathDataType.SpawnUnit } left) looks.Add($"{left.DeathDataId}");
        }
        // Whom the heroes' skills may call.
        string[] callers = [.. looks.Select(look => $"Pet{look.Split('~')[0]}")];
        looks.UnionWith(ArtBaker.Book.Groups.Values.SelectMany(group => group).Select(look => look.Id).Where(id => callers.Any(id.StartsWith)));
        looks.RemoveWhere(look => !ArtBaker.Book.Has(look.Split('~')[0]));
        return Task.WhenAll(ArtBaker.Prepare(looks),
            Engine.Effects.Prepare(Effects.Concat(FieldUnits.Instance.All.Select(unit => unit.UnitId).Distinct().SelectMany(id => OfElements.Select(name => Engine.Effects.Find(name, id)))).Distinct()));
    }
}
