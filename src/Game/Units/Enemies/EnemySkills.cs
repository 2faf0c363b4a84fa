using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Enemies;

/// <summary>Heals the friend who needs it most, and only when somebody does.</summary>
public abstract class HealSkill<T> : ActiveSkill<T>
    where T : SkillData
{
    private RangeUnit friends = null!;
    private CharacterModel? weakest;

    protected abstract float Reach { get; }

    /// <summary>Whom it looks at; when nothing would heal him, it does nothing.</summary>
    protected abstract CharacterModel? Choose(RangeUnit friends);

    protected abstract float Amount { get; }

    protected override void Begin() => friends = AlliesIn(Reach);

    private bool FindWeakest() => (weakest = Choose(friends)) is { CanHeal: true };

    public override bool CheckCondition() => base.CheckCondition() && FindWeakest();

    protected override void Strike()
    {
        // Another one may have healed him meanwhile.
        if (weakest is { CanHeal: true } || FindWeakest())
            Heal(weakest!, Amount);
    }
}

/// <summary>Nothing of one kind of damage gets through to the foe and its friends for a while.</summary>
public abstract class WardSkill<T> : ActiveSkill<T>
    where T : SkillData
{
    protected void Ward(RangeUnit friends, int most, DamageType type, float seconds)
    {
        foreach (var friend in friends.Targets.Take(most).Prepend(OwnerModel).ToArray())
        {
            EmptyBuffEffectModel ward = new(OwnerModel, friend, seconds)
            {
                FinishedEvent = () => friend.OnCalculateTakeDamage -= Stop,
                Vfx = "shield",
            };
            if (Apply(ward) != null)
                friend.OnCalculateTakeDamage += Stop;
        }

        void Stop(ref float damage, ref DamageInfo hit)
        {
            if (hit.DamageType == type)
                damage = 0;
        }
    }
}

/// <summary>Up, down or aside: how large foes see the world.</summary>
internal static class Sides
{
    private const float Steep = 0.7f;

    /// <summary>The side on which somebody stands, or the one to which the unit looks.</summary>
    public static Vector2 Towards(CharacterModel unit, CharacterModel? target)
    {
        var way = ((target?.PosWorld ?? unit.PosWorld + unit.FaceDirection) - unit.PosWorld).Direction();
        return MathF.Abs(way.Y) > Steep ? new(0, MathF.Sign(way.Y)) : new(way.X < 0 ? -1 : 1, 0);
    }
}

/// <summary>Breathes to one side for a while. Whoever walks out of it is safe.</summary>
public abstract class BreathSkill<T> : ChannelSkill<T>
    where T : SkillData
{
    private RangeUnit near = null!;
    private Vector2 way;

    protected abstract float Reach { get; }

    /// <summary>It draws breath when somebody is so near.</summary>
    protected virtual float Nearness => Reach;

    /// <summary>Of the unit's Damage, each time.</summary>
    protected abstract float Percent { get; }

    protected override void Begin() => near = FoesIn(Nearness);

    public override bool CheckCondition() => base.CheckCondition() && !near.IsEmpty;

    protected override void Execute()
    {
        // Its target may still be far away, and on another side than those who are near.
        var target = LiveTarget is { } own && near.Targets.Contains(own) ? own : near.GetClosestTarget(OwnerModel.PosWorld);
        way = Sides.Towards(OwnerModel, target);
        if (target != null)
            OwnerModel.Face(target.PosWorld - OwnerModel.PosWorld);
        base.Execute();
    }

    protected override void Warn(float seconds) => Indicator.Sector(OwnerModel.PosWorld, way * Reach, seconds, CastLifetime);

    protected override void Open()
    {
        PlayVfx("cone-{element}", OwnerModel.PosWorld + OwnerModel.EffectMidPosition, Reach, aim: way).Until(CastLifetime);
    }

    protected override void Tick()
    {
        foreach (var foe in FoesAhead(way * Reach))
            Hit(foe, Percent);
    }
}

/// <summary>Lets things come down on the leader one after the other, wherever he goes meanwhile.</summary>
public abstract class RainSkill<T> : ActiveSkill<T>
    where T : SkillData
{
    protected abstract int Number { get; }
    protected abstract float Pause { get; }

    protected sealed override void Strike()
    {
        for (int i = 0; i < Number; i++)
            After(i * Pause + 0.01f, Fall, FightLifetime);
    }

    private void Fall()
    {
        if (Team.Leader is { } leader)
            Fall(leader.PosWorld);
    }

    protected abstract void Fall(Vector2 leader);
}

/// <summary>Something comes down on a marked place. Whoever has left it by then is safe.</summary>
public sealed class Blast : StaticObject
{
    public Blast() => (Warns, Impact, ExpireTime) = (true, "burst-{element}", 3);
}

/// <summary>Foes that other foes bring along.</summary>
internal static class Spawns
{
    public static void Call(CharacterModel parent, SpiderSpawn kind, IReadOnlyList<ResourceData> drops, Action? died)
    {
        var place = GamePlayHelper.GetValidPointInRange(parent.PosWorld, 1.2f);
        StatusVfx.Play(parent, "appear", place);
        if (UnitsManager.Instance.CreateEnemy(kind.ChildId, parent.Level, place, drops)?.Get<Character>() is { } child)
        {
            child.DropIn();
            child.CharacterModel.DeathEvent += _ => died?.Invoke();
        }
        else
            died?.Invoke();
    }

    public static List<ResourceData> Draw(DropRewardMinMax reward) =>
        !RandomUtils.GetBool(reward.DropRate)
            ? []
            :
            [
                .. reward
                    .PossibleReward.Where(item => RandomUtils.GetBool(item.Rate))
                    .Select(item => new ResourceData(
                        ResourceType.Money,
                        (int)item.MoneyType,
                        RandomUtils.Range(item.NumberMin, item.NumberMax)
                    )),
            ];
}
