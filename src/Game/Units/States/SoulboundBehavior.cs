using Emberhold.Config;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Heroes;
using Emberhold.Units.Skills;

namespace Emberhold.Units.States;

/// <summary>
/// The soulbound item that a hero wears in a battle. Those that suit everybody
/// act by themselves. One that was made for a hero changes one of his skills:
/// the skill gets to know it, reads its row and says <see cref="Execute"/>
/// when it uses it. Most need no class, since their row says it all.
/// </summary>
public class SoulboundBehavior : Component
{
    private SoulboundData data = null!;

    protected CharacterModel OwnerModel { get; private set; } = null!;

    /// <summary>The hero it was made for.</summary>
    public int VictimId => data.VictimHero;

    /// <summary>Told the row, once the skills are there.</summary>
    public event Action<SoulboundData>? OnDoneLoadData;

    /// <summary>Its numbers; percents are whole.</summary>
    public T? GetSoulboundData<T>()
        where T : SoulboundData => data as T;

    /// <summary>The skill uses the item.</summary>
    public virtual void Execute() { }

    internal void Init(CharacterModel owner, SoulboundData data) => (OwnerModel, this.data) = (owner, data);

    internal void SkillsAreThere() => OnDoneLoadData?.Invoke(data);

    protected T Row<T>()
        where T : SoulboundData => (T)data;
}

/// <summary>Now and then the skill is ready again at once, and then not for a while.</summary>
public sealed class Soulbound600501Behavior : SoulboundBehavior
{
    private double readyAt;

    public bool CanTrigger => Time.Now >= readyAt && RandomUtils.GetBool(Row<Soulbound600501DataItem>().TriggerChance / 100);

    public override void Execute() => readyAt = Time.Now + Row<Soulbound600501DataItem>().Cooldown;
}

public sealed class Soulbound600502Behavior : SoulboundBehavior
{
    /// <summary>Rolled for each blow.</summary>
    public float GetBonusArmorPenetration() =>
        RandomUtils.GetBool(Row<Soulbound600502DataItem>().TriggerChance / 100)
            ? Row<Soulbound600502DataItem>().ArmorPenetration / 100
            : 0;
}

public sealed class Soulbound600503Behavior : SoulboundBehavior
{
    /// <summary>A shield for the hero.</summary>
    public override void Execute()
    {
        var row = Row<Soulbound600503DataItem>();
        OwnerModel.Interactable?.GetAffectStatus(
            new ShieldEffectModel(OwnerModel, OwnerModel, row.ShieldPercent * OwnerModel.MaxHp / 100, row.Duration)
            {
                IgnoreBlock = true,
            }
        );
    }
}

public sealed class Soulbound600508Behavior : SoulboundBehavior
{
    /// <summary>Multiplies the damage of a blow; rolled for each.</summary>
    public float GetBuffDmg() =>
        RandomUtils.GetBool(Row<Soulbound600508DataItem>().TriggerChance / 100)
            ? Row<Soulbound600508DataItem>().DamageMultiply
            : 1;
}

/// <summary>Brings the soulbound item that a hero wears into the battle.</summary>
[Serves(CharacterBehaviorType.ExecuteSoulbound, For = typeof(Hero))]
public sealed class HeroExecuteSoulboundBehavior : CharacterBehavior
{
    private static readonly Dictionary<string, Type> Classes = Registry.Named<SoulboundBehavior>();

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        int id = ((Hero)Owner).SoulboundId;
        if (id > 0 && Tables.GetData<EquipmentBaseStatConfig>().GetGearConfig(id).HasSpecialEffect)
            Wear(id).Forget();
        return true;
    }

    private async Task Wear(int id)
    {
        if (Tables.GetSoulboundEffect(id) is not { } row)
        {
            Log.Error($"The soulbound item {id} does nothing yet.", OwnerModel);
            return;
        }
        var item = (SoulboundBehavior)(
            Classes.TryGetValue($"Soulbound{id}Behavior", out var type)
                ? Activator.CreateInstance(type)!
                : new SoulboundBehavior()
        );
        item.Init(OwnerModel, row);
        OwnerTransform.Add(item);
        // The next build of the hero may wear another.
        Lifetime.OnEnd(item.Destroy);
        if (row.VictimSkill > 0 && Owner.GetBehavior<CharacterExecuteSkillBehavior>() is { } skills)
        {
            await Wait.Until(() => skills.DoneInitSkill, Lifetime.Token);
            skills.GetSkill(row.VictimSkill - 1)?.SetSoulboundControl(item);
        }
        item.SkillsAreThere();
        ActForEverybody(row, new(OwnerModel, Lifetime));
    }

    private static void ActForEverybody(SoulboundData data, Passives passives)
    {
        var unit = passives.Owner;
        switch (data)
        {
            case Soulbound500500DataItem row:
                passives.ForEachMate(mate =>
                {
                    if (mate is HeroModel && mate != unit)
                        mate.DeathEvent += _ => HealBy(row.HealPercent);
                });
                break;
            case Soulbound500501DataItem row:
                While(health => health >= row.HpTriggerPercent / 100, StatType.Armor, row.ArmorBuffPercent);
                break;
            case Soulbound500502DataItem row:
                ShieldOnce(row);
                break;
            case Soulbound500503DataItem row:
                While(
                    health => health >= row.HpTriggerPercent / 100,
                    StatType.CritDamage,
                    row.CritDamageBuffPercent,
                    StatModifyType.TotalBonus
                );
                break;
            case Soulbound500504DataItem row:
                passives.DealMore(row.MagicDmgBuff, DamageType.MAGIC);
                break;
            case Soulbound500505DataItem row:
                passives.TakeLess(row.MagicTakenReduce, DamageType.MAGIC);
                break;
            case Soulbound500506DataItem row:
                passives.TakeLess(row.PhysicTakenReduce, DamageType.PHYSICS);
                break;
            case Soulbound500507DataItem row:
                While(health => health <= row.HpTriggerPercent / 100, StatType.AttackSpeed, row.AspdBuffPercent);
                break;
            case Soulbound500508DataItem row:
                While(health => health >= row.HpTriggerPercent / 100, StatType.Resistance, row.MagicResBuffPercent);
                break;
            case Soulbound500509DataItem row:
                While(health => health <= row.HpTriggerPercent / 100, StatType.Damage, row.AtkBuffPercent);
                break;
        }

        void HealBy(float percent) => passives.Apply(new HealEffectModel(unit, unit, percent / 100 * unit.MaxHp));

        void While(
            Predicate<float> isInside,
            StatType stat,
            float percent,
            StatModifyType layer = StatModifyType.TotalMultiply
        ) => passives.WhileHealth(isInside, () => new StatBuffEffectModel(unit, unit, percent / 100, stat, -1, layer));

        void ShieldOnce(Soulbound500502DataItem row)
        {
            unit.HealthChangedEvent += Check;

            void Check(HealthChange change)
            {
                if (unit.HpPercent > row.HpTriggerPercent / 100)
                    return;
                ShieldEffectModel shield = new(unit, unit, row.ShieldPercent * unit.MaxHp / 100, -1) { IgnoreBlock = true };
                if (passives.Apply(shield) != null)
                    unit.HealthChangedEvent -= Check;
            }
        }
    }
}
