/*
 * Numbers the kinds of status effect and sorts them for blocks and cleanses with fixed patterns.
 * Each question is answered from the type alone, without a unit or a running effect. The numbers
 * also serve EffectKind as array indexes, so they must stay distinct and not negative.
 */
namespace Emberhold.Units.Effects;

/// <summary>The kinds of status effect.</summary>
public enum StatusEffectType
{
    None = 0,
    Stun = 1,
    KnockBack = 2,
    Bleed = 3,
    Heal = 4,
    Regen = 5,
    Immortal = 6,
    Taunt = 7,
    Terror = 8,
    Pull = 9,
    Root = 10,
    Chill = 11,
    Freeze = 12,
    StatBuff = 13,
    Poison = 14,
    Burn = 15,
    StatDebuff = 16,
    Shield = 17,
    Silent = 18,
    BlockHeal = 19,
    ReduceHeal = 20,
    Mark = 21,
    Slow = 22,
    BlockDebuff = 23,
    BlockBuff = 24,
    DmgBlockAll = 25,
    DmgBlockHitCount = 26,
    DmgTakenAdd = 27,
    DmgTakenSub = 28,
    DmgDealAdd = 29,
    DmgDealSub = 30,
    DmgDealSubOnTarget = 31,
    DmgTakenShare = 32,
    EmptyBuff = 33,
    EmptyDebuff = 34,
    Counter = 35,
    CooldownReduce = 36,
    CooldownExtend = 37,
    DmgReflect = 38,
    BlockApplyEffect = 39,
    Enchant = 40,
    Blind = 41,
    /// <summary>
    /// EffectKind takes the size of its table from this member, so it has to keep the highest
    /// number when a kind is added.
    /// </summary>
    Empty = 42,
}

/// <summary>
/// The values aren't flags: a kind has exactly one state, and None means neither buff nor debuff.
/// </summary>
public enum EffectStateType { None = 0, IsBuff = 1, IsDebuff = 2 }

/// <summary>What a kind of effect counts as, for blocks and cleanses.</summary>
public static class EffectHelper
{
    /// <summary>
    /// Only buffs and neutral kinds are named; the rest fall through to IsDebuff. Stun does so, and
    /// so would a new kind until it is listed here.
    /// </summary>
    public static EffectStateType GetStateType(StatusEffectType type) => type switch
    {
        StatusEffectType.Regen or StatusEffectType.Immortal or StatusEffectType.StatBuff or StatusEffectType.Shield or StatusEffectType.BlockDebuff
            or StatusEffectType.DmgBlockHitCount or StatusEffectType.DmgTakenSub or StatusEffectType.DmgDealAdd or StatusEffectType.DmgTakenShare
            or StatusEffectType.EmptyBuff or StatusEffectType.Counter or StatusEffectType.BlockApplyEffect => EffectStateType.IsBuff,
        StatusEffectType.None or StatusEffectType.Heal or StatusEffectType.ReduceHeal or StatusEffectType.BlockBuff or StatusEffectType.DmgBlockAll
            or StatusEffectType.CooldownReduce or StatusEffectType.DmgReflect or StatusEffectType.Empty => EffectStateType.None,
        _ => EffectStateType.IsDebuff,
    };

    /// <summary>
    /// Silent, Enchant, Blind, Slow and Chill are debuffs too, but don't count as hard crowd
    /// control.
    /// </summary>
    public static bool IsHardCc(StatusEffectType type) => type is StatusEffectType.Stun or StatusEffectType.KnockBack or StatusEffectType.Taunt
        or StatusEffectType.Terror or StatusEffectType.Pull or StatusEffectType.Root or StatusEffectType.Freeze;

    public static bool IsEffectDOT(StatusEffectType type) => type is StatusEffectType.Bleed or StatusEffectType.Poison or StatusEffectType.Burn;
}
