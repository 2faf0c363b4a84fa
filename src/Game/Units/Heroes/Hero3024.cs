/*
 * Lets a hero draw a prize and call helping cats, and gives the cats their own behaviours and
 * skills. Hero3024Skill1 draws in Execute, then calls the cat in Strike and hands out the gifts,
 * which last until she stops walking. The other three skills build on KittenSkill, which calls one
 * kitten at a time through HeroPets and passes its own Row along, so that the skills of the
 * shooting and the healing kitten read the same records as the skills that call them. Kind carries
 * the name of the kitten's class.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Pets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Lotta, The Luckiest Granny Alive: pulls a lever for luck, and calls cats that help.

public sealed record Hero3024Skill1Config(
    float BuffAtkPercent,
    float BuffArmorPercent,
    float BuffResPercent,
    float BuffShieldPercent,
    float Cooldown = 20,
    float PetDuration = 10,
    float StatPercent = 40,
    float BuffAtkChance = 30,
    float BuffArmorResChance = 30,
    float BuffShieldChance = 30,
    float AllBuffChance = 10
)
    : SkillData(
        PetDuration,
        StatPercent,
        BuffAtkPercent,
        BuffArmorPercent,
        BuffShieldPercent,
        BuffAtkChance,
        BuffArmorResChance,
        BuffShieldChance,
        AllBuffChance
    ),
        IHasCooldown
{
    public override Hero3024Skill1Config At(SkillWorth w) =>
        new(
            BuffAtkPercent: Tidy(w.Boost(Cooldown, PetDuration) / 2),
            BuffArmorPercent: Tidy(w.Boost(Cooldown, PetDuration) / 2),
            BuffResPercent: Tidy(w.Boost(Cooldown, PetDuration) / 2),
            BuffShieldPercent: Tidy(w.OfHealth(w.Hit(Cooldown) * 0.4f))
        );
}

/// <summary>Gives all friends what the lever says, and lets her cat fight for a while. It always comes to something.</summary>
public sealed class Hero3024Skill1 : ActiveSkill<Hero3024Skill1Config>
{
    /// <summary>
    /// The order must be that of the chances in Execute, which picks by index. Gifts and the name
    /// of the slot effect go by these words, so a new name has to change there too.
    /// </summary>
    private static readonly string[] Prizes = ["attack", "armour", "health", "jackpot"];

    private TimedForm walk = null!;
    private HeroPets cat = null!;
    private string prize = "";

    protected override bool IsOutOfReach => true;
    protected override bool CooldownWaits => IsCasting || walk.IsOn;

    protected override void Begin()
    {
        cat = new(this, 1);
        // Everything of one ride ends here together: the gifts, the cat and the human look. Time
        // running out and the cat's death both lead to it.
        walk = new(this, off: () =>
        {
            StopKept();
            cat.End();
            PlayVfx("pop", OwnerModel);
        }) { Look = "human" };
    }

    public override bool CheckCondition() => base.CheckCondition() && !walk.IsOn;

    protected override void Execute()
    {
        // By default 30, 30, 30 and 10, so one draw in ten is the jackpot. It is drawn before the
        // cast goes on, as the effect shows it and Strike hands it out.
        prize = Prizes[
            RandomUtils.RandomChoiceFollowingDistribution([
                Row.BuffAtkChance,
                Row.BuffArmorResChance,
                Row.BuffShieldChance,
                Row.AllBuffChance,
            ])
        ];
        PlayVfx($"slot-{prize}", OwnerModel);
        Audio.Play("slot-machine");
        base.Execute();
    }

    protected override void Strike()
    {
        // Without a cat there is no walk, and so nothing to end the gifts, so none are given.
        if (cat.Call("Pet3024S1", new(Strength), Row.PetDuration, OwnerModel.PosWorld) is not { } pet)
            return;
        walk.Begin(Row.PetDuration);
        Figure?.SetAnimation("jump", loop: false, "idle", loopAnimEnd: true);
        pet.DeathEvent += _ =>
        {
            // She sits on it again: there is only one.
            pet.Character?.Animation?.SetVisible(false);
            walk.End();
        };
        if (SpecialSoulbound<Soulbound600523DataItem>() is { } mouse)
            Apply(
                new ShieldEffectModel(OwnerModel, pet, PercentOf(StatType.Health, mouse.ShieldValue), -1) { IgnoreBlock = true }
            );
        // Gifts builds new effects for each friend. They have -1 for their time and are kept, so
        // the end of the walk stops them.
        foreach (var friend in Friends)
        foreach (var gift in Gifts(friend))
        {
            // A prize is a prize: nobody takes it away.
            gift.IgnoreBlock = true;
            ApplyAndKeep(gift);
        }
    }

    /// <summary>What the cat has of hers.</summary>
    private HeroBaseStats Strength =>
        HeroPets.ShareOf(OwnerModel, Row.StatPercent) with
        {
            AttackSpeed = OwnerModel.GetTotalStatValue(StatType.AttackSpeed),
            CritChance = Chance(StatType.CritChance),
            CritDamage = Chance(StatType.CritDamage),
            LifeSteal = Chance(StatType.LifeSteal),
            DodgeChance = Chance(StatType.DodgeChance),
        };

    /// <summary>Rows tell chances in percent.</summary>
    private float Chance(StatType stat) => OwnerModel.GetTotalStatValue(stat) * Row.StatPercent;

    /// <summary>
    /// The jackpot passes all three checks and yields four effects for a friend: Damage, Armor,
    /// Resistance and a shield. Otherwise armour yields two and the other prizes one.
    /// </summary>
    private IEnumerable<StatusEffectModel> Gifts(CharacterModel friend)
    {
        bool isJackpot = prize == "jackpot";
        if (isJackpot || prize == "attack")
            yield return Raise(friend, StatType.Damage, Row.BuffAtkPercent, -1);
        if (isJackpot || prize == "armour")
        {
            yield return Raise(friend, StatType.Armor, Row.BuffArmorPercent, -1);
            yield return Raise(friend, StatType.Resistance, Row.BuffResPercent, -1);
        }
        if (isJackpot || prize == "health")
            yield return new ShieldEffectModel(OwnerModel, friend, PercentOf(StatType.Health, Row.BuffShieldPercent), -1);
    }
}

/// <summary>Calls one of her kittens. It can't be called again before it has left.</summary>
public abstract class KittenSkill<T> : ActiveSkill<T>
    where T : SkillData
{
    private HeroPets kitten = null!;

    protected abstract string Kind { get; }
    protected abstract float Seconds { get; }

    /// <summary>Some do more than run along.</summary>
    protected virtual HeroBaseStats Stats =>
        new()
        {
            Hp = OwnerModel.MaxHp,
            MoveSpeed = OwnerModel.GetTotalStatValue(StatType.MoveSpeed),
            DamageType = OwnerModel.DamageType,
        };

    /// <summary>
    /// The cooldown stands still while the kitten is here, so 10 for the kitten and 20 for the
    /// cooldown add up instead of overlapping.
    /// </summary>
    protected sealed override bool CooldownWaits => IsCasting || kitten.Count > 0;

    protected override void Begin() => kitten = new(this, 1);

    /// <summary>
    /// Sealed, so that no kind of kitten can be called twice at once.
    /// </summary>
    public sealed override bool CheckCondition() => base.CheckCondition() && kitten.Count == 0;

    /// <summary>
    /// Stats is read at this moment, so later changes of her values don't reach a kitten already
    /// called. An override has to call this, or no kitten comes.
    /// </summary>
    protected override void Strike() => kitten.Call(Kind, new(Stats), Seconds, rows: Row);
}

public sealed record Hero3024Skill2Config(
    float BuffAspdPercent,
    float Cooldown = 20,
    float PetDuration = 10,
    float NumberBuff = 2,
    float DodgeChance = 10
) : SkillData(PetDuration, NumberBuff, DodgeChance, BuffAspdPercent), IHasCooldown
{
    public override Hero3024Skill2Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, PetDuration) * 0.35f));
}

/// <summary>Calls Clover, who brings dodges and speed to the strongest.</summary>
public sealed class Hero3024Skill2 : KittenSkill<Hero3024Skill2Config>
{
    protected override string Kind => "Pet3024S2";
    protected override float Seconds => Row.PetDuration;

    protected override void Strike()
    {
        // Takes off the old raises before Strongest picks, so they can't sway the choice.
        StopKept();
        // The cast cuts off fractions, and with fewer friends than NumberBuff all of them are
        // taken.
        foreach (var friend in Strongest(Friends).Take((int)Row.NumberBuff))
        {
            ApplyAndKeep(Raise(friend, StatType.DodgeChance, Row.DodgeChance, Row.PetDuration));
            ApplyAndKeep(Raise(friend, StatType.AttackSpeed, Row.BuffAspdPercent, Row.PetDuration));
        }
        base.Strike();
    }
}

public sealed record Hero3024Skill3Config(
    float BonusDmgPercent,
    float Cooldown = 20,
    float PetDuration = 10,
    float Interval = 2,
    float AddDmgTakenPercent = 8,
    float AddDmgTakenDuration = 3
) : SkillData(PetDuration, Interval, BonusDmgPercent, AddDmgTakenPercent, AddDmgTakenDuration), IHasCooldown
{
    public override Hero3024Skill3Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(Cooldown) * 0.03f)));
}

/// <summary>Calls Cherry, who shoots, and whoever is hit takes more harm.</summary>
public sealed class Hero3024Skill3 : KittenSkill<Hero3024Skill3Config>
{
    protected override string Kind => "Pet3024S3";
    protected override float Seconds => Row.PetDuration;

    /// <summary>
    /// Her Resistance becomes the kitten's Damage, while Hp, MoveSpeed and DamageType stay as
    /// KittenSkill sets them.
    /// </summary>
    protected override HeroBaseStats Stats =>
        base.Stats with
        {
            Damage = PercentOf(StatType.Resistance, Row.BonusDmgPercent),
            AttackSpeed = Row.Interval,
            AttackRange = OwnerModel.GetTotalStatValue(StatType.AttackRange),
        };
}

public sealed record Hero3024Skill4Config(
    float HealPercent,
    float Cooldown = 20,
    float PetDuration = 10,
    float Interval = 2,
    float CooldownReduce = 0.5f,
    float NumberCooldownReduce = 2
) : SkillData(PetDuration, Interval, HealPercent, NumberCooldownReduce, CooldownReduce), IHasCooldown
{
    public override Hero3024Skill4Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(Cooldown) * 0.08f)));
}

/// <summary>Calls Jingle, who heals everybody and shortens the cooldowns of the strongest.</summary>
public sealed class Hero3024Skill4 : KittenSkill<Hero3024Skill4Config>
{
    protected override string Kind => "Pet3024S4";
    protected override float Seconds => Row.PetDuration;
}

/// <summary>The very cat that she rode, in its own colours.</summary>
public sealed class Pet3024S1 : HeroPet
{
    /// <summary>
    /// Asks for the pet form of her own look, so it needs a HeroPetModel with an owner.
    /// </summary>
    protected override string OwnLook => ArtBaker.Book.InForm(((HeroPetModel)CharacterModel).OwnerModel!.Look, "pet");
}

/// <summary>Nobody finds or hurts a kitten.</summary>
public abstract class Kitten : HeroPet
{
    public override bool IsMate => false;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        CharacterModel.KeepOutOfReach(BuildLifetime);
    }

    /// <summary>
    /// Null leaves the kitten without a health bar; the other types go to the base.
    /// </summary>
    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type == CharacterBehaviorType.DisplayHealthBar ? null : base.GetBehaviorByType(type, model);
}

public sealed class Pet3024S2 : Kitten;

/// <summary>
/// KittenPatrolBehavior doesn't serve her, as she has to find foes to shoot at.
/// </summary>
public sealed class Pet3024S3 : Kitten;

public sealed class Pet3024S4 : Kitten;

/// <summary>Those who don't shoot leave the foes alone.</summary>
[Serves(CharacterBehaviorType.Patrol, For = typeof(Pet3024S2))]
[Serves(CharacterBehaviorType.Patrol, For = typeof(Pet3024S4))]
public sealed class KittenPatrolBehavior : PetPatrolBehavior
{
    /// <summary>
    /// With a sight of 0 no foe is near enough to draw her.
    /// </summary>
    protected override float Sight => 0;
    protected override (float Least, float Most) Pause => (2, 3.5f);
}

/// <summary>She rings on time, wherever she is going.</summary>
[Serves(CharacterBehaviorType.ExecuteSkill, For = typeof(Pet3024S4))]
public sealed class Pet3024S4ExecuteSkillBehavior : CharacterExecuteSkillBehavior
{
    protected override bool StopsToCast => true;
}

public sealed class Pet3024S3Skill1 : ShotSkill<Hero3024Skill3Config>
{
    protected override bool Fire(DamageInfo shot)
    {
        // Stain goes in as a delegate, because the nested class has no skill to call it on.
        Shoot(new Cherries(Stain) { Look = "shot-cherries" }, shot);
        return true;
    }

    private void Stain(CharacterModel foe) => Apply(TakesMore(foe, Row.AddDmgTakenPercent, Row.AddDmgTakenDuration));

    /// <summary>They stain first, and hit harder by it.</summary>
    private sealed class Cherries(Action<CharacterModel> stain) : StraightProjectile
    {
        /// <summary>
        /// The order matters: with 8 percent more harm already on the foe, a shot of 100 lands as
        /// about 108.
        /// </summary>
        protected override void Strike(CharacterModel unit, bool showsImpact = true)
        {
            stain(unit);
            base.Strike(unit, showsImpact);
        }
    }
}

public sealed class Pet3024S4Skill1 : ActiveSkill<Hero3024Skill4Config>
{
    public override bool NeedsTarget => false;

    /// <summary>
    /// Uses Interval, 2 by default, as the record's Cooldown of 20 belongs to the skill that calls
    /// the kitten.
    /// </summary>
    protected override void Begin() => InitSkillCooldown(Row.Interval);

    protected override void Strike()
    {
        // The hero's Resistance is read anew for each heal, and she counts as the one who heals.
        // Resistance 50 and HealPercent 40 make 20.
        var master = ((HeroPetModel)OwnerModel).OwnerModel!;
        float heal = master.GetTotalStatValue(StatType.Resistance) * Row.HealPercent / 100;
        var friends = Strongest(Friends);
        // Everybody is healed, but only the first places get the shorter cooldown: with 2, the
        // indexes 0 and 1, the two strongest. So the order from Strongest has to stay.
        foreach (var (i, friend) in friends.Index())
        {
            Apply(new HealEffectModel(master, friend, heal));
            if (i < Row.NumberCooldownReduce)
                Apply(new CooldownReduceEffectModel(master, friend, Row.CooldownReduce));
        }
    }
}
