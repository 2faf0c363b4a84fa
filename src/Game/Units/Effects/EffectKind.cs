/*
 * Keeps one shared, unchanging record per kind of status effect, in an array indexed by the number
 * of its StatusEffectType. The static constructor fills the array once through Buff, Neither and
 * Debuff, and Of reads it from then on. EffectHelper answers two of its questions from the same
 * table. The records hold no state of any unit: Begin and End get the unit as an argument.
 */
namespace Emberhold.Units.Effects;

public enum EffectStateType { None = 0, IsBuff = 1, IsDebuff = 2 }

/// <summary>What holds for all effects of a kind: how they count, how they look, and what they hold on the unit while they last.</summary>
internal sealed record EffectKind(EffectStateType State, string Vfx = "")
{
    /// <summary>
    /// Stands for a kind without a row: neither buff nor debuff, not stackable, and nothing to
    /// begin or end.
    /// </summary>
    private static readonly EffectKind Unknown = new(EffectStateType.None);
    /// <summary>
    /// Empty has the highest number, 42, which gives 43 slots, 0 to 42. A row for a kind numbered
    /// above it would throw in the static constructor, and then no kind could be looked up.
    /// </summary>
    private static readonly EffectKind[] Kinds = new EffectKind[(int)StatusEffectType.Empty + 1];

    /// <summary>Several may run on one unit.</summary>
    public bool IsStackable { get; init; }

    /// <summary>Resistance shortens it, and blocks of crowd control keep it off.</summary>
    public bool IsHardCc { get; init; }

    /// <summary>Bosses shake it off in half the time.</summary>
    public bool IsShortOnBosses { get; init; }

    /// <summary>A throw isn't interrupted by a stun.</summary>
    public int Priority { get; init; }

    /// <summary>
    /// Null for a kind that holds nothing on the unit. Whatever Begin switches on, End must switch
    /// off, so a row gives both or neither.
    /// </summary>
    public Action<CharacterModel>? Begin { get; init; }
    public Action<CharacterModel>? End { get; init; }

    /// <summary>
    /// The cast covers both ends with one comparison: -1 becomes 4294967295, which is not below 43,
    /// so it gives Unknown just as 43 does.
    /// </summary>
    public static EffectKind Of(StatusEffectType type) => (uint)type < (uint)Kinds.Length ? Kinds[(int)type] : Unknown;

    static EffectKind()
    {
        // Must come before the rows, or it would wipe them. It leaves None, which has no row, with
        // Unknown instead of null.
        Array.Fill(Kinds, Unknown);

        // --- crowd control ---
        Debuff(StatusEffectType.Stun, "stun_status", unit => unit.StartGettingStun(), unit => unit.StopGettingStun(), isHardCc: true, isShort: true, priority: 2);
        // Priority 3 stands above the 2 of Stun. It isn't marked short on bosses, unlike the other
        // hard crowd control that has a Begin and an End.
        Debuff(StatusEffectType.KnockBack, "", unit => unit.StartGettingKnockBack(), unit => unit.StopGettingKnockBack(), isHardCc: true, priority: 3);
        Debuff(StatusEffectType.Root, "root_status", unit => unit.StartGettingRoot(), unit => unit.StopGettingRoot(), isHardCc: true, isShort: true);
        Debuff(StatusEffectType.Freeze, "freeze_status", unit => unit.StartGettingFreeze(), unit => unit.StopGettingFreeze(), isHardCc: true, isShort: true);
        // Short on bosses, yet not hard crowd control, so IsHardCc says false for it.
        Debuff(StatusEffectType.Silent, "silence_status", unit => unit.StartGettingSilent(), unit => unit.StopGettingSilent(), isShort: true);
        Debuff(StatusEffectType.Enchant, "enchant_status", unit => unit.StartGettingEnchant(), unit => unit.StopGettingEnchant());
        Debuff(StatusEffectType.Blind, "blind_status", isShort: true);

        // Nothing sends these four, but blocks and cleanses know them.
        Debuff(StatusEffectType.Taunt, "", isHardCc: true);
        Debuff(StatusEffectType.Terror, "", isHardCc: true);
        Debuff(StatusEffectType.Pull, "", isHardCc: true);
        Debuff(StatusEffectType.Chill, "");

        // --- damage and healing over time ---
        Debuff(StatusEffectType.Bleed, "bleed_status", isShort: true);
        // Bleed, Burn and Poison are also listed by hand in EffectHelper.IsEffectDOT; another kind
        // of this sort needs a place in both.
        Debuff(StatusEffectType.Burn, "burn_status", isShort: true);
        Debuff(StatusEffectType.Poison, "poison_status", isShort: true);
        Neither(StatusEffectType.Heal, "heal_status");
        Buff(StatusEffectType.Regen, "regen_status");
        Neither(StatusEffectType.ReduceHeal);
        Debuff(StatusEffectType.BlockHeal, "", unit => unit.StartGettingBlockHeal(), unit => unit.StopGettingBlockHeal());

        // --- protection ---
        Buff(StatusEffectType.Shield, "shield_normal", isStackable: true);
        // The flag is a plain bool, not a count. That works because the kind isn't stackable: with
        // two at once, the first to end would clear the flag for the other.
        Buff(StatusEffectType.Immortal, "immortal_status", unit => unit.IsImmortal = true, unit => unit.IsImmortal = false);
        // The same plain flag as for Immortal, so this one mustn't become stackable either. It
        // counts as neither buff nor debuff.
        Neither(StatusEffectType.DmgBlockAll, "", unit => unit.IsBlockDamage = true, unit => unit.IsBlockDamage = false);
        Buff(StatusEffectType.DmgBlockHitCount, isStackable: true);
        Buff(StatusEffectType.BlockApplyEffect, "block_effect_status");
        Buff(StatusEffectType.BlockDebuff, "immune_cc_status", unit => unit.StartGettingBlockDebuff(), unit => unit.StopGettingBlockDebuff());
        // Names the same picture as Immortal. StatusVisuals counts users by name, so one picture
        // can serve both and stays until the last user hides it.
        Neither(StatusEffectType.BlockBuff, "immortal_status", unit => unit.StartBlockBuff(), unit => unit.StopBlockBuff());

        // --- stats and damage ---
        Buff(StatusEffectType.StatBuff, isStackable: true);
        Debuff(StatusEffectType.StatDebuff, "", isStackable: true);
        Debuff(StatusEffectType.Slow, "slow_status", isShort: true);
        Debuff(StatusEffectType.DmgTakenAdd, "", isStackable: true);
        Buff(StatusEffectType.DmgTakenSub, "fx_reduce_damage", isStackable: true);
        Buff(StatusEffectType.DmgDealAdd, isStackable: true);
        Debuff(StatusEffectType.DmgDealSub, "", isStackable: true);
        Debuff(StatusEffectType.DmgDealSubOnTarget, "", isStackable: true);
        Buff(StatusEffectType.DmgTakenShare);
        Neither(StatusEffectType.DmgReflect);
        Buff(StatusEffectType.Counter);

        // --- cooldowns and marks ---
        Neither(StatusEffectType.CooldownReduce, "cooldown_status");
        // Lengthening counts as a debuff, while CooldownReduce is no buff: whatever picks effects
        // by state finds only this one of the pair.
        Debuff(StatusEffectType.CooldownExtend, "extend_cooldown_status");
        Debuff(StatusEffectType.Mark, "", isStackable: true);
        Buff(StatusEffectType.EmptyBuff, isStackable: true);
        Debuff(StatusEffectType.EmptyDebuff, "", isStackable: true);
        Neither(StatusEffectType.Empty, isStackable: true);
    }

    /// <summary>
    /// Writes the slot of its kind, so a second row for the same kind would replace the first. It
    /// leaves IsHardCc and IsShortOnBosses false and Priority 0.
    /// </summary>
    private static void Buff(StatusEffectType type, string vfx = "", Action<CharacterModel>? begin = null, Action<CharacterModel>? end = null, bool isStackable = false) =>
        Kinds[(int)type] = new(EffectStateType.IsBuff, vfx) { Begin = begin, End = end, IsStackable = isStackable };

    private static void Neither(StatusEffectType type, string vfx = "", Action<CharacterModel>? begin = null, Action<CharacterModel>? end = null, bool isStackable = false) =>
        Kinds[(int)type] = new(EffectStateType.None, vfx) { Begin = begin, End = end, IsStackable = isStackable };

    /// <summary>
    /// Only this helper can set hard crowd control, the shorter time on bosses and a priority, so a
    /// buff can't get them by a row alone.
    /// </summary>
    private static void Debuff(StatusEffectType type, string vfx, Action<CharacterModel>? begin = null, Action<CharacterModel>? end = null,
        bool isStackable = false, bool isHardCc = false, bool isShort = false, int priority = 0) =>
        Kinds[(int)type] = new(EffectStateType.IsDebuff, vfx)
        {
            Begin = begin, End = end, IsStackable = isStackable, IsHardCc = isHardCc, IsShortOnBosses = isShort, Priority = priority,
        };
}

/// <summary>What a kind of effect counts as, for blocks and cleanses.</summary>
public static class EffectHelper
{
    /// <summary>
    /// A number outside the table gives None here and false from IsHardCc, without an exception.
    /// </summary>
    public static EffectStateType GetStateType(StatusEffectType type) => EffectKind.Of(type).State;
    public static bool IsHardCc(StatusEffectType type) => EffectKind.Of(type).IsHardCc;
    public static bool IsEffectDOT(StatusEffectType type) => type is StatusEffectType.Bleed or StatusEffectType.Poison or StatusEffectType.Burn;
}
