using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Spindlenook, Spider Nursery: a nest that lets out spiders. Nothing moves it.</summary>
public sealed class Enemy10004 : Enemy
{
    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        CharacterModel.SetSelfBlockCc();
    }
}

/// <summary>Little ones that a nest lets out.</summary>
public sealed record SpiderSpawn(int ChildId, int ChildNumber);

public sealed record Enemy10004Skill1Config(float Cooldown = 12, int Limit = 4) : SkillData, IHasCooldown
{
    public SpiderSpawn[] ArrSpider { get; init; } = [new(10005, 1)];
}

/// <summary>Lets some spiders out at once, and more whenever there is room.</summary>
public sealed class Enemy10004Skill1 : ActiveSkill<Enemy10004Skill1Config>
{
    private int alive;

    protected override void Begin()
    {
        alive = 0;
        After(0.1f, LetOutFirst, FightLifetime);
    }

    /// <summary>Unless somebody was so near that it has begun by itself.</summary>
    private void LetOutFirst()
    {
        if (CheckCondition())
            ExecuteSkill();
    }

    public override bool CheckCondition() => base.CheckCondition() && alive < Row.Limit;

    protected override void Strike() => LetOut();

    private void LetOut()
    {
        foreach (var kind in Row.ArrSpider)
            for (int i = 0; i < kind.ChildNumber && alive < Row.Limit; i++)
            {
                alive++;
                Spawns.Call(OwnerModel, kind, [], () => alive--);
            }
    }
}

public sealed record Enemy10004Skill2Config(float Interval = 3, float TriggerChance = 25) : SkillData
{
    public SpiderSpawn[] ArrSpider { get; init; } = [new(10005, 1), new(10006, 1), new(10007, 1)];
    public DropRewardMinMax Reward { get; init; } = new(0.2f, [new(0.5f, MoneyType.Gold, 200, 400)]);
}

/// <summary>Once somebody has hit the nest, its whole family may come out.</summary>
public sealed class Enemy10004Skill2 : PassiveSkill<Enemy10004Skill2Config>
{
    private bool isWoken;

    protected override void Begin()
    {
        isWoken = false;
        OwnerModel.OnTakeDamage += _ =>
        {
            if (isWoken)
                return;
            isWoken = true;
            After(Row.Interval, Roll, FightLifetime);
        };
    }

    private void Roll()
    {
        if (!Luck(Row.TriggerChance))
        {
            After(Row.Interval, Roll, FightLifetime);
            return;
        }
        foreach (var kind in Row.ArrSpider)
            for (int i = 0; i < kind.ChildNumber; i++)
                Spawns.Call(OwnerModel, kind, Spawns.Draw(Row.Reward), null);
    }
}
