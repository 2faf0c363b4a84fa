/*
 * Gives one eidolon three skills that share no state. The first hits all foes around him, marks
 * them and cuts their healing. The second works inside his normal shots: each shot stores an orb
 * until the store is full, and the next one sends them all off. The third drops a sun on the
 * target, and its effects are applied only when it lands.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Vesprax, The Dusk: makes foes weak against magic, and keeps the beaten from rising.

public sealed record Eidolon9911Skill1Config(
    float RatioConvertAtk,
    float Cooldown = 10,
    float DurationMark = 6,
    float RatioReduceHeal = 40,
    float RangeDetectSkill = 5
) : SkillData(RatioConvertAtk, DurationMark, RatioReduceHeal), IHasCooldown
{
    public override Eidolon9911Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Hits foes nearby, who heal less for a while. Whoever is beaten in that light stays beaten: nothing keeps it off.</summary>
public sealed class Eidolon9911Skill1 : ActiveSkill<Eidolon9911Skill1Config>
{
    protected override bool IsOutOfReach => true;

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Row.RangeDetectSkill);
        // When the mark ends, its FinishedEvent looks whether the foe is dead by then and, if so,
        // sets IgnoreRevive. The |= keeps a flag that was set before.
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Row.RangeDetectSkill))
        {
            // Marked first: this blow may be the one.
            Apply(
                new MarkEffectModel(OwnerModel, foe, MarkType.Mark9911Skill1, Row.DurationMark)
                {
                    FinishedEvent = () => foe.IgnoreRevive |= foe.IsDead,
                    Vfx = "mark",
                    IgnoreBlock = true,
                }
            );
            // The mark is on the foe whatever Hit returns, but the loss of healing needs a hit
            // that returns true.
            if (Hit(foe, Row.RatioConvertAtk))
                Apply(HealsLess(foe));
        }
    }

    /// <summary>
    /// The row holds percent and the effect takes a fraction: 40 becomes 0.4 of HealScale.
    /// </summary>
    private StatDebuffEffectModel HealsLess(CharacterModel foe) =>
        new(OwnerModel, foe, Row.RatioReduceHeal / 100, StatType.HealScale, Row.DurationMark, StatModifyType.TotalBonus)
        {
            IgnoreBlock = true,
        };
}

public sealed record Eidolon9911Skill2Config(
    float RatioConvertAtk,
    float ChanceIgnoreRes = 30,
    float IgnoreResRatio = 50,
    float NumberDragonOrb = 5
) : SkillData(ChanceIgnoreRes, IgnoreResRatio, NumberDragonOrb, RatioConvertAtk)
{
    public override Eidolon9911Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(5) * Many));
}

/// <summary>Each shot leaves an orb behind, and when there are enough all of them fly. Some shots ignore Resistance.</summary>
public sealed class Eidolon9911Skill2 : ShotSkill<Eidolon9911Skill2Config>
{
    private Charges orbs = null!;

    protected override void Begin() => orbs = new(this, "orb-ready-{element}");

    protected override bool Fire(DamageInfo shot)
    {
        // With NumberDragonOrb 5, shots one to five each add an orb; the sixth launches them and
        // adds none, so a full round takes six shots.
        if (orbs.Count < Row.NumberDragonOrb)
            orbs.Count++;
        else
            Launch();
        if (Luck(Row.ChanceIgnoreRes))
            shot.MagicPenetration = Row.IgnoreResRatio / 100;
        // The penetration has to be set on the shot before it is fired here. The shot itself goes
        // out whether or not orbs were launched.
        FireNormal(shot);
        return true;
    }

    private void Launch()
    {
        var foes = FoesAt(OwnerModel.PosWorld, OwnerModel.GetTotalStatValue(StatType.AttackRange));
        // Each orb draws its own foe from the same list, so several may fly at one. With nobody in
        // range the draw gives null and the loop ends at once.
        for (int i = 0; i < orbs.Count && RandomUtils.Random(foes) is { } foe; i++)
        {
            var hit = GetDamageInfo(PercentOf(StatType.Damage, Row.RatioConvertAtk), foe);
            if (Luck(Row.IgnoreResRatio))
                hit.MagicPenetration = 1;
            new StraightProjectile().Launch(orbs.PlaceOf(i), hit);
        }
        // Emptied last, since the loop is bounded by this count. Orbs that found no foe are spent
        // too.
        orbs.Count = 0;
    }
}

public sealed record Eidolon9911Skill3Config(
    float RatioConvertAtk,
    float Cooldown = 15,
    float DurationDragonEffect = 6,
    float ResReduceRatio = 20,
    float MagicDamageIncreaseRatio = 15,
    float NumberHeroMage = 3
) : SkillData(RatioConvertAtk, DurationDragonEffect, ResReduceRatio, MagicDamageIncreaseRatio, NumberHeroMage), IHasCooldown
{
    public override Eidolon9911Skill3Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>A falling sun hits foes around the target and makes them weak against magic.</summary>
public sealed class Eidolon9911Skill3 : ActiveSkill<Eidolon9911Skill3Config>
{
    private const float Radius = 2,
        FallSeconds = 1;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // Decided at the cast and captured by Melt, so a change in the team during the fall makes
        // no difference to this sun.
        bool nothingBlocksIt =
            Team.GetAllHero(OwnerModel.TeamType).Count(hero => hero.ClassHero == UnitClass.Mage) >= Row.NumberHeroMage;
        StaticObject sun = new()
        {
            DelayTime = FallSeconds,
            Warns = true,
            Burst = Radius,
            Falls = "fall-noon-sun",
            Impact = "",
            OnHit = Melt,
        };
        // The damage is worked out now, from the Damage he has at the cast, and not when the sun
        // lands a second later.
        Drop(sun, target, GetDamageInfo(PercentOf(StatType.Damage, Row.RatioConvertAtk)));

        void Melt(CharacterModel foe)
        {
            // One time for all three effects, so that the mark shows for as long as the foe is
            // weak.
            float seconds = Row.DurationDragonEffect;
            Apply(new MarkEffectModel(OwnerModel, foe, MarkType.Mark9911Skill3, seconds) { IgnoreBlock = nothingBlocksIt });
            Apply(Lower(foe, StatType.Resistance, Row.ResReduceRatio, seconds, ignoreBlock: nothingBlocksIt));
            Apply(TakesMore(foe, Row.MagicDamageIncreaseRatio, seconds, DamageType.MAGIC, ignoreBlock: nothingBlocksIt));
        }
    }
}
