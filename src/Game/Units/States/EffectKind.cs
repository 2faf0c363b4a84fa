/*
 * Keeps a table with a row for each registered type of status effect, which says whether it is a
 * buff, a debuff or neither, and what rules and callbacks go with it. The static constructor fills
 * the table once through Buff, Neither and Debuff, and Of looks a row up. EffectRules reads the
 * rows to refuse, shorten or replace effects, and EffectHelper gives out two of their values. A
 * type without a row gets Unknown, so a lookup needs no null check.
 */
namespace Emberhold.Units.States;

public enum EffectStateType
{
    /// <summary>
    /// Passes both the block of buffs and the block of debuffs, since each of them asks for its own
    /// state.
    /// </summary>
    None = 0,
    IsBuff = 1,
    IsDebuff = 2,
}

/// <summary>What holds for all effects of a kind: how they count, how they look, and what they hold on the unit while they last.</summary>
internal sealed record EffectKind(EffectStateType State, string Vfx = "")
{
    private static readonly EffectKind Unknown = new(EffectStateType.None);
    /// <summary>
    /// Indexed by the number of the type. Empty has to stay the highest type registered, or the
    /// constructor writes past the end and the class can't be used.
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
    /// Begin and End belong together: what the first sets on the unit, the second has to undo.
    /// </summary>
    public Action<CharacterModel>? Begin { get; init; }
    public Action<CharacterModel>? End { get; init; }

    /// <summary>
    /// The cast turns a negative number into a very large one, so a single comparison guards both
    /// ends: -1 becomes 4294967295 and gives Unknown.
    /// </summary>
    public static EffectKind Of(StatusEffectType type) => (uint)type < (uint)Kinds.Length ? Kinds[(int)type] : Unknown;

    static EffectKind()
    {
        // Has to come before the registrations, which it would otherwise overwrite. Without it,
        // types that aren't registered would be null.
        Array.Fill(Kinds, Unknown);

        // --- crowd control ---
        Debuff(
            StatusEffectType.Stun,
            "stun",
            unit => unit.StartGettingStun(),
            unit => unit.StopGettingStun(),
            isHardCc: true,
            isShort: true,
            priority: 2
        );
        // With 3 against the stun's 2, a running knock-back refuses a stun, while a running stun
        // lets a knock-back in. Root and freeze stay at 0 and are never refused by priority.
        Debuff(
            StatusEffectType.KnockBack,
            "",
            unit => unit.StartGettingKnockBack(),
            unit => unit.StopGettingKnockBack(),
            isHardCc: true,
            priority: 3
        );
        Debuff(
            StatusEffectType.Root,
            "root",
            unit => unit.StartGettingRoot(),
            unit => unit.StopGettingRoot(),
            isHardCc: true,
            isShort: true
        );
        Debuff(
            StatusEffectType.Freeze,
            "freeze",
            unit => unit.StartGettingFreeze(),
            unit => unit.StopGettingFreeze(),
            isHardCc: true,
            isShort: true
        );
        // Not hard crowd control, so EffectRules doesn't shorten it by resistance or check
        // IsInBlockCc for it; a block of debuffs still keeps it off.
        Debuff(
            StatusEffectType.Silent,
            "silence",
            unit => unit.StartGettingSilent(),
            unit => unit.StopGettingSilent(),
            isShort: true
        );
        Debuff(StatusEffectType.Enchant, "charm", unit => unit.StartGettingEnchant(), unit => unit.StopGettingEnchant());
        Debuff(StatusEffectType.Blind, "blind", isShort: true);

        // --- damage and healing over time ---
        Debuff(StatusEffectType.Bleed, "bleed", isShort: true);
        Debuff(StatusEffectType.Burn, "burn", isShort: true);
        Debuff(StatusEffectType.Poison, "poison", isShort: true);
        // A block of buffs lets this through, and EffectRules asks CanHeal instead. Since it
        // doesn't stack, a new heal stops the last one, but nothing is lost: HealEffect gives the
        // whole amount in Begin.
        Neither(StatusEffectType.Heal, "heal");
        Buff(StatusEffectType.Regen, "regrow");
        // As it isn't a debuff, neither a block of debuffs nor being out of reach keeps it off.
        Neither(StatusEffectType.ReduceHeal);
        Debuff(StatusEffectType.BlockHeal, "", unit => unit.StartGettingBlockHeal(), unit => unit.StopGettingBlockHeal());

        // --- protection: a friend's help takes nothing from what one has already ---
        Buff(StatusEffectType.Shield, "shield", isStackable: true);
        Buff(
            StatusEffectType.Immortal,
            "shield",
            unit => unit.IsImmortal = true,
            unit => unit.IsImmortal = false,
            isStackable: true
        );
        Neither(
            StatusEffectType.DmgBlockAll,
            "",
            unit => unit.IsBlockDamage = true,
            unit => unit.IsBlockDamage = false,
            isStackable: true
        );
        Buff(StatusEffectType.DmgBlockHitCount, isStackable: true);
        Buff(StatusEffectType.BlockApplyEffect, "shield-up", isStackable: true);
        Buff(
            StatusEffectType.BlockDebuff,
            "cleanse",
            unit => unit.StartGettingBlockDebuff(),
            unit => unit.StopGettingBlockDebuff(),
            isStackable: true
        );
        // Counting as neither, it can be put on again while buffs are blocked, and a block of
        // debuffs doesn't stop it.
        Neither(StatusEffectType.BlockBuff, "debuff-resistance", unit => unit.StartBlockBuff(), unit => unit.StopBlockBuff());

        // --- stats and damage ---
        Buff(StatusEffectType.StatBuff, isStackable: true);
        Debuff(StatusEffectType.StatDebuff, "", isStackable: true);
        // Unlike StatDebuff it doesn't stack: a new slow ends the one before, even if that was
        // stronger.
        Debuff(StatusEffectType.Slow, "slow", isShort: true);
        Debuff(StatusEffectType.DmgTakenAdd, "", isStackable: true);
        Buff(StatusEffectType.DmgTakenSub, "buff-armour", isStackable: true);
        Buff(StatusEffectType.DmgDealAdd, isStackable: true);
        Debuff(StatusEffectType.DmgDealSub, "", isStackable: true);
        Debuff(StatusEffectType.DmgDealSubOnTarget, "", isStackable: true);
        Buff(StatusEffectType.DmgTakenShare, isStackable: true);
        Neither(StatusEffectType.DmgReflect);
        Buff(StatusEffectType.Counter);

        // --- cooldowns and marks ---
        Neither(StatusEffectType.CooldownReduce, "buff-cooldown");
        Debuff(StatusEffectType.CooldownExtend, "debuff-cooldown");
        // All marks share this type, so without stacking the mark of one skill would end that of
        // another.
        Debuff(StatusEffectType.Mark, "", isStackable: true);
        Buff(StatusEffectType.EmptyBuff, isStackable: true);
        Debuff(StatusEffectType.EmptyDebuff, "", isStackable: true);
        Neither(StatusEffectType.Empty, isStackable: true);
    }

    private static void Buff(
        StatusEffectType type,
        string vfx = "",
        Action<CharacterModel>? begin = null,
        Action<CharacterModel>? end = null,
        bool isStackable = false
    ) =>
        Kinds[(int)type] = new(EffectStateType.IsBuff, vfx)
        {
            Begin = begin,
            End = end,
            IsStackable = isStackable,
        };

    private static void Neither(
        StatusEffectType type,
        string vfx = "",
        Action<CharacterModel>? begin = null,
        Action<CharacterModel>? end = null,
        bool isStackable = false
    ) =>
        Kinds[(int)type] = new(EffectStateType.None, vfx)
        {
            Begin = begin,
            End = end,
            IsStackable = isStackable,
        };

    /// <summary>
    /// Hard crowd control, the short time on bosses and priority can be set only here, so buffs and
    /// neutral kinds never have them.
    /// </summary>
    private static void Debuff(
        StatusEffectType type,
        string vfx,
        Action<CharacterModel>? begin = null,
        Action<CharacterModel>? end = null,
        bool isStackable = false,
        bool isHardCc = false,
        bool isShort = false,
        int priority = 0
    ) =>
        Kinds[(int)type] = new(EffectStateType.IsDebuff, vfx)
        {
            Begin = begin,
            End = end,
            IsStackable = isStackable,
            IsHardCc = isHardCc,
            IsShortOnBosses = isShort,
            Priority = priority,
        };
}

/// <summary>What a kind of effect counts as, for blocks and cleanses.</summary>
public static class EffectHelper
{
    /// <summary>
    /// A type outside the table counts as neither buff nor debuff.
    /// </summary>
    public static EffectStateType GetStateType(StatusEffectType type) => EffectKind.Of(type).State;

    public static bool IsHardCc(StatusEffectType type) => EffectKind.Of(type).IsHardCc;
}
