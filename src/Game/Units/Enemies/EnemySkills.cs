using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Heals the friend who needs it most, and only when somebody does.</summary>
public abstract class HealSkill<T> : ActiveSkill<T> where T : SkillData
{
    private CharacterModel? weakest;

    /// <summary>Whom it looks at; when he is unhurt, nobody is healed.</summary>
    protected abstract CharacterModel? Choose();

    protected abstract float Amount { get; }

    private bool FindWeakest() => (weakest = Choose()) is { IsDead: false } friend && friend.CurrentHp < friend.MaxHp;

    public override bool CheckCondition() => base.CheckCondition() && FindWeakest();

    protected override void Strike()
    {
        if (weakest is { IsDead: false } || FindWeakest()) Apply(new HealEffectModel(OwnerModel, weakest!, Amount));
    }
}

/// <summary>Goes on for a while after its first blow and does the same again every interval. What breaks off the cast ends it.</summary>
public abstract class ChannelSkill<T> : ActiveSkill<T> where T : SkillData
{
    protected abstract float Duration { get; }
    protected abstract float Interval { get; }

    protected override float GetDurationSkill() => base.GetDurationSkill() + Duration;

    protected sealed override void Strike()
    {
        Figure?.SetAnimation(AnimName, loop: true);
        Channel(Math.Max(1, (int)MathF.Ceiling(Duration / Interval - 0.001f)));
    }

    private void Channel(int left)
    {
        Tick();
        if (left > 1) After(Interval, () => Channel(left - 1));
    }

    protected abstract void Tick();
}
