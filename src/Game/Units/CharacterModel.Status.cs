/*
 * Keeps what holds or shields a unit as bits in CharacterStatus, next to two lists of the effects
 * on it. The yes-or-no questions about locks and blocks read the bits alone, while cleansing
 * searches the lists. Crowd control sets its bit, stops the unit and then raises an event; ending
 * it clears the bit and raises another. The self blocks also count their holders, because a bit
 * can't tell one holder from two. Stopping an effect leaves it listed until a tick or
 * CleanAllStatus removes it, so searches must allow for finished ones.
 */
using Emberhold.Units.States;

namespace Emberhold.Units;

/// <summary>What holds a unit or what it refuses. Plain bits: whoever clears one ends it for everybody.</summary>
[Flags]
public enum CharacterStatus
{
    None = 0,
    Stunned = 1,
    KnockedBack = 2,
    Freezed = 32,
    Silent = 64,
    Root = 128,
    BlockHeal = 256,
    BlockDebuff = 512,
    SelfBlockDebuff = 1024,
    SelfBlockCc = 2048,
    BlockCc = 4096,
    BlockBuff = 8192,
    Enchant = 16384,

    /// <summary>
    /// Silent is left out, so a silenced unit still walks; CanStep and CanAutoMove depend on this
    /// mask.
    /// </summary>
    MovementLocked = Stunned | KnockedBack | Freezed | Root | Enchant,
    SkillLocked = Stunned | KnockedBack | Freezed | Silent | Enchant,
    /// <summary>
    /// Narrower than the other locks: a rooted, silenced or enchanted unit passes this part of
    /// CheckCanAttack. Root alone is 128, and 128 &amp; 35 is 0.
    /// </summary>
    AttackLocked = Stunned | KnockedBack | Freezed,
    HardCC = Stunned | KnockedBack | Freezed | Root | Enchant,
    HardCCPriority2 = Stunned | Freezed | Root,
    HardCCPriority3 = KnockedBack,
}

public abstract partial class CharacterModel
{
    /// <summary>
    /// How many holders each self block has. The bit stays on while its count is above zero, so
    /// change both through the Set and Stop methods below.
    /// </summary>
    private int selfBlocksCc,
        selfBlocksDebuff;

    public CharacterStatus CharacterStatus { get; private set; }

    /// <summary>Effects that run on the unit. Its hit receiver ticks them and takes the finished ones off.</summary>
    public List<IStatusEffect> StatusEffects { get; } = [];

    /// <summary>Effects that belong to the unit's set-up. Nothing ticks them; they stay until stopped.</summary>
    public List<IStatusEffect> InnateEffects { get; } = [];

    /// <summary>
    /// True for either source of the block, the plain bit or the counted one, so ending one doesn't
    /// lift the other.
    /// </summary>
    public bool IsInBlockDebuff => Has(CharacterStatus.BlockDebuff | CharacterStatus.SelfBlockDebuff);
    public bool IsInBlockBuff => Has(CharacterStatus.BlockBuff);
    public bool IsInBlockCc => Has(CharacterStatus.BlockCc | CharacterStatus.SelfBlockCc);
    public bool IsInBlockHeal => Has(CharacterStatus.BlockHeal);
    public bool IsInHardCcStatus => Has(CharacterStatus.HardCC);
    public bool IsInHardCcPriority2Status => Has(CharacterStatus.HardCCPriority2);
    public bool IsInHardCcPriority3Status => Has(CharacterStatus.HardCCPriority3);
    public bool IsInMovementLockedStatus => Has(CharacterStatus.MovementLocked);
    public bool IsInSkillLockedStatus => Has(CharacterStatus.SkillLocked);
    public bool IsInAttackLockedStatus => Has(CharacterStatus.AttackLocked);
    public bool IsInEnchant => Has(CharacterStatus.Enchant);
    public bool IsSilenced => Has(CharacterStatus.Silent);

    /// <summary>
    /// One shared bit is enough, not the whole mask: Root alone makes Has(HardCC) true.
    /// </summary>
    private bool Has(CharacterStatus any) => (CharacterStatus & any) != 0;

    /// <summary>
    /// Touches only the given bits: clearing Stunned from Stunned | Root (129) leaves Root (128).
    /// Setting a bit twice changes nothing, so a single clear ends it.
    /// </summary>
    protected void Set(CharacterStatus status, bool on = true) =>
        CharacterStatus = on ? CharacterStatus | status : CharacterStatus & ~status;

    // --- crowd control: it stands still, then others hear of it ---

    public void StartGettingStun() => StartControl(CharacterStatus.Stunned, StatusEffectType.Stun);

    public void StopGettingStun() => StopControl(CharacterStatus.Stunned, StatusEffectType.Stun);

    public void StartGettingRoot() => StartControl(CharacterStatus.Root, StatusEffectType.Root);

    public void StopGettingRoot() => StopControl(CharacterStatus.Root, StatusEffectType.Root);

    public void StartGettingFreeze() => StartControl(CharacterStatus.Freezed, StatusEffectType.Freeze);

    public void StopGettingFreeze() => StopControl(CharacterStatus.Freezed, StatusEffectType.Freeze);

    public void StartGettingKnockBack() => StartControl(CharacterStatus.KnockedBack, StatusEffectType.KnockBack);

    public void StopGettingKnockBack() => StopControl(CharacterStatus.KnockedBack, StatusEffectType.KnockBack);

    public void StartGettingEnchant()
    {
        // The bit and the change of side come before the halt, so whoever hears of the stop
        // already finds the unit enchanted.
        Set(CharacterStatus.Enchant);
        OnTargetToAlly?.Invoke(true);
        SetMoveDirection(Vector2.Zero);
        HardCCImpactedEvent?.Invoke(StatusEffectType.Enchant);
    }

    public void StopGettingEnchant()
    {
        Set(CharacterStatus.Enchant, false);
        OnTargetToAlly?.Invoke(false);
        HardCCStoppedEvent?.Invoke(StatusEffectType.Enchant);
    }

    /// <summary>
    /// The bit is set first, so listeners to the halt and to the event already see the unit locked.
    /// A zero direction ends steering and clears a path's heading, but leaves IsPathNavMoving as it
    /// is.
    /// </summary>
    private void StartControl(CharacterStatus status, StatusEffectType type)
    {
        Set(status);
        SetMoveDirection(Vector2.Zero);
        HardCCImpactedEvent?.Invoke(type);
    }

    /// <summary>
    /// The bit goes before the event, so listeners may let the unit act again. Its direction stays
    /// zero until somebody steers it anew.
    /// </summary>
    private void StopControl(CharacterStatus status, StatusEffectType type)
    {
        Set(status, false);
        HardCCStoppedEvent?.Invoke(type);
    }

    // --- silence and blocks ---

    public void StartGettingSilent() => Set(CharacterStatus.Silent);

    public void StopGettingSilent() => Set(CharacterStatus.Silent, false);

    public void StartGettingBlockHeal() => Set(CharacterStatus.BlockHeal);

    public void StopGettingBlockHeal() => Set(CharacterStatus.BlockHeal, false);

    public void StartGettingBlockDebuff() => Set(CharacterStatus.BlockDebuff);

    public void StopGettingBlockDebuff() => Set(CharacterStatus.BlockDebuff, false);

    // A trait and a skill may hold these at once, so they last until the last one lets go.
    public void SetSelfBlockDebuff() => Set(CharacterStatus.SelfBlockDebuff, ++selfBlocksDebuff > 0);

    /// <summary>
    /// The count stops at zero. With two holders the first stop leaves 1 and the bit stays; the
    /// second leaves 0 and clears it. Were a surplus stop to reach -1, the next holder would only
    /// bring it to 0 and get no block.
    /// </summary>
    public void StopSelfBlockDebuff() =>
        Set(CharacterStatus.SelfBlockDebuff, (selfBlocksDebuff = Math.Max(selfBlocksDebuff - 1, 0)) > 0);

    public void SetSelfBlockCc() => Set(CharacterStatus.SelfBlockCc, ++selfBlocksCc > 0);

    public void StopSelfBlockCc() => Set(CharacterStatus.SelfBlockCc, (selfBlocksCc = Math.Max(selfBlocksCc - 1, 0)) > 0);

    public virtual void StartBlockBuff()
    {
        // The block stands before listeners run and before the present buffs end, so it already
        // shows if either of them tries to add a buff.
        Set(CharacterStatus.BlockBuff);
        EventStartBlockBuff(this);
        ClearAllBuffEffect();
    }

    public void StopBlockBuff()
    {
        Set(CharacterStatus.BlockBuff, false);
        EventEndBlockBuff(this);
    }

    /// <summary>
    /// Only passes the news on; no bit or list changes here.
    /// </summary>
    public void StartGettingEffect(StatusEffectType type) => EffectImpactedEvent?.Invoke(type);

    public void StopGettingEffect(StatusEffectType type) => EffectStoppedEvent?.Invoke(type);

    // --- looking for effects and ending them ---

    public bool IsInDebuff => StatusEffects.Exists(IsCleansable) || InnateEffects.Exists(IsCleansable);

    /// <summary>Among those that play, not among those of the set-up.</summary>
    public bool HasEffect(StatusEffectType type) => HasEffect(StatusEffects, type);

    /// <summary>Also by birth.</summary>
    public bool IsUnder(StatusEffectType type) => HasEffect(StatusEffects, type) || HasEffect(InnateEffects, type);

    /// <summary>
    /// A finished effect may still be listed until the next tick, and must not count as present.
    /// </summary>
    private static bool HasEffect(List<IStatusEffect> effects, StatusEffectType type) =>
        effects.Exists(effect => !effect.HasFinished && effect.StatusEffectType == type);

    /// <summary>Frees the unit from all crowd control; what it refuses stays as it is.</summary>
    public void ClearAllDebuffStatus()
    {
        if (IsInMovementLockedStatus)
            StopGettingStun();
        if (Has(CharacterStatus.KnockedBack))
            StopGettingKnockBack();
        if (Has(CharacterStatus.Freezed))
            StopGettingFreeze();
        if (Has(CharacterStatus.Silent))
            StopGettingSilent();
        if (Has(CharacterStatus.Root))
            StopGettingRoot();
        if (Has(CharacterStatus.Enchant))
            StopGettingEnchant();
    }

    /// <summary>Cleanses the unit and answers how many effects that ended.</summary>
    public int ClearAllDebuffEffect()
    {
        // Effects end first, then the bits that are still set. The answer counts stopped effects
        // only, not bits.
        int stopped = StopAll(StatusEffects, IsCleansable) + StopAll(InnateEffects, IsCleansable);
        ClearAllDebuffStatus();
        return stopped;
    }

    /// <summary>
    /// Buffs of the set-up stay, as InnateEffects isn't searched.
    /// </summary>
    public void ClearAllBuffEffect() => StopAll(StatusEffects, IsClearableBuff);

    /// <summary>Those of the set-up go first.</summary>
    public void ClearRandomDebuffEffect(int numberEffectStop) =>
        StopRandom(
            numberEffectStop,
            InnateEffects.FindAll(effect => IsCleansable(effect)),
            StatusEffects.FindAll(effect => IsCleansable(effect))
        );

    public void ClearRandomBuffEffect(int numberEffectStop) =>
        StopRandom(numberEffectStop, [], StatusEffects.FindAll(effect => !effect.HasFinished && IsClearableBuff(effect)));

    /// <summary>
    /// Both lists are copies made by FindAll, so removing a pick keeps it from being drawn twice
    /// and leaves the unit's own lists alone. With number 3, one in first and four in then, it
    /// stops that one and two random others; it ends early when both run out.
    /// </summary>
    private static void StopRandom(int number, List<IStatusEffect> first, List<IStatusEffect> then)
    {
        for (; number > 0 && first.Count + then.Count > 0; number--)
        {
            var from = first.Count > 0 ? first : then;
            int at = RandomUtils.Range(0, from.Count);
            from[at].Stop();
            from.RemoveAt(at);
        }
    }

    /// <summary>The unit leaves the battle.</summary>
    public void CleanAllStatus()
    {
        foreach (var list in new[] { StatusEffects, InnateEffects })
        {
            // Everything still running is stopped, even what ignores blocks, and only then
            // dropped: clearing first would lose effects without their Stop.
            StopAll(list, _ => true);
            list.Clear();
        }
    }

    /// <summary>Ends effects from the latest to the first. They stay listed until the next tick, so ending one may touch the others.</summary>
    protected static int StopAll(List<IStatusEffect> effects, Predicate<IStatusEffect> which)
    {
        int stopped = 0;
        for (int i = effects.Count - 1; i >= 0; i--)
        {
            // Stop may shorten the list. If it falls from 5 to 2 while i is 4, then 3 and 2 are
            // skipped and the walk goes on at 1.
            if (i >= effects.Count || effects[i].HasFinished || !which(effects[i]))
                continue;
            effects[i].Stop();
            stopped++;
        }
        return stopped;
    }

    private static bool IsRunningDebuff(IStatusEffect effect) =>
        !effect.HasFinished && EffectHelper.GetStateType(effect.StatusEffectType) == EffectStateType.IsDebuff;

    /// <summary>
    /// Debuffs marked IgnoreBlock survive every cleanse and don't count for IsInDebuff.
    /// </summary>
    private static bool IsCleansable(IStatusEffect effect) => IsRunningDebuff(effect) && !effect.StatusEffectModel.IgnoreBlock;

    /// <summary>
    /// Doesn't ask whether the buff has finished; callers do that, StopAll by itself and
    /// ClearRandomBuffEffect in its filter.
    /// </summary>
    private static bool IsClearableBuff(IStatusEffect effect) =>
        !effect.StatusEffectModel.IgnoreBlock && EffectHelper.GetStateType(effect.StatusEffectType) == EffectStateType.IsBuff;
}
