namespace Emberhold.Units.Skills;

/// <summary>
/// Things that a unit has ready, and shows: orbs over its back, gems, spears. One small picture for each.
/// <code>orbs = new(this, "orb-ready-{element}");   orbs.Count++;</code>
/// </summary>
public sealed class Charges(CharacterSkillBehavior skill, string look) : SkillBlock(skill)
{
    private readonly List<PlayingEffect> shown = [];

    /// <summary>Where each sits, by its number; over the head, side by side, when nothing is said.</summary>
    public Func<int, Vector2>? Place { get; init; }

    /// <summary>Stays what it is when the unit falls, and shows again when it rises.</summary>
    public int Count
    {
        get;
        set
        {
            field = Math.Max(value, 0);
            Show();
        }
    }

    /// <summary>Where one is now: shots may start there.</summary>
    public Vector2 PlaceOf(int number) => Unit.PosWorld + Offset(number);

    protected internal override void Resume() => Begin();

    protected override void Start() => Show();

    protected override void Stop() => Show();

    private void Show()
    {
        int number = IsOn && Ui.Paper != null && Unit.OwnerTransform.Exists() ? Count : 0;
        for (; shown.Count > number; shown.RemoveAt(shown.Count - 1))
            shown[^1].Stop();
        while (shown.Count < number)
            shown.Add(Effects.Play(Effects.Find(look, Unit.UnitId), Unit.OwnerTransform!, Offset(shown.Count)));
    }

    /// <summary>The middle first, then one to each side.</summary>
    private Vector2 Offset(int number) =>
        Place?.Invoke(number)
        ?? Unit.EffectHeadPosition
            + new Vector2((number + 1) / 2 * (number % 2 == 0 ? -0.4f : 0.4f), 0.75f - (number + 1) / 2 * 0.12f);
}
