using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units;

public abstract partial class CharacterModel
{
    /// <summary>Somebody is giving part of a blow back right now.</summary>
    private static bool isHittingBack;

    /// <summary>In the order in which they are used up.</summary>
    private readonly List<(float Amount, IStatusEffect Effect)> shields = [];
    private readonly float[] modifiedDamageTaken = new float[3],
        modifiedDamageDeal = new float[3];
    private float currentHp;

    public float CurrentHp
    {
        get => currentHp;
        protected set
        {
            currentHp = value;
            // Whoever has health again has a new life, which may end once more.
            if (value > 0)
                HasDied = false;
        }
    }

    /// <summary>Everybody has been told of its death. Whoever is only without health may still be saved.</summary>
    public bool HasDied { get; private set; }

    public float MaxHp { get; private set; }
    public float HpPercent => CurrentHp / MaxHp;

    /// <summary>What all shields together still hold.</summary>
    public float ShieldCache { get; private set; }

    // --- losing health ---

    /// <summary>
    /// Takes the final damage of a hit: shields first, then health. Tells
    /// nobody of a death; see <see cref="Die(in DamageInfo, float)"/>.
    /// </summary>
    public void DebuffHp(
        float value,
        CharacterModel? attacker,
        DamageType type,
        DamageSource source,
        bool isCritDamage,
        bool isLifeSteal
    )
    {
        if (Battle.IsInMapIdle && attacker?.TeamType != TeamType.Ally)
        {
            // At home nobody harms the player's team.
            HealthChangedEvent?.Invoke(new(0, type, source, isCritDamage));
            return;
        }
        float old = CurrentHp,
            taken = 0;
        if (type is DamageType.KO or DamageType.INSTANT_KILL)
        {
            CurrentHp = 0;
            HealthChangedEvent?.Invoke(new(-old, type, source, isCritDamage));
        }
        else
        {
            taken = HandleShield(value, type, source, isCritDamage);
            old = CurrentHp;
            if (taken > 0)
            {
                CurrentHp = Math.Max(old - taken, 0);
                HealthChangedEvent?.Invoke(new(-taken, type, source, isCritDamage));
            }
            float counted = Battle.Mode.IsScored ? Math.Min(old, taken) : taken;
            BattleTracking.Attack(attacker, counted);
            BattleTracking.Defense(this, counted);
        }
        if (
            attacker != null
            && (isLifeSteal || !attacker.IsDead && (source & (DamageSource.FromMeleeAttack | DamageSource.FromRangeAttack)) != 0)
        )
            attacker.StealLife(taken);
    }

    /// <summary>
    /// Tells of this unit's death, once for each life: a passive that kills inside another hit doesn't make it die twice.
    /// Answers whether this call was the one.
    /// </summary>
    public bool Die(in DamageInfo hit, float amount = 0)
    {
        if (!Die(hit.DamageSource))
            return false;
        EventGetKilled(hit.Landed(amount, this));
        hit.Attacker?.EventKillTarget(hit.Landed(amount, this));
        return true;
    }

    /// <summary>The end of a unit that nobody killed: its time ran out.</summary>
    public bool Die(DamageSource source)
    {
        if (HasDied)
            return false;
        HasDied = true;
        DeathEvent?.Invoke(source);
        return true;
    }

    private void StealLife(float damage)
    {
        float stolen = damage * GetTotalStatValue(StatType.LifeSteal);
        if (stolen <= 0)
            return;
        BuffHp(stolen, DamageType.NONE, DamageSource.FromOther);
        BattleTracking.Heal(this, stolen);
        StatusVfx.Show(this, "heal_status", 1);
    }

    // --- gaining and setting health ---

    /// <summary>Heals, more or less by the HealScale stat, up to the maximum.</summary>
    /// <param name="ignoreBlock">Also when the unit can't be healed now.</param>
    public void BuffHp(float value, DamageType type, DamageSource source, bool ignoreBlock = false)
    {
        if (source != DamageSource.FromRevive && !CanHeal && !(ignoreBlock && !IsDead))
            return;
        float missing = MaxHp - CurrentHp;
        // What would fill the unit up does so, however weak its healing is.
        float amount = value < missing ? Math.Min(value * (1 + GetTotalStatValue(StatType.HealScale)), missing) : missing;
        if (amount < 0)
            return;
        CurrentHp += amount;
        HealthChangedEvent?.Invoke(new(amount, type, source, false));
    }

    /// <summary>Puts saved health back, or keeps a unit at a floor. The event carries the value itself.</summary>
    public void SetCurrentHp(float value, DamageSource source)
    {
        CurrentHp = Math.Min(value, MaxHp);
        HealthChangedEvent?.Invoke(new(value, DamageType.DIRECT, source, false));
    }

    /// <summary>For tools: more maximum, and as much health. Below 0 it takes, and leaves everybody who stands at least 1.</summary>
    public void BuffMaxHp(float value, StatModifyType layer)
    {
        if (GetUnitStat(StatType.Health) is not { } stat)
            return;
        stat.BuffValue(value, layer);
        if (stat.TotalValue < 1)
            stat.BuffValue(-value, layer);
        StatChangedEvent?.Invoke(StatType.Health, stat.TotalValue);
        MaxHp = stat.TotalValue;
        CurrentHp = Math.Min(MaxHp, Math.Max(1, CurrentHp + value));
    }

    /// <summary>Takes the maximum from the Health stat again, and health with it.</summary>
    public void DebuffMaxHp()
    {
        MaxHp = GetTotalStatValue(StatType.Health);
        CurrentHp = Math.Min(CurrentHp, MaxHp);
    }

    // --- shields ---

    /// <summary>Adds the shield of an effect. Those that end by themselves are used up before those that stay.</summary>
    public void BuffShield(float value, IStatusEffect effect)
    {
        int at = shields.Count;
        if (!IsEndless(effect) && at > 0 && IsEndless(shields[^1].Effect))
            at = Math.Max(shields.FindLastIndex(shield => !IsEndless(shield.Effect)), 0);
        shields.Insert(at, (value, effect));
        ShieldsChanged();

        static bool IsEndless(IStatusEffect effect) => effect.StatusEffectModel.Duration <= 0;
    }

    public void BuffExistShield(float extendAmount, IStatusEffect effect)
    {
        int at = shields.FindIndex(shield => shield.Effect == effect && !effect.HasFinished);
        if (at < 0)
            return;
        shields[at] = (shields[at].Amount + extendAmount, effect);
        ShieldsChanged();
    }

    /// <summary>The effect ended; its shield goes.</summary>
    public void DebuffShield(IStatusEffect effect)
    {
        int at = shields.FindIndex(shield => shield.Effect == effect);
        if (at < 0)
            return;
        shields.RemoveAt(at);
        ShieldsChanged();
    }

    /// <summary>But for the unbreakable ones.</summary>
    public void RemoveAllShield()
    {
        var broken = shields.FindAll(shield => shield.Effect.StatusEffectModel is not ShieldEffectModel { IsUnbreakable: true });
        if (broken.Count == 0)
            return;
        foreach (var shield in broken)
        {
            shields.Remove(shield);
            shield.Effect.Stop();
        }
        ShieldsChanged();
    }

    private float HandleShield(float damage, DamageType type, DamageSource source, bool isCritDamage)
    {
        if (shields.Count == 0)
            return damage;
        float left = damage;
        while (shields.Count > 0 && left > 0)
        {
            var (amount, effect) = shields[0];
            if (amount > left)
            {
                shields[0] = (amount - left, effect);
                left = 0;
            }
            else
            {
                left -= amount;
                BreakFirstShield();
            }
        }
        SumShields();
        ShieldChangedEvent?.Invoke(new(left - damage, type, source, isCritDamage));
        return left;
    }

    private void BreakFirstShield()
    {
        var effect = shields[0].Effect;
        shields.RemoveAt(0);
        effect.Stop();
    }

    private void ShieldsChanged()
    {
        SumShields();
        ShieldChangedEvent?.Invoke(new(ShieldCache, DamageType.NONE, DamageSource.FromOther, false));
    }

    private void SumShields()
    {
        ShieldCache = 0;
        foreach (var (amount, _) in shields)
            ShieldCache += amount;
    }

    // --- hits of this unit ---

    /// <summary>A hit in this unit's name. Only normal attacks can be critical.</summary>
    public DamageInfo GetDamageInfo(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel? target
    )
    {
        bool isAttack = (source & (DamageSource.FromMeleeAttack | DamageSource.FromRangeAttack)) != 0;
        float critChance = isAttack ? GetTotalStatValue(StatType.CritChance) : 0;
        return GetDamageInfoWithCritChance(damage, type, source, attacker, target, critChance);
    }

    /// <summary>A hit with a critical chance of its own: 0 never, above 1 always.</summary>
    public DamageInfo GetDamageInfoWithCritChance(
        float damage,
        DamageType type,
        DamageSource source,
        CharacterModel? attacker,
        CharacterModel? target,
        float critChance
    )
    {
        bool isCrit = RandomUtils.GetBool(critChance);
        if (isCrit)
            OnCrit?.Invoke(new(damage, type, source, attacker, target!));
        return new()
        {
            Damage = damage,
            CritDamage = isCrit ? GetTotalStatValue(StatType.CritDamage) * damage : 0,
            DamageType = type,
            DamageSource = source,
            Attacker = attacker,
            Target = target,
            ArmorPenetration = GetTotalStatValue(StatType.ArmorPenetration),
            MagicPenetration = GetTotalStatValue(StatType.MagicPenetration),
        };
    }

    /// <summary>
    /// Gives a share of a blow back to whoever dealt it, and answers whether it did. Nobody
    /// gives that back, nor what comes of it: it would go on for ever.
    /// </summary>
    public bool HitBack(Blow blow, float share)
    {
        if (isHittingBack || IsDead || blow.Attacker?.Interactable is not { } receiver)
            return false;
        isHittingBack = true;
        try
        {
            receiver.GetHit(GetDamageInfo(blow.Damage * share, blow.Type, DamageSource.FromCounterAttack, this, blow.Attacker));
            return true;
        }
        finally
        {
            isHittingBack = false;
        }
    }

    // --- damage modifiers, as fractions: 0.1 is +10 % ---

    public float GetDamageModified(DamageResource resource, DamageType type) =>
        (uint)type < 3 ? ModifiedDamage(resource)[(int)type] : 0;

    public void AddDamageModified(DamageResource resource, DamageType type, float value)
    {
        var table = ModifiedDamage(resource);
        if (type == DamageType.ANY)
            for (int i = 0; i < table.Length; i++)
                table[i] += value;
        else if ((uint)type < table.Length)
            table[(int)type] += value;
    }

    private float[] ModifiedDamage(DamageResource resource) =>
        resource == DamageResource.Deal ? modifiedDamageDeal : modifiedDamageTaken;
}
