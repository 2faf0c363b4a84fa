using Emberhold.Units;
using Emberhold.Units.States;

namespace Emberhold.Qa;

/// <summary>A button for every state that a unit can be put into.</summary>
public static class SandboxEffects
{
    private const string All = "All",
        Ours = "Ours",
        Theirs = "Theirs";

    private static readonly Field Seconds = new("Seconds", "5"),
        Interval = new("Interval", "1"),
        Value = new("Value", "20"),
        Delay = new("Delay"),
        Target = new("For", options: () => [All, Ours, Theirs]),
        Stat = Field.Of<StatType>("Stat"),
        Modify = Field.Of<StatModifyType>("Counts as");

    private static readonly (string Name, Func<CharacterModel, StatusEffectModel> Make)[] States =
    [
        ("Stun", unit => new StunEffectModel(unit, unit, Time)),
        ("Root", unit => new RootEffectModel(unit, unit, Time)),
        ("Freeze", unit => new FreezeEffectModel(unit, unit, Time)),
        ("Silence", unit => new SilentEffectModel(unit, unit, Time)),
        ("Blind", unit => new BlindEffectModel(unit, unit, Time)),
        ("Enchant", unit => new EnchantEffectModel(unit, unit, Time)),
        ("Slow", unit => new SlowEffectModel(unit, unit, Amount, Time, StatModifyType.TotalMultiply)),
        ("Bleed", unit => new BleedEffectModel(unit, unit, Time)),
        ("Burn", unit => new BurnModel(unit, unit, Time)),
        ("Poison", unit => new PoisonEffectModel(unit, unit, Time)),
        ("Heal", unit => new HealEffectModel(unit, unit, Amount)),
        ("Regen", unit => new RegenEffectModel(unit, unit, Amount, Time, Interval.Fraction)),
        ("Block Heal", unit => new BlockHealEffectModel(unit, unit, Time)),
        ("Shield", unit => new ShieldEffectModel(unit, unit, Amount, Time)),
        ("Immortal", unit => new ImmortalEffectModel(unit, unit, Time)),
        ("Stat Up", unit => new StatBuffEffectModel(unit, unit, Share, Stat.As<StatType>(), Time, Modify.As<StatModifyType>())),
        ("Stat Down", unit => new StatDebuffEffectModel(
            unit,
            unit,
            Share,
            Stat.As<StatType>(),
            Time,
            Modify.As<StatModifyType>()
        )),
        ("Block Buffs", unit => new BlockBuffEffectModel(unit, unit, Time)),
        ("Block Debuffs", unit => new BlockDebuffEffectModel(unit, unit, Time)),
        ("Block Hits", unit => new DmgBlockHitCountEffectModel(unit, unit, DamageType.ANY, (int)Amount, -1)),
        ("Takes More", unit => new DmgTakenAddEffectModel(unit, unit, DamageType.ANY, Amount, Time)),
        ("Takes Less", unit => new DmgTakenSubEffectModel(unit, unit, DamageType.ANY, Amount, Time)),
        ("Deals More", unit => new DmgDealAddEffectModel(unit, unit, DamageType.ANY, Amount, Time)),
        ("Deals Less", unit => new DmgDealSubEffectModel(unit, unit, DamageType.ANY, Amount, Time)),
        ("Sooner Skills", unit => new CooldownReduceEffectModel(unit, unit, Amount)),
        ("Later Skills", unit => new CooldownExtendEffectModel(unit, unit, Amount)),
    ];

    public static ToolGroup[] Groups { get; } =
    [
        new(
            ToolPage.Battle,
            "States",
            [Seconds, Value, Interval, Delay, Target, Stat, Modify],
            [.. States.Select(state => new Tool(state.Name, () => Put(state.Make)) { IsSilent = true })]
        ),
    ];

    private static float Time => Seconds.Fraction;
    private static float Amount => Value.Fraction;

    /// <summary>Shares are typed as percents.</summary>
    private static float Share =>
        Modify.As<StatModifyType>() is StatModifyType.BaseMultiply or StatModifyType.TotalMultiply ? Amount / 100 : Amount;

    /// <summary>
    /// Each gets a state of its own: resistance shortens it for one and
    /// not for the next. Whoever comes during the delay is left out.
    /// </summary>
    private static async Task Put(Func<CharacterModel, StatusEffectModel> make)
    {
        if (Time < 0)
            throw new ToolRefusal("How long?");
        var units = SandboxTools
            .Standing.Where(unit => Target.Text == All || unit.TeamType == TeamType.Ally == (Target.Text == Ours))
            .ToList();
        if (Delay.Fraction > 0)
            await Wait.Seconds(Delay.Fraction);
        foreach (var unit in units.Where(unit => !unit.IsDead))
            unit.Interactable?.GetAffectStatus(make(unit));
    }
}
