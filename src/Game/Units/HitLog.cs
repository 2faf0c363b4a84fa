using Emberhold.App;

namespace Emberhold.Units;

/// <summary>Tells how hits come to their damage, while the settings ask for it.</summary>
internal static class HitLog
{
    /// <param name="steps">The damage as it came, after armour, and after what changes it.</param>
    public static void Took(in DamageInfo hit, (float Came, float Armoured, float Changed) steps, float shieldOld, float hpOld)
    {
        if (!GameSetup.Settings.ShowLogDamage)
            return;
        var unit = hit.Target!;
        string kind = $"{hit.DamageType} {hit.DamageSource}{(hit.CritDamage > 0 ? " critical" : "")}",
            damage = $"{steps.Came:0} {kind}, armour leaves {steps.Armoured:0}, the rest {steps.Changed:0}",
            left = $"shield {shieldOld:0} > {unit.ShieldCache:0}, health {hpOld:0} > {unit.CurrentHp:0}";
        Log.Info($"[Hit] {Name(hit.Attacker)} > {Name(unit)}: {damage} | {left}");
    }

    public static void Missed(in DamageInfo hit, string why)
    {
        if (GameSetup.Settings.ShowLogDamage)
            Log.Info($"[Hit] {Name(hit.Attacker)} > {Name(hit.Target)}: {why}");
    }

    private static string Name(CharacterModel? unit) => unit == null ? "nobody" : $"{unit.UnitId}_{unit.UnitUId}";
}
