/*
 * Turns the mastery levels of each hero class into effects, by two separate ways. Always returns
 * the unconditional buffs for the stats; Begin sets up the conditional ones for a battle, as stat
 * changes, health-bound effects or modifiers asked at each hit. Both draw on Learned, which scales
 * each buff by its level. Begin needs the teams to be in place, because stat changes reach only
 * the heroes it finds then.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Town.Training;
using Emberhold.Units.States;

namespace Emberhold.Units;

using Academy = IReadOnlyDictionary<UnitClass, AcademyClassMasteryUserData>;

/// <summary>
/// What the heroes of each class have learned in the academy. Some of it
/// always counts, the rest only in the battles that it was meant for.
/// </summary>
public static class AcademyMastery
{
    /// <summary>What is part of a hero's stats. Percentages are whole.</summary>
    public static IEnumerable<BuffStatConfig> Always(Academy academy, UnitClass unitClass) =>
        Learned(academy, unitClass)
            .Where(mastery => mastery.Condition.BuffConditionType == AcademyBuffConditionType.None)
            .Select(mastery => mastery.Buff);

    /// <summary>Both teams stand. An opponent without an academy has learned nothing.</summary>
    public static void Begin(Academy own, Academy? opponents = null)
    {
        // The modifiers are shared by both sides and outlive a battle, so they are emptied once,
        // before either side adds its own.
        HitModifiers.Instance.Clear();
        Begin(TeamType.Ally, own);
        if (opponents != null)
            Begin(TeamType.Enemy, opponents);
    }

    private static void Begin(TeamType side, Academy academy)
    {
        foreach (var unitClass in academy.Keys)
        {
            // Also those who came fallen: somebody may wake them.
            var heroes = Team.GetAllHero(side).FindAll(hero => hero is HeroModel && hero.ClassHero == unitClass);
            foreach (var (buff, condition) in Learned(academy, unitClass))
                Begin(buff, condition, heroes, side, unitClass);
        }
    }

    private static void Begin(
        BuffStatConfig buff,
        AcademyBuffConditionConfig condition,
        List<CharacterModel> heroes,
        TeamType side,
        UnitClass unitClass
    )
    {
        // Kept as float so that the divisions below don't drop fractions too early.
        float value = condition.BuffConditionValue;
        bool isPvp = Battle.Mode.IsPvp,
            isForHits = buff.StatType is StatType.DmgDeal or StatType.DmgTaken;
        // Condition None has no case here: those buffs come through Always and would otherwise
        // count twice.
        switch (condition.BuffConditionType)
        {
            case AcademyBuffConditionType.HeroSameClassInParty when value > 0:
                // One time for each full group: 5 heroes with a value of 2 give 2.5, cut to 2.
                // Fewer heroes than the value give 0.
                Strengthen(heroes, buff, (int)(heroes.Count / value));
                break;
            case AcademyBuffConditionType.ModePvp when isPvp:
            case AcademyBuffConditionType.ModePve when !isPvp:
                // Damage dealt and taken are worked out hit by hit; other stats are raised once,
                // now.
                if (isForHits)
                    Modify(_ => true, _ => true);
                else
                    Strengthen(heroes, buff, 1);
                break;
            case AcademyBuffConditionType.OpponentClass:
                Modify(_ => true, other => other is HeroModel && other.ClassHero == (UnitClass)(int)value);
                break;
            // Must stay ahead of the unguarded case below, which takes the remaining stats. A
            // value of 30 means HpPercent up to 0.3, checked anew at each hit.
            case AcademyBuffConditionType.HpPercentBelow when isForHits:
                Modify(hero => hero.HpPercent <= value / 100, _ => true);
                break;
            case AcademyBuffConditionType.HpPercentBelow:
                foreach (var hero in heroes)
                    WhileWeak(hero, buff, value / 100);
                break;
        }

        // Added once per buff, not per hero, so the function itself must sort out side and class;
        // everybody else gets 0.
        void Modify(Predicate<CharacterModel> isReady, Predicate<CharacterModel?> isMeant) =>
            HitModifiers.Instance.Add(buff.StatType, (unit, other) =>
                IsOurs(unit) && isReady(unit) && isMeant(other) ? buff.ValueBuff / 100 : 0
            );

        bool IsOurs(CharacterModel unit) => unit is HeroModel && unit.TeamType == side && unit.ClassHero == unitClass;
    }

    /// <summary>
    /// Here most is a fraction of health, already divided by 100. The watch is tied to the
    /// BuildLifetime of the hero's Character, which must exist by now.
    /// </summary>
    private static void WhileWeak(CharacterModel hero, BuffStatConfig buff, float most) =>
        new Passives(hero, hero.Character!.BuildLifetime).WhileHealth(
            health => health <= most,
            () => new StatBuffEffectModel(hero, hero, buff.Share, buff.StatType, -1, buff.StatModifyType)
        );

    private static void Strengthen(List<CharacterModel> heroes, BuffStatConfig buff, int times)
    {
        // Works on a copy, so the buff passed in keeps its value for other uses.
        foreach (var hero in heroes)
            StatSheet.Strengthen(hero, buff with { ValueBuff = buff.ValueBuff * times });
    }

    private static IEnumerable<(BuffStatConfig Buff, AcademyBuffConditionConfig Condition)> Learned(
        Academy academy,
        UnitClass unitClass
    )
    {
        if (academy.GetValueOrDefault(unitClass) is not { } record)
            yield break;
        var table = Tables.GetData<AcademyBuildingConfig>();
        // Levels multiply: a ValueBuff of 3 at level 4 yields 12. Unlearned nodes and ids unknown
        // to the table are passed over, and the table's own config stays untouched.
        foreach (var (id, level) in record.DictMastery)
            if (level > 0 && table.GetNode(id) is { BuffStatConfig: var buff } node)
                yield return (buff with { ValueBuff = buff.ValueBuff * level }, node.BuffConditionConfig);
    }
}
