/*
 * Gives a tank hero his four skills, the lions one of them calls and the attack behaviour that his
 * stance takes over. The skills meet through Unit.Learned: the attack behaviour asks
 * Hero3030Skill2 for an answer before it attacks, and Hero3030Skill1 has Hero3030Skill4 listen to
 * each new lion. Begin builds what a skill keeps and hooks its events, and Strike runs at each
 * use. Hero3030.IsBlow decides for Hero3030Skill3 and Hero3030Skill4 which damage may set off
 * more. Each config record holds the numbers of one skill, and its At works out those that grow
 * with the skill's worth.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Pets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Shiwu, Lion Dancer: a tank who calls two stone lions, and strikes back at whoever hits him.

/// <summary>In his stance he doesn't walk up to his target: he is with whoever has hit him at once.</summary>
[Serves(CharacterBehaviorType.Attack, For = typeof(Hero3030))]
public sealed class Hero3030AttackBehavior : CharacterAttackBehavior
{
    protected override void HandleAttack()
    {
        // Without the skill the call gives null, and with nobody waiting it gives false; both lead
        // to the normal attack. Only a true, a dash already begun, takes its place.
        if (Owner.Learned<Hero3030Skill2>()?.Answer() != true)
            base.HandleAttack();
    }
}

public sealed class Hero3030 : Hero
{
    /// <summary>One blow, be it an attack, a skill or a counter. What only follows from blows calls nothing forth.</summary>
    internal static bool IsBlow(DamageSource source) =>
        source
            is DamageSource.FromMeleeAttack
                or DamageSource.FromRangeAttack
                or DamageSource.FromCounterAttack
                or DamageSource.FromSkill_1
                or DamageSource.FromSkill_2
                or DamageSource.FromSkill_3
                or DamageSource.FromSkill_4;
}

/// <summary>
/// The Pet values don't act here: Call sorts them into the lion's two skill configs and its stats.
/// Percentages are whole numbers, so 40 means 0.4 once divided by 100.
/// </summary>
public sealed record Hero3030Skill1Config(
    float ShieldPercent,
    float Cooldown = 20,
    float ShieldDuration = 6,
    int PetNumber = 1,
    int PetMax = 2,
    float PetDuration = 10,
    float PetStatPercent = 40,
    float PetHealPercent = 3,
    float PetS1Cooldown = 5,
    float PetS1ShieldDuration = 4,
    float PetS1ShieldValue = 3,
    float PetS2Cooldown = 6,
    float PetS2StunDuration = 1,
    float PetS2StunDmgPercent = 60
)
    : SkillData(
        ShieldPercent,
        ShieldDuration,
        PetNumber,
        PetMax,
        PetDuration,
        PetStatPercent,
        PetHealPercent,
        PetS1Cooldown,
        PetS1ShieldDuration,
        PetS1ShieldValue,
        PetS2Cooldown,
        PetS2StunDuration,
        PetS2StunDmgPercent
    ),
        IHasCooldown
{
    /// <summary>
    /// Only the shield is worked out, and all else takes its default. As Cooldown goes into the
    /// sum, changing it changes the shield too.
    /// </summary>
    public override Hero3030Skill1Config At(SkillWorth w) => new(Fine(w.OfHealth(w.Hit(Cooldown) * 0.25f)));
}

/// <summary>Shields the team and calls stone lions that fight for a while. They were bored on their gate anyway.</summary>
public sealed class Hero3030Skill1 : ActiveSkill<Hero3030Skill1Config>
{
    /// <summary>
    /// Ring is how far from him a lion is put, and LionSpeed the part of his base MoveSpeed that it
    /// gets.
    /// </summary>
    private const float Ring = 1,
        LionSpeed = 0.8f;

    private HeroPets lions = null!;

    protected override void Begin() => lions = new(this, Row.PetMax) { Outlive = true };

    protected override void Strike()
    {
        // Ends the shields kept from the last use, so that two uses don't pile up on the same
        // friend.
        StopKept();
        foreach (var friend in Friends)
            Shield(friend);
        // Stops at whichever comes first, the number for one use or the room left under PetMax.
        // With PetNumber 1 and PetMax 2, a use while one lion lives adds a second, and a use while
        // two live adds none.
        for (int i = 0; i < Row.PetNumber && lions.Count < Row.PetMax; i++)
            Call(2 * MathF.PI * i / Row.PetNumber);
    }

    private void Call(float angle)
    {
        // The angles share out the circle evenly. With one lion the angle is 0 and the offset (0,
        // 1); with two, the second has the angle pi and stands opposite at (0, -1).
        var place = FreeWayTo(OwnerModel.PosWorld + Ring * new Vector2(-MathF.Sin(angle), MathF.Cos(angle)));
        // Both configs are filled by position, and all of it is numbers: value, cooldown,
        // duration. Two in the wrong order would still compile.
        Hero1002Skill1Config spines = new(Row.PetS1ShieldValue, Row.PetS1Cooldown, Row.PetS1ShieldDuration);
        Hero1002Skill2Config charge = new(Row.PetS2StunDmgPercent, Row.PetS2Cooldown, Row.PetS2StunDuration);
        if (lions.Call("Pet3030", Share(), Row.PetDuration, place, spines, charge) is not { } lion)
            return;
        // The round of shields in Strike was over before this lion came, so it gets its own here.
        Shield(lion);
        // From here the lion's blows add to the same stacks as his. If he hasn't learned the
        // skill, nothing is hooked.
        Unit.Learned<Hero3030Skill4>()?.Teach(lion);
        // The heal is worked out when the lion dies, from his MaxHp and the Friends of that
        // moment. With 10000 MaxHp and 3 percent, each friend gets 300.
        lion.DeathEvent += _ =>
        {
            foreach (var friend in Friends)
                Heal(friend, OwnerModel.MaxHp * Row.PetHealPercent / 100);
        };
    }

    /// <summary>
    /// The amount is a part of his own MaxHp, whoever wears the shield, and it is kept so that the
    /// next Strike can end it.
    /// </summary>
    private void Shield(CharacterModel friend) =>
        ApplyAndKeep(new ShieldEffectModel(OwnerModel, friend, OwnerModel.MaxHp * Row.ShieldPercent / 100, Row.ShieldDuration));

    /// <summary>
    /// Reads his values once, at the call. Health, Damage, Armor and Resistance are cut down to the
    /// share, so 200 Damage at 40 percent becomes 80, while ranges and AttackSpeed pass on whole.
    /// Health starts from MaxHp, the others from base values.
    /// </summary>
    private CharacterStatsInfo Share()
    {
        float share = Row.PetStatPercent / 100;
        return new(
            new HeroBaseStats
            {
                DamageType = OwnerModel.DamageType,
                Hp = OwnerModel.MaxHp * share,
                Damage = Of(StatType.Damage) * share,
                Armor = Of(StatType.Armor) * share,
                Resistance = Of(StatType.Resistance) * share,
                AttackMeleeRange = Of(StatType.AttackMeleeRange),
                AttackSpeed = Of(StatType.AttackSpeed),
                DistanceAttack = Of(StatType.DistanceAttack),
                MoveSpeed = Of(StatType.MoveSpeed) * LionSpeed,
            }
        );

        float Of(StatType stat) => OwnerModel.GetBaseStatValue(stat);
    }
}

public sealed record Hero3030Skill2Config(
    float DmgReducePercent,
    float DmgPercent,
    float Cooldown = 15,
    float Duration = 5,
    int NumberBuff = 2,
    float HealPercent = 30,
    float StunDuration = 0.5f
) : SkillData(Duration, DmgReducePercent, DmgPercent, NumberBuff, HealPercent, StunDuration), IHasCooldown
{
    /// <summary>
    /// The reduction is weighed by how long the stance lasts within its Cooldown. The damage goes
    /// through OfHealth because Land takes it from MaxHp.
    /// </summary>
    public override Hero3030Skill2Config At(SkillWorth w) =>
        new(Tidy(w.Boost(Cooldown, Duration) * 0.45f), Tidy(w.OfHealth(w.Hit(Cooldown) * 0.2f)));
}

/// <summary>Takes less harm for a while, and dashes at everybody who hits him, which heals some of his friends.</summary>
public sealed class Hero3030Skill2 : ActiveSkill<Hero3030Skill2Config>
{
    /// <summary>A normal blow to look at, heard under a name of its own.</summary>
    private const string Blow = "attack";

    /// <summary>
    /// Distance per second: a way of 3 takes 0.3 seconds.
    /// </summary>
    private const float DashSpeed = 10;

    /// <summary>
    /// Holds one entry for each hit, not for each foe, so somebody who hits three times is owed
    /// three dashes. It is emptied when the stance ends.
    /// </summary>
    private readonly Queue<CharacterModel> attackers = [];
    private TimedForm stance = null!;

    protected override void Begin()
    {
        // The first action runs as the stance begins, the second as it ends. The reduction is
        // kept, so StopKept there is what takes it away, and clearing the queue leaves no dashes
        // owed for later.
        stance = new(
            this,
            () => ApplyAndKeep(TakesLess(OwnerModel, Row.DmgReducePercent, -1)),
            () =>
            {
                StopKept();
                attackers.Clear();
            }
        );
        OwnerModel.OnTakeDamage += blow =>
        {
            // A hit needs somebody to dash at, so one without an attacker is left out, and so is
            // harm he does to himself. Expire and the types that kill outright call for no answer
            // either.
            if (
                stance.IsOn
                && blow.Attacker != null
                && blow.Attacker != OwnerModel
                && blow.Source != DamageSource.Expire
                && !blow.Type.Kills()
            )
                attackers.Enqueue(blow.Attacker);
        };
        // Answer plays this animation once the dash has landed, and its blow then leads to Land.
        OnBlow(Blow, Land);
    }

    /// <summary>
    /// Keeps a second use from starting while the stance still runs.
    /// </summary>
    public override bool CheckCondition() => base.CheckCondition() && !stance.IsOn;

    protected override void Strike() => stance.Begin(Row.Duration);

    /// <summary>Dashes at the next one who is owed something, and answers whether there was one.</summary>
    internal bool Answer()
    {
        CharacterModel? foe;
        // Whoever has died or can't be targeted any more is dropped for good. With a dead foe, an
        // untargetable one and a live one waiting, one call takes out all three and dashes at the
        // last.
        do if (!attackers.TryDequeue(out foe))
            return false;
        while (foe.IsDead || foe.Untargetable);
        // Must come before FaceTarget, which turns him to the current target, and Land later
        // strikes whoever is the target then.
        OwnerModel.SetCurrentTarget(foe);
        OwnerModel.FaceTarget();
        // A way of 2 takes 0.2 seconds. Standing right beside the foe would give 0, so 0.05 is the
        // least.
        float seconds = Math.Max(Vector2.Distance(OwnerModel.PosWorld, OwnerModel.PointToStrike(foe)) / DashSpeed, 0.05f);
        // The next attack waits for the dash and a normal attack's time on top, so the next dash
        // doesn't cut into this one.
        CooldownReadyToAttack(
            seconds + CharacterAttackBehavior.ValidateAttackSpeedTime(OwnerModel.GetTotalStatValue(StatType.AttackSpeed))
        );
        Figure?.SetAnimation("dash", loop: true);
        DashAfter(foe, seconds, landed: () => Figure?.SetAnimation(Blow, loop: false));
        return true;
    }

    private void Land()
    {
        if (LiveTarget is not { } foe)
            return;
        // Health is read before and after the blow, so the heal follows what the foe really lost.
        // From 1000 down to 800 that is 200, and at 30 percent each chosen friend gets the full
        // 60. A foe who ends up with more than before counts as 0.
        float before = foe.CurrentHp;
        if (Deal(foe, OwnerModel.MaxHp * Row.DmgPercent / 100, DamageType.MAGIC))
            Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        float taken = Math.Max(before - foe.CurrentHp, 0);
        foreach (var friend in Team.GetListTeamActiveCurrentHealth(OwnerModel.TeamType, Row.NumberBuff))
            Heal(friend, taken * Row.HealPercent / 100);
    }
}

public sealed record Hero3030Skill3Config(
    float ShieldValue,
    float ExtendDmgPercent,
    float Cooldown = 12,
    int NumberBuff = 2,
    float Duration = 6
) : SkillData(NumberBuff, ShieldValue, Duration, ExtendDmgPercent), IHasCooldown
{
    /// <summary>
    /// The firecracker depends on Share alone, so only the shield moves with the Cooldown.
    /// </summary>
    public override Hero3030Skill3Config At(SkillWorth w) =>
        new(Fine(w.OfHealth(w.Hit(Cooldown) * 0.4f)), Tidy(w.OfHealth(40 * w.Share)));
}

/// <summary>Shields himself and the strongest friends, and each of their hits sets off a firecracker.</summary>
public sealed class Hero3030Skill3 : ActiveSkill<Hero3030Skill3Config>
{
    protected override void Strike()
    {
        // Comes first because a shield that finishes takes Bang off its hero. Were the old one
        // left running, a hero chosen again would carry Bang twice.
        StopKept();
        // He is left out before Take, so he uses up no place: if he is the strongest, the next two
        // are still chosen. He gets his shield below without Bang, so his own hits set off
        // nothing.
        foreach (var hero in Strongest(Heroes).Where(hero => hero != OwnerModel).Take(Row.NumberBuff))
        {
            // Hooked only if the shield took hold, since its end is what unhooks it again.
            if (Shield(hero, () => hero.OnDealDamage -= Bang))
                hero.OnDealDamage += Bang;
        }
        Shield(OwnerModel);
    }

    private bool Shield(CharacterModel hero, Action? finished = null) =>
        ApplyAndKeep(
            new ShieldEffectModel(OwnerModel, hero, OwnerModel.MaxHp * Row.ShieldValue / 100, Row.Duration)
            {
                FinishedEvent = finished,
            }
        ) != null;

    private void Bang(Blow blow)
    {
        // The shields may outlast him, but the firecrackers don't. Their damage is measured by his
        // MaxHp, not by that of the hero who hit.
        if (!OwnerModel.IsDead && Hero3030.IsBlow(blow.Source))
            Deal(blow.Target, OwnerModel.MaxHp * Row.ExtendDmgPercent / 100, DamageType.MAGIC);
    }
}

public sealed record Hero3030Skill4Config(
    float ExtendDmgPercent,
    float ReduceStatPercent = 3,
    float ReduceDuration = 5,
    int MaxStack = 5
) : SkillData(ReduceStatPercent, ReduceDuration, MaxStack, ExtendDmgPercent)
{
    public override Hero3030Skill4Config At(SkillWorth w) => new(Fine(w.OfHealth(60 * w.Share)));
}

/// <summary>His hits and those of his lions thin a foe's Armour, and then go right through it. It's the gong.</summary>
public sealed class Hero3030Skill4 : PassiveSkill<Hero3030Skill4Config>
{
    /// <summary>
    /// One pair for him and all his lions: whoever lands the blow, the stacks on a foe grow
    /// together.
    /// </summary>
    private StackedDebuff armour = null!,
        resistance = null!;

    protected override void Begin()
    {
        (armour, resistance) = (Loosen(StatType.Armor), Loosen(StatType.Resistance));
        Teach(OwnerModel);

        // Each new stack sets the whole amount anew from the count: at 3 percent one stack lowers
        // by 3, four by 12, and the full five by 15.
        StackedDebuff Loosen(StatType stat) =>
            new(Row.MaxStack, (foe, count) => Lower(foe, stat, count * Row.ReduceStatPercent, Row.ReduceDuration));
    }

    /// <summary>From now on its blows count too.</summary>
    internal void Teach(CharacterModel unit) =>
        unit.OnDealDamage += blow =>
        {
            // The extra harm below goes out as FromOther, which is no blow, so it can't set itself
            // off again.
            if (!Hero3030.IsBlow(blow.Source))
                return;
            // Asked before the stack is added, so the blow that first loosens a foe does no extra
            // harm, but the next one does.
            if (IsLoose(blow.Target))
                Harm(blow.Target, OwnerModel.MaxHp * Row.ExtendDmgPercent / 100, DamageType.MAGIC, DamageSource.FromOther);
            armour.Add(blow.Target);
            if (HasSpecialSoulbound)
                resistance.Add(blow.Target);
        };

    /// <summary>Whoever has done it.</summary>
    private static bool IsLoose(CharacterModel foe) =>
        foe.StatusEffects.Exists(static effect =>
            !effect.HasFinished && effect.StatusEffectModel is StatDebuffEffectModel { StatType: StatType.Armor }
        );
}

/// <summary>One of the pair from the gate. It has seen Urchin fight from up there, and taken notes.</summary>
public sealed class Pet3030 : HeroPet;

/// <summary>
/// Adds nothing to the skill it comes from; its numbers are those Call passes as spines, and
/// Pet3030Skill2 gets charge in the same way.
/// </summary>
public sealed class Pet3030Skill1 : Hero1002Skill1;

public sealed class Pet3030Skill2 : Hero1002Skill2;

/// <summary>It has stood still for long enough.</summary>
[Serves(CharacterBehaviorType.Patrol, For = typeof(Pet3030))]
public sealed class Pet3030PatrolBehavior : PetPatrolBehavior
{
    protected override (float Least, float Most) Pause => (2, 3.5f);
}
