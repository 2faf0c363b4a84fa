using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units.Pets;

namespace Emberhold.Units.Skills;

/// <summary>
/// Helpers that a skill calls. They leave when their time is over, when
/// there are too many of them, and with their master. In his file,
/// <c>class Pet2011 : HeroPet</c> says what is special about them, and <c>class Pet2011Skill1</c> is the first of their skills.
/// </summary>
/// <param name="skill">Whose they are.</param>
/// <param name="limit">The most at a time: the oldest makes room.</param>
public sealed class HeroPets(CharacterSkillBehavior skill, int limit) : SkillBlock(skill)
{
    private readonly List<HeroPetModel> pets = [];

    /// <summary>They fight on when their master falls, as long as one of his heroes stands.</summary>
    public bool Outlive { get; init; }

    public int Count => Pets.Count;

    /// <summary>Those who still live, the oldest first.</summary>
    public IReadOnlyList<HeroPetModel> Pets
    {
        get
        {
            pets.RemoveAll(pet => pet.IsDead);
            return pets;
        }
    }

    /// <summary>What a helper is like that has so many percent of its master's strength. Write "with" for what else is special about it.</summary>
    public static HeroBaseStats ShareOf(CharacterModel master, float percent)
    {
        return new()
        {
            Hp = Share(StatType.Health),
            Damage = Share(StatType.Damage),
            Armor = Share(StatType.Armor),
            Resistance = Share(StatType.Resistance),
            DamageType = master.DamageType,
            AttackSpeed = 1,
            AttackMeleeRange = 4,
            MoveSpeed = master.GetTotalStatValue(StatType.MoveSpeed),
        };

        float Share(StatType stat) => master.GetTotalStatValue(stat) * percent / 100;
    }

    /// <param name="kind">Its look and its classes: Pet2011.</param>
    /// <param name="stats">What it is like; often shares of its master's.</param>
    /// <param name="lifeTime">Seconds; less than 0 until it is killed.</param>
    /// <param name="place">Beside its master when nothing is said.</param>
    /// <param name="rows">The numbers of its skills, one row for each; the row of the skill that calls it will do.</param>
    public HeroPetModel? Call(
        string kind,
        CharacterStatsInfo stats,
        float lifeTime,
        Vector2? place = null,
        params SkillData[] rows
    )
    {
        // A cast may outlast its room. Whoever came by it would go along into the next one.
        if (Unit.IsDead || Battle.Mode.HasRooms && Player.LabyrinthUserData.IsRoomClear)
            return null;
        Begin();
        if (Pets.Count >= limit)
            Leave(pets[0]);
        var pet = UnitsManager.Instance.CreateHeroPet(
            kind,
            Unit,
            stats,
            lifeTime,
            place ?? GamePlayHelper.GetValidPointInRange(Unit.PosWorld, 1),
            rows
        );
        pets.Add(pet);
        return pet;
    }

    protected override void Start() { }

    protected override void Stop()
    {
        if (Outlive && Unit.IsDead && Team.FindInTeam(Unit.TeamType, unit => unit is HeroModel) != null)
            return;
        foreach (var pet in Pets.ToArray())
            Leave(pet);
        pets.Clear();
    }

    private void Leave(HeroPetModel pet)
    {
        pets.Remove(pet);
        // Nobody dies of a field that is cleared.
        if (pet.IsOnField)
            ((HeroPet)pet.Character!).KillPet();
    }
}
