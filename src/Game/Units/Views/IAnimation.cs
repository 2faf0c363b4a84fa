namespace Emberhold.Units.Views;

/// <summary>What a unit can be seen doing.</summary>
public enum AnimationType
{
    Idle = 0,
    MeleeAttack = 1,
    RangeAttack = 2,
    Move = 3,
    Die = 4,
    Skill1 = 5,
    Skill2 = 6,
    Skill3 = 7,
    Skill4 = 8,
    EarnWood = 9,
    EarnMine = 10,
    Skill1Extend = 11,
    Appear = 12,
    End = 13,
    Jump = 14,
}

public enum Direction
{
    Up = 0,
    Down = 1,
    Left = 2,
    Right = 3,
    UpOrDown = 4,
    LeftOrRight = 5,
}

/// <summary>How the game moves a figure. Behaviours ask the unit's object for it and do without when there is none.</summary>
public interface IAnimation
{
    bool IsVisible { get; }
    void SetVisible(bool isVisible);
    void SetFlip(bool isFaceRight);
    void SetSkin(UnitModel unit);

    /// <summary>Of the whole figure, apart from each animation's own; 0 freezes it.</summary>
    float Speed { get; set; }

    /// <summary>Multiplies the figure's colours, alpha included.</summary>
    Vector4 ColorTint { get; set; }

    /// <summary>Adds a colour to the figure for a moment, as when it is hit. The latest flash wins.</summary>
    void Flash(Vector4 tint, float seconds);

    string GetAnimationName(AnimationType type);

    /// <summary>The same for a way up or down, for bodies that have art for it.</summary>
    string GetAnimationName(AnimationType type, Direction direction);

    string GetAnimationNameCurrent();

    /// <summary>Seconds; 0 for an animation the figure doesn't have.</summary>
    float GetAnimationLength(string animationName);

    IReadOnlyList<string> GetAttackMeleeAnimationNames();
    IReadOnlyList<string> GetAttackRangeAnimationNames();

    /// <summary>Plays it, then <paramref name="animEnd"/>. Idle and run go on when they play already.</summary>
    void SetAnimation(string animationName, bool loop, string animEnd = "", bool loopAnimEnd = false, float timeScale = 1);

    /// <summary>Ends when the animation has played once.</summary>
    Task SetAnimationAsync(
        string animationName,
        CancellationToken token,
        bool loop = false,
        Action? callback = null,
        float timeScale = 1
    );

    /// <summary>Calls back whenever an animation reaches the event of that name. One listener for each name: the latest wins.</summary>
    void SubscribeAnimationEvent(Action callback, string eventName);

    void UnsubscribeAnimationEvent(Action callback, string eventName);
}
