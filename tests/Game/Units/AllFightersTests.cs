/*
 * Puts each fighter on a field with hurt, cursed and fallen friends and looks whether its active
 * skills are cast and do something. The theory runs once per id and calls Try for four skills
 * against three foes, each time on a new field. Try steps the battle until the skill has been cast
 * and has reached somebody, or time runs out, and returns null when there is nothing to report.
 */
using Emberhold.Battles;
using Emberhold.Content.Config;
using Emberhold.Units;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Tests;

/// <summary>
/// Every hero, eidolon and pet with its own numbers, as far from its foe as
/// it really fights: each active skill is cast there, and reaches somebody.
/// </summary>
public sealed class AllFightersTests
{
    /// <summary>
    /// Still is no unit id: it tells Try to place a plain foe at the edge of the fighter's range.
    /// </summary>
    private const int Striker = 4001,
        Shooter = 4005,
        Still = 0;
    /// <summary>
    /// At 30 frames a second a try takes at most about 2,700 steps.
    /// </summary>
    private const float Seconds = 90,
        Frame = 1 / 30f;

    /// <summary>These build on what the others do.</summary>
    private static readonly (int, int)[] NeedOthers = [(2011, 2), (3015, 4), (3032, 4)];

    /// <summary>Only cast instead of falling.</summary>
    private static readonly (int, int) LastWord = (3023, 4);

    public static TheoryData<int> Fighters =>
        [.. UnitTables.Heroes.Select(hero => hero.Id), .. UnitTables.Eidolons, .. UnitTables.Pets];

    [Theory]
    [MemberData(nameof(Fighters))]
    public void Every_active_skill_is_cast_and_reaches_somebody(int id)
    {
        List<string> faults = [];
        foreach (int foe in new[] { Striker, Shooter, Still })
            for (int skill = 1; skill <= 4; skill++)
                if (Try(id, skill, foe) is { } fault)
                    faults.Add(
                        $"skill {skill} against {(foe == Striker ? "a striker" : foe == Shooter ? "a shooter" : "one who stands still")}: {fault}"
                    );
        Assert.Empty(faults);
    }

    /// <summary>What went wrong.</summary>
    private static string? Try(int id, int skill, int foeId)
    {
        using SkillField field = new();
        Battle.GameState = GameState.Playing;
        // Only the skill under test is given, so that no other can be cast in its place, except
        // where it builds on the rest.
        var unit = field.Real(id, new(-2, 0), NeedOthers.Contains((id, skill)) ? [1, 2, 3, 4] : [skill]);
        field.Host.Run(0.1f);
        // Skills count from 1 but the list from 0. A skill that is missing or not active has
        // nothing to prove and passes.
        if (
            (id, skill) == LastWord
            || unit.OwnerTransform!.GetAll<CharacterSkillBehavior>().ElementAtOrDefault(skill - 1)?.SkillType != SkillType.Active
        )
            return null;
        bool isCast = false,
            hasReached = false;
        unit.OnExecuteSkill += index => isCast |= index == skill - 1;
        // A friend of each class to help, and one to wake.
        CharacterModel[] friends = [.. new[] { 5, 1, 2, 6 }.Select((other, i) => field.Hero(other, new(-3, 2 - i), []))];
        CharacterModel friend = friends[0],
            fallen = field.Hero(4, new(-3, -2), []);
        // Whoever stands still is shot at from as far as can be, when somebody shoots.
        float range = unit.GetTotalStatValue(StatType.AttackRange);
        if (foeId == Still && (range == 0 || unit is PetModel))
            return null;
        // 0.05 inside the range, so that the fighter need not walk first.
        var foe = foeId == Still ? field.Foe(unit.PosWorld.X + range - 0.05f) : field.Real(foeId, new(3, 0));
        // Enough health for these to last the whole time. The fallen one is left out because he
        // has to die.
        foreach (var model in friends.Append(unit).Append(foe))
            model.BuffMaxHp(1e6f, StatModifyType.TotalBonus);
        // Wounds are dealt after the health bonus, as shares of the new maximum, and give a
        // healing skill something to mend.
        unit.SetCurrentHp(unit.MaxHp / 2, DamageSource.FromCheat);
        friend.SetCurrentHp(friend.MaxHp / 5, DamageSource.FromCheat);
        // The slow is given 1000, far beyond the 90 seconds, so if it ends early a skill has
        // lifted it.
        var curse = friend.Interactable!.GetAffectStatus(
            new SlowEffectModel(foe, friend, 0.1f, 1000, StatModifyType.TotalMultiply)
        )!;
        field.Host.Run(0.1f);
        SkillField.Strike(fallen, 1e9f);
        // Plain attacks do not count: with the melee and range flags masked out, something must be
        // left of the source, and the cast must have come before.
        foe.OnTakeDamage += blow =>
            hasReached |= isCast && (blow.Source & ~(DamageSource.FromMeleeAttack | DamageSource.FromRangeAttack)) != 0;
        for (float time = 0; time < Seconds && !(isCast && hasReached); time += Frame)
        {
            // Read before the step, so that any rise within this frame shows as healing.
            float health = friend.CurrentHp;
            field.Host.Step(Frame);
            // Besides damage, a skill reaches somebody by healing, waking the fallen, lifting the
            // curse, calling helpers or leaving an effect sent by this fighter.
            hasReached |=
                isCast
                && (
                    friend.CurrentHp > health
                    || !fallen.IsDead
                    || curse.HasFinished
                    || field.Called.Any()
                    || friends
                        .Append(unit)
                        .Append(foe)
                        .Any(model =>
                            model
                                .StatusEffects.Concat(model.InnateEffects)
                                .Any(effect => effect.StatusEffectModel.SenderModel == unit)
                        )
                );
        }
        return !isCast ? "never cast"
            : !hasReached ? "reaches nobody"
            : null;
    }
}
