using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Skills;

public abstract partial class CharacterSkillBehavior
{
    private readonly List<IStatusEffect> kept = [];

    // --- hits ---

    /// <summary>What the skill's hits say they come from.</summary>
    protected DamageSource Source => (DamageSource)((int)DamageSource.FromSkill_1 << SkillId);

    /// <summary>So many percent of one of the unit's stats.</summary>
    protected float PercentOf(StatType stat, float percent) => OwnerModel.GetTotalStatValue(stat) * percent / 100;

    /// <summary>A hit of this skill. With a normal attack as a further source it can be critical.</summary>
    protected DamageInfo GetDamageInfo(float damage, CharacterModel? target = null, DamageSource also = DamageSource.None, DamageType? type = null) =>
        OwnerModel.GetDamageInfo(damage, type ?? OwnerModel.DamageType, Source | also, OwnerModel, target);

    /// <summary>Hits with so many percent of the unit's Damage. Answers whether the target lives on.</summary>
    protected bool Hit(CharacterModel target, float percent) => Deal(target, PercentOf(StatType.Damage, percent));

    /// <summary>Hits with exactly so much, before the target's defences.</summary>
    protected bool Deal(CharacterModel target, float damage)
    {
        target.Interactable?.GetHit(GetDamageInfo(damage, target));
        return !target.IsDead;
    }

    // --- who is where ---

    /// <summary>The unit's target, when it can still be hit.</summary>
    protected CharacterModel? LiveTarget => OwnerModel.CurrentTargetedTarget is { IsDead: false } target ? target : null;

    /// <summary>A circle around the unit that knows the foes in it.</summary>
    protected RangeUnit FoesIn(float radius) => new(OwnerModel, radius);

    /// <summary>A circle around the unit that knows its friends, without itself.</summary>
    protected RangeUnit AlliesIn(float radius) => new(OwnerModel, radius, findsAllies: true);

    /// <summary>The foes around a place, as they are now.</summary>
    protected CharacterModel[] FoesAt(Vector2 place, float radius) => [.. new RangeUnit(OwnerModel, radius) { Place = place }.Targets];

    // --- shots and what shows ---

    /// <summary>Fires from where the unit's shots start.</summary>
    protected void Shoot(BaseBullet bullet, DamageInfo hit) => bullet.Launch(OwnerModel.OwnerTransform?.Get<ShootComponent>()?.FirePoint.WorldPosition ?? OwnerModel.PosWorld, hit);

    /// <summary>On a unit, as large as it is; names may have the unit's {element} in them. It ends by itself, loops after so many seconds.</summary>
    protected PlayingEffect? PlayVfx(string name, CharacterModel on, float seconds = 0) =>
        on.OwnerTransform.Exists() ? StatusVfx.Play(OwnerModel, name, on.OwnerTransform, 1, seconds) : null;

    /// <summary>On the ground. At scale 1 a circle has a radius of 1.</summary>
    protected PlayingEffect? PlayVfx(string name, Vector2 place, float scale = 1, float seconds = 0) =>
        StatusVfx.Play(OwnerModel, name, place, scale, default, seconds);

    // --- status effects ---

    /// <summary>Applies an effect, or answers none when the target refuses it.</summary>
    protected static IStatusEffect? Apply(StatusEffectModel effect) => effect.TargetModel.Interactable?.GetAffectStatus(effect);

    /// <summary>The same, and the effect ends with <see cref="StopKept"/>, which a cleared room of the labyrinth calls too.</summary>
    protected IStatusEffect? ApplyAndKeep(StatusEffectModel effect)
    {
        kept.RemoveAll(old => old.HasFinished);
        if (Apply(effect) is not { } running) return null;
        kept.Add(running);
        return running;
    }

    protected void StopKept()
    {
        foreach (var effect in kept.ToArray()) effect.Stop();
        kept.Clear();
    }
}
