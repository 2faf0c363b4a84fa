namespace Emberhold.Units.States;

/// <summary>Who puts the mark: a unit, or one of its skills.</summary>
public enum MarkType
{
    None = 0,
    Mark2006 = 1,
    Mark2007 = 2,
    Mark2011Skill3 = 3,
    Mark3002 = 4,
    Mark3003 = 5,
    Mark3005 = 6,
    Mark3009Skill2 = 7,
    Mark3009Skill4 = 8,
    Mark3011Skill1 = 9,
    Mark3012Skill4 = 10,
    Mark3014Skill4 = 11,
    Mark3015 = 12,
    Mark3016Skill3 = 13,
    Mark3020 = 14,
    Mark3023 = 15,
    Mark6007 = 16,
    Mark10022 = 17,
    Mark9911Skill1 = 18,
    Mark9911Skill3 = 19,
}

/// <summary>Counts something on a unit for a skill, which acts when there is enough of it.</summary>
/// <param name="limit">The most it counts to; 0 or less is without limit.</param>
public sealed class MarkEffectModel(
    CharacterModel? sender,
    CharacterModel target,
    MarkType markType,
    float lifeTime,
    int numberStack = 1,
    int limit = -1
) : StatusEffectModel(StatusEffectType.Mark, sender, target, lifeTime)
{
    public MarkType MarkType { get; } = markType;
    public int NumberStack { get; } = numberStack;
    public int Limit { get; } = limit;
    internal override string Details => $"{MarkType}: {NumberStack} | ";

    internal override StatusEffect Make() => new MarkEffect(this);
}

public sealed class MarkEffect(MarkEffectModel model) : StatusEffect<MarkEffectModel>(model)
{
    private Action<CharacterModel, int>? beforeComplete;

    public MarkType MarkType => Model.MarkType;

    /// <summary>Skills take from it what they use up.</summary>
    public int NumberStack { get; set; }

    public void AddStack(int stack, bool canResetDuration)
    {
        if (HasFinished)
            return;
        if (canResetDuration)
            Restart();
        NumberStack = Model.Limit > 0 ? Math.Min(NumberStack + stack, Model.Limit) : NumberStack + stack;
    }

    /// <summary>Told the unit and the count just before the mark ends.</summary>
    public void SetOnBeforeComplete(Action<CharacterModel, int>? callback) => beforeComplete = callback;

    protected override void Begin()
    {
        NumberStack = 0;
        AddStack(Model.NumberStack, canResetDuration: false);
        MarkRow.ShowOn(Carrier, this);
    }

    protected override void End()
    {
        beforeComplete?.Invoke(Carrier, NumberStack);
        NumberStack = 0;
        MarkRow.HideOn(Carrier, this);
    }
}
