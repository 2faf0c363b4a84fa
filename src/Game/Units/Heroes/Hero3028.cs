/*
 * Drives a gardener who fights through plants that stay where they are put. Her three planting
 * skills each keep a bed of pets and go through Hero3028.Plant, which creates the plant and, once
 * the fourth skill is learned, lets that skill listen for hits on it. A plant runs its own skill
 * on the config row of the skill that planted it, but takes its strength from the gardener's
 * stats. Two behaviours change how harm lands: hers can pass a hit on to the camomile, and a plant
 * loses one health per hit. The beds are made in Begin, so nothing may read them earlier.
 */
using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Bullets;
using Emberhold.Units.Pets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Heroes;

/// <summary>Pomelle, The Walking Orchard: plants flowers that heal, shoot and guard.</summary>
public sealed class Hero3028 : Hero
{
    /// <summary>Whoever treads on what she has planted hears from her.</summary>
    internal void Plant(HeroPets bed, HeroBaseStats flower, float seconds, SkillData row, Vector2? place = null)
    {
        // The name is put together from the skill's id, so an id of 0 asks for Pet3028S1. Renaming
        // a pet class breaks this without an error from the compiler. If no pet comes back there
        // is nothing to guard.
        if (bed.Call($"Pet3028S{row.SkillId + 1}", new(flower), seconds, place, row) is { } planted)
            Learned<Hero3028Skill4>()?.Guard(planted);
    }
}

/// <summary>Once she has learned to ask for it, her camomile takes what was meant for her.</summary>
[Serves(CharacterBehaviorType.Interactable, For = typeof(Hero3028))]
public sealed class Hero3028InteractableBehavior : CharacterInteractableBehavior
{
    protected override void HandleTakeDamage(DamageInfo hit)
    {
        // The hit is passed on only if the fourth skill is learned and a camomile stands within
        // reach and can be hit. If any of this is missing she takes it herself.
        if (
            Owner.Learned<Hero3028Skill4>() != null
            && Owner.Learned<Hero3028Skill1>()?.Camomile is { IsOutOfReach: false, Interactable: { } camomile }
        )
            camomile.GetHit(hit);
        else
            base.HandleTakeDamage(hit);
    }
}

/// <summary>
/// PetHp counts hits, not health, because a plant loses 1 each time: 4 means it falls at the fourth
/// hit.
/// </summary>
public sealed record Hero3028Skill1Config(
    float HealPercent,
    float Cooldown = 15,
    int PetHp = 4,
    float PetDuration = 8,
    float Interval = 2,
    int NumberDebuffRemove = 1
) : SkillData(PetHp, PetDuration, Interval, HealPercent, NumberDebuffRemove), IHasCooldown
{
    public override Hero3028Skill1Config At(SkillWorth w) => new(Tidy(w.OfResistance(w.Hit(Cooldown) * 0.05f)));
}

/// <summary>Plants a camomile that heals friends and takes off what weakens them, and the next one when this has withered.</summary>
public sealed class Hero3028Skill1 : ActiveSkill<Hero3028Skill1Config>
{
    private HeroPets bed = null!;

    /// <summary>
    /// The bed is made for one plant, so the first is the only one. Null means none is standing.
    /// </summary>
    public CharacterModel? Camomile => bed.Count > 0 ? bed.Pets[0] : null;

    /// <summary>
    /// The cooldown rests while she casts or the camomile stands. If nothing kills it, 8 seconds of
    /// life and 15 of cooldown put about 23 between two plantings.
    /// </summary>
    protected override bool CooldownWaits => IsCasting || bed.Count > 0;

    protected override void Begin() => bed = new(this, 1);

    protected override void Strike()
    {
        // Without the item both extras count as 0, and the plain values of the row hold.
        var apple = SpecialSoulbound<Soulbound600527DataItem>();
        ((Hero3028)Unit).Plant(
            bed,
            new() { Hp = Row.PetHp + (apple?.ExtendHit ?? 0) },
            Row.PetDuration + (apple?.ExtendTime ?? 0),
            Row
        );
    }
}

public sealed record Hero3028Skill2Config(
    float PetAtk,
    float Cooldown = 15,
    int NumberPet = 2,
    int PetHp = 3,
    float PetDuration = 8,
    float PetRange = 5,
    float PetAspd = 1,
    float PoisonChance = 30,
    int DmgTakenAdd = 5,
    float EffectDuration = 4
) : SkillData(NumberPet, PetHp, PetDuration, PetRange, PetAtk, PetAspd, PoisonChance, DmgTakenAdd, EffectDuration), IHasCooldown
{
    public override Hero3028Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) / 20));
}

/// <summary>Plants foxgloves that shoot, and some of their shots poison. They look lovely, and they don't miss.</summary>
public sealed class Hero3028Skill2 : ActiveSkill<Hero3028Skill2Config>
{
    private HeroPets bed = null!;

    /// <summary>
    /// No limit on the bed, so a new cast doesn't have to push out foxgloves that still stand.
    /// </summary>
    protected override void Begin() => bed = new(this, int.MaxValue) { Outlive = true };

    protected override void Strike()
    {
        for (int i = 0; i < Row.NumberPet; i++)
        {
            // Each foxglove gets its own stats object. Damage isn't among the stats set here,
            // since Pet3028S2Skill1 works it out from the gardener for each shot.
            HeroBaseStats foxglove = new()
            {
                Hp = Row.PetHp,
                AttackSpeed = Row.PetAspd,
                AttackRange = Row.PetRange,
            };
            ((Hero3028)Unit).Plant(bed, foxglove, Row.PetDuration, Row);
        }
    }
}

public sealed record Hero3028Skill3Config(
    float HealPercent,
    int PetHp = 2,
    float PetDuration = 6,
    int PetLimit = 2,
    float Interval = 2,
    int NumberBuff = 2
) : SkillData(PetHp, PetDuration, PetLimit, Interval, NumberBuff, HealPercent)
{
    public override Hero3028Skill3Config At(SkillWorth w) => new(Tidy(150 * w.Share));
}

/// <summary>Grows a snowdrop where somebody fell, which heals the weakest.</summary>
public sealed class Hero3028Skill3 : PassiveSkill<Hero3028Skill3Config>
{
    private HeroPets bed = null!;

    protected override void Begin()
    {
        bed = new(this, Row.PetLimit) { Outlive = true };
        // The message comes for deaths anywhere, so Grow has to sort them. Handing over
        // BuildLifetime ties the subscription to this build of the skill.
        MessageManager.Instance.SubscriberGlobal<CharacterDiedMessage>(Grow, BuildLifetime);
    }

    private void Grow(CharacterDiedMessage message)
    {
        var fallen = message.CharacterModel;
        // && binds before ||, so the last test is one condition: on her own side only a fallen
        // hero counts, on the other side anybody does. A full bed turns the death away instead of
        // replacing a snowdrop.
        if (OwnerModel.IsDead || bed.Count >= Row.PetLimit || fallen.TeamType == OwnerModel.TeamType && fallen is not HeroModel)
            return;
        ((Hero3028)Unit).Plant(
            bed,
            new() { Hp = Row.PetHp },
            Row.PetDuration,
            Row,
            GamePlayHelper.GetValidPointInRange(message.SpawnPos, 1)
        );
    }
}

public sealed record Hero3028Skill4Config(
    float DmgPercent,
    float CritChanceReduce = 3,
    float CritDmgReduce = 6,
    float Duration = 5,
    int NumberStack = 5
) : SkillData(DmgPercent, CritChanceReduce, CritDmgReduce, Duration, NumberStack)
{
    public override Hero3028Skill4Config At(SkillWorth w) => new(Tidy(80 * w.Share));
}

/// <summary>Her camomile takes her hits, and whoever hits her plants is hurt and weakened. She has put up a sign. Nobody reads it.</summary>
public sealed class Hero3028Skill4 : PassiveSkill<Hero3028Skill4Config>
{
    private const float AnswerSeconds = 0.1f;

    /// <summary>
    /// Two separate counts, one for each stat. Answer adds to both together.
    /// </summary>
    private StackedDebuff unlucky = null!,
        clumsy = null!;

    protected override void Begin()
    {
        unlucky = Lower(StatType.CritChance, Row.CritChanceReduce);
        clumsy = Lower(StatType.CritDamage, Row.CritDmgReduce);

        // The percentage is for one stack and the effect takes a fraction. At 5 stacks, 3 percent
        // of critical chance becomes 0.15 and 6 percent of critical damage 0.3.
        StackedDebuff Lower(StatType stat, float percent) =>
            new(Row.NumberStack, (foe, count) =>
                new StatDebuffEffectModel(OwnerModel, foe, count * percent / 100, stat, Row.Duration, StatModifyType.TotalBonus)
            );
    }

    /// <summary>
    /// Plant calls this once for each new plant. Those planted before the skill was learned have no
    /// such handler.
    /// </summary>
    internal void Guard(CharacterModel flower) =>
        flower.OnTakeDamage += blow =>
        {
            // There must be somebody to answer, and the listed sources get no answer. Extra has to
            // be among them, because Answer deals its own harm as Extra and could otherwise set
            // off another one.
            if (
                blow.Attacker != null
                && blow.Source
                    is not (
                        DamageSource.FromTrap
                        or DamageSource.FromOther
                        or DamageSource.FromBurn
                        or DamageSource.FromPoison
                        or DamageSource.FromBleed
                        or DamageSource.FromCheat
                        or DamageSource.Expire
                        or DamageSource.Extra
                    )
            )
                After(AnswerSeconds, () => Answer(blow.Attacker), BuildLifetime);
        };

    private void Answer(CharacterModel foe)
    {
        Harm(foe, PercentOf(StatType.Damage, Row.DmgPercent), OwnerModel.DamageType, DamageSource.Extra);
        StatusVfx.Strike(OwnerModel, "hit-{element}", foe);
        // The harm above may have killed him, and the dead get no stacks.
        if (foe.IsDead)
            return;
        unlucky.Add(foe);
        clumsy.Add(foe);
    }
}

/// <summary>What she plants. It stays where it is, and each hit, however hard, takes one petal.</summary>
public abstract class Pet3028 : HeroPet
{
    /// <summary>What it does is her doing.</summary>
    internal CharacterModel Gardener => ((HeroPetModel)CharacterModel).OwnerModel!;

    /// <summary>Heals are lost on it, so nobody may take it for the weakest of the team.</summary>
    public override bool IsMate => false;

    /// <summary>
    /// The base goes first, because the lines after it work on the model and behaviours of a plant
    /// that has been built.
    /// </summary>
    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        // Rooted from the start, and again by the handler below each time a hard CC stops, since
        // that may have taken the root away as well.
        CharacterModel.StartGettingRoot();
        // Whoever frees it from everything else leaves it its roots.
        CharacterModel.HardCCStoppedEvent += _ => CharacterModel.StartGettingRoot();
        // Healing, regeneration or a shield would let the plant stand more hits than its Hp says,
        // so it refuses them from everybody.
        StatusEffectType[] strange =
        [
            StatusEffectType.Heal,
            StatusEffectType.Regen,
            StatusEffectType.Root,
            StatusEffectType.Shield,
        ];
        Interactable!.GetAffectStatus(
            new BlockApplyEffectModel(CharacterModel, CharacterModel, strange, -1) { Vfx = "" },
            isInnate: true
        );
    }

    /// <summary>
    /// Null leaves the plant without a patrol behaviour, so it doesn't wander. Other types are made
    /// as usual.
    /// </summary>
    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        type == CharacterBehaviorType.Patrol ? null : base.GetBehaviorByType(type, model);
}

[Serves(CharacterBehaviorType.Interactable, For = typeof(Pet3028))]
public sealed class Pet3028InteractableBehavior : CharacterInteractableBehavior
{
    /// <summary>
    /// The damage worked out is dropped and 1 passed on instead, so a foxglove with 3 health falls
    /// at the third hit, whether that was worth 5 or 5000.
    /// </summary>
    protected override void DebuffHp(in DamageInfo hit, float damageTaken) => base.DebuffHp(hit, 1);
}

/// <summary>The camomile.</summary>
public sealed class Pet3028S1 : Pet3028;

/// <summary>The foxglove.</summary>
public sealed class Pet3028S2 : Pet3028;

/// <summary>The snowdrop.</summary>
public sealed class Pet3028S3 : Pet3028;

/// <summary>Good for everything, and for everybody.</summary>
public sealed class Pet3028S1Skill1 : ActiveSkill<Hero3028Skill1Config>
{
    /// <summary>
    /// It heals and cleanses, so it has to work with no foe about.
    /// </summary>
    public override bool NeedsTarget => false;

    /// <summary>
    /// The row is shared with the planting skill, whose Cooldown of 15 is the gardener's. The
    /// plant's own rhythm is Interval, 2 seconds.
    /// </summary>
    protected override void Begin() => InitSkillCooldown(Row.Interval);

    protected override void Strike()
    {
        var gardener = ((Pet3028)Unit).Gardener;
        // Measured by her Resistance, not the plant's: 200 at 50 percent heals each friend by 100.
        float heal = gardener.GetTotalStatValue(StatType.Resistance) * Row.HealPercent / 100;
        foreach (var friend in Friends)
            Apply(new HealEffectModel(gardener, friend, heal));
        // IsMate is false for plants, so they are gathered separately here, from whichever of her
        // beds they come. They are only cleansed, not healed, as they refuse healing anyway.
        var flowers = FieldUnits
            .Instance.All.OfType<Pet3028>()
            .Where(flower => flower.Gardener == gardener && !flower.CharacterModel.IsDead)
            .Select(flower => flower.CharacterModel);
        foreach (var friend in Friends.Concat(flowers))
            friend.ClearRandomDebuffEffect(Row.NumberDebuffRemove);
    }
}

/// <summary>Its shots are hers, and some of them are bad for one's health.</summary>
public sealed class Pet3028S2Skill1 : ShotSkill<Hero3028Skill2Config>
{
    protected override bool Fire(DamageInfo shot)
    {
        var gardener = ((Pet3028)Unit).Gardener;
        float damage = gardener.GetTotalStatValue(StatType.Damage) * Row.PetAtk / 100;
        // The shot is built anew with the gardener as its attacker, so the harm counts as hers.
        // Only the target is taken from the shot handed in.
        var hit = gardener.GetDamageInfo(damage, gardener.DamageType, DamageSource.FromSkill_3, gardener, shot.Target);
        Shoot(new StraightProjectile { OnHit = Sting }, hit);
        return true;

        void Sting(CharacterModel foe)
        {
            // One roll decides for both effects, so they come together or not at all.
            if (!Luck(Row.PoisonChance))
                return;
            // The f matters: DmgTakenAdd is an int, and 5 / 100 in whole numbers would be 0
            // instead of 0.05.
            Apply(new DmgTakenAddEffectModel(gardener, foe, DamageType.ANY, Row.DmgTakenAdd / 100f, Row.EffectDuration));
            Apply(new PoisonEffectModel(gardener, foe, Row.EffectDuration));
        }
    }
}

/// <summary>It looks after the weakest.</summary>
public sealed class Pet3028S3Skill1 : ActiveSkill<Hero3028Skill3Config>
{
    public override bool NeedsTarget => false;

    /// <summary>
    /// As with the camomile, the plant's rhythm is the row's Interval.
    /// </summary>
    protected override void Begin() => InitSkillCooldown(Row.Interval);

    protected override void Strike()
    {
        var gardener = ((Pet3028)Unit).Gardener;
        // Heroes at full health are left out first, so no heal goes to them. The order is by
        // health left, not by share: 200 of 250 comes before 300 of 3000. If fewer are hurt than
        // NumberBuff, fewer are healed.
        foreach (
            var hero in Heroes.Where(hero => hero.CurrentHp < hero.MaxHp).OrderBy(hero => hero.CurrentHp).Take(Row.NumberBuff)
        )
            Apply(new HealEffectModel(gardener, hero, gardener.GetTotalStatValue(StatType.Damage) * Row.HealPercent / 100));
    }
}
