using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Behaviors;

/// <summary>
/// Takes hits: miss, dodge, block, armour, modifiers, hooks, the
/// mode's rule, then shields and health, then the events, then death.
/// All of it happens within <see cref="GetHit"/>, also when a handler hits somebody in turn. Units override single steps;
/// <see cref="PreventDeath"/> stands between lost health and death.
/// </summary>
[Serves(CharacterBehaviorType.Interactable)]
public class CharacterInteractableBehavior : CharacterBehavior, IInteractable, IUpdateManually
{
    /// <summary>So much armour halves the damage.</summary>
    private const float ArmorResConstant = 1000;

    private const float FlashSeconds = 0.14f,
        VfxSeconds = 1.5f;
    private const int MostFlashes = 2;
    private static readonly Vector4 FlashTint = new(0.26f, 0.24f, 0.18f, 0);
    private static long flashedAt;
    private static int flashed;

    /// <summary>What is hitting the unit right now: one hit may bring others before it is through.</summary>
    private readonly List<(CharacterModel? Attacker, DamageSource Source, DamageType Type)> landing = [];

    public UnitModel Model => OwnerModel;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        BossHealthReport.Listen(OwnerModel);
        return true;
    }

    /// <summary>Ticks the effects. They may end others, or add new ones, meanwhile.</summary>
    public void Update()
    {
        var effects = OwnerModel.StatusEffects;
        for (int i = effects.Count - 1; i >= 0; i--)
            if (i < effects.Count && !effects[i].HasFinished)
                effects[i].Update();
        effects.RemoveAll(static effect => effect.HasFinished);
        OwnerModel.InnateEffects.RemoveAll(static effect => effect.HasFinished);
    }

    // --- a hit ---

    public void GetHit(DamageInfo hit)
    {
        hit.Target = OwnerModel;
        if (OwnerModel.IsDead || OwnerModel.IsImmune || OwnerModel.IsOutOfReach && !hit.DamageType.Kills())
            return;
        if (OwnerModel.TeamType is TeamType.Enemy or TeamType.Boss && Battle.Mode.Unfelt == hit.DamageType)
        {
            // Whoever brings the wrong team must see why nothing happens.
            if (hit.DamageSource < DamageSource.FromTrap)
                StatusVfx.Strike(OwnerModel, "shield-hit", OwnerModel);
            return;
        }
        // Hits may answer each other, but one that comes of its own like would do so for ever.
        var kind = (hit.Attacker, hit.DamageSource, hit.DamageType);
        if (landing.Contains(kind))
            return;
        if (hit.DamageSource == DamageSource.FromMeleeAttack)
            StatusVfx.ShowImpact(OwnerModel);
        // A giant is all that one sees: as bright as others he would blind.
        Owner.Animation?.Flash(NextFlash() / MathF.Max(1, OwnerModel.Stature / Character.Person), FlashSeconds);
        landing.Add(kind);
        try
        {
            HandleTakeDamage(hit);
        }
        finally
        {
            landing.RemoveAt(landing.Count - 1);
        }
    }

    /// <summary>Every blow presses, but a whole crowd that turns white at once would blind: only the first ones light up.</summary>
    private static Vector4 NextFlash()
    {
        if (flashedAt != Time.FrameCount)
            (flashedAt, flashed) = (Time.FrameCount, 0);
        return ++flashed > MostFlashes ? default : FlashTint;
    }

    protected virtual void HandleTakeDamage(DamageInfo hit)
    {
        float damage = hit.Damage + hit.CritDamage;
        OwnerModel.EventGetAttacked(hit.Landed(damage, OwnerModel));
        if (CheckMiss(hit) || TryDodge(hit, damage) || TryBlockDmg(hit, damage))
        {
            HitLog.Missed(hit, "missed, dodged or blocked");
            return;
        }

        float shieldOld = OwnerModel.ShieldCache,
            hpOld = OwnerModel.CurrentHp,
            came = damage,
            armoured = damage = CalculateArmorRes(hit, damage);
        damage = CalculateDamageModified(hit, damage);
        hit.Attacker?.EventCalculateDealDamage(ref damage, ref hit);
        OwnerModel.EventCalculateTakeDamage(ref damage, ref hit);
        damage = NotBelowZero(damage * (1 - Battle.Softened));

        // A handler may have killed the unit meanwhile.
        if (OwnerModel.IsDead)
            return;
        DebuffHp(hit, damage);
        HitLog.Took(hit, (came, armoured, damage), shieldOld, hpOld);
        PushEventAfterTakeDamage(hit, shieldOld, hpOld);
    }

    protected virtual void DebuffHp(in DamageInfo hit, float damageTaken) =>
        OwnerModel.DebuffHp(damageTaken, hit.Attacker, hit.DamageType, hit.DamageSource, hit.CritDamage > 0, hit.IsLifeSteal);

    /// <summary>Tells of the damage, and of the death when nothing prevents it.</summary>
    protected virtual void PushEventAfterTakeDamage(in DamageInfo hit, float shieldOld, float hpOld)
    {
        float dealt = GetDealtDamage(shieldOld, hpOld);
        PushDamageEvents(hit, dealt);
        if (OwnerModel.CurrentHp <= 0 && !PreventDeath(hit))
            OwnerModel.Die(hit, dealt);
    }

    /// <summary>What the hit took: of the shields when there were any, otherwise of the health.</summary>
    protected float GetDealtDamage(float shieldOld, float hpOld) =>
        shieldOld > 0 ? shieldOld - OwnerModel.ShieldCache : hpOld - OwnerModel.CurrentHp;

    protected void PushDamageEvents(in DamageInfo hit, float dealt)
    {
        if (dealt <= 0)
            return;
        hit.Attacker?.EventDealDamage(hit.Landed(dealt, OwnerModel));
        // What the attacker added may have been the end of it. The dead answer nothing.
        if (!OwnerModel.HasDied)
            OwnerModel.EventTakeDamage(hit.Landed(dealt, OwnerModel));
    }

    /// <summary>The last chance of a unit without health. Who answers true has seen to it that the unit goes on in some way.</summary>
    protected bool PreventDeath(in DamageInfo hit)
    {
        foreach (var saviour in OwnerModel.Saviours)
            if (saviour(hit))
                return true;
        return false;
    }

    // --- what stops a hit ---

    private bool CheckMiss(in DamageInfo hit)
    {
        if (
            hit.Attacker is not { } attacker
            || (hit.DamageSource & (DamageSource.FromMeleeAttack | DamageSource.FromRangeAttack)) == 0
        )
            return false;
        if (!IsBlinded(attacker.StatusEffects) && !IsBlinded(attacker.InnateEffects))
            return false;
        StatusVfx.Show(OwnerModel, "blind_miss_impact", VfxSeconds);
        return true;
    }

    private static bool IsBlinded(List<IStatusEffect> effects)
    {
        foreach (var effect in effects)
            if (!effect.HasFinished && effect.StatusEffectModel is BlindEffectModel blindness)
                return Roll(blindness.MissChance);
        return false;
    }

    private bool TryDodge(in DamageInfo hit, float damage)
    {
        if ((hit.DamageSource & DamageSource.Expire) != 0 || !Roll(OwnerModel.GetTotalStatValue(StatType.DodgeChance)))
            return false;
        OwnerModel.EventDodge(hit.Landed(damage, OwnerModel));
        StatusVfx.Show(OwnerModel, "dodge_status", VfxSeconds);
        return true;
    }

    private bool TryBlockDmg(in DamageInfo hit, float damage)
    {
        if ((hit.DamageSource & DamageSource.Expire) != 0 || OwnerModel.IsDamageable || hit.DamageType == DamageType.INSTANT_KILL)
            return false;
        if (OwnerModel.IsBlockDamage)
        {
            OwnerModel.EventBlockDamage(hit.Landed(damage, OwnerModel));
            StatusVfx.Show(OwnerModel, "blind_status", VfxSeconds);
        }
        return true;
    }

    // --- what changes its damage ---

    private float CalculateArmorRes(in DamageInfo hit, float damage)
    {
        if (hit.Attacker is { } attacker && Roll(attacker.GetTotalStatValue(StatType.IgnoreArmorResChance)))
            return NotBelowZero(damage);
        float defence = hit.DamageType switch
        {
            DamageType.PHYSICS => Math.Max(1 - hit.ArmorPenetration, 0) * OwnerModel.GetTotalStatValue(StatType.Armor),
            DamageType.MAGIC => Math.Max(1 - hit.MagicPenetration, 0) * OwnerModel.GetTotalStatValue(StatType.Resistance),
            _ => 0,
        };
        return NotBelowZero(defence > -ArmorResConstant ? ArmorResConstant / (defence + ArmorResConstant) * damage : damage);
    }

    private float CalculateDamageModified(in DamageInfo hit, float damage)
    {
        float share = GetDealModifiedDamage(hit) + GetTakenModifiedDamage(hit);
        return share == 0 ? damage : NotBelowZero(damage + share * damage);
    }

    private float GetDealModifiedDamage(in DamageInfo hit)
    {
        if (hit.Attacker is not { } attacker)
            return 0;
        return attacker.GetDamageModified(DamageResource.Deal, hit.DamageType)
            + HitModifiers.Instance.Deal(attacker, OwnerModel)
            + (attacker is HeroModel or EidolonModel ? attacker.GetTotalStatValue(StatType.DmgDeal) : 0);
    }

    private float GetTakenModifiedDamage(in DamageInfo hit) =>
        OwnerModel.GetDamageModified(DamageResource.Taken, hit.DamageType)
        + HitModifiers.Instance.Taken(OwnerModel, hit.Attacker)
        + (OwnerModel is HeroModel or EidolonModel ? OwnerModel.GetTotalStatValue(StatType.DmgTaken) : 0);

    private static bool Roll(float chance) => chance > 0 && RandomUtils.GetBool(chance);

    /// <summary>Also turns what isn't a number into 0.</summary>
    private static float NotBelowZero(float damage) => damage > 0 ? damage : 0;

    // --- effects ---

    public virtual IStatusEffect? GetAffectStatus(StatusEffectModel model, bool isInnate = false) =>
        EffectRules.Apply(OwnerModel, model, isInnate);

    public IStatusEffect? GetSingleAffectStatus(StatusEffectModel model, bool isResetTime = false) =>
        EffectRules.TakeOver(OwnerModel, model, isResetTime) ?? GetAffectStatus(model);
}
