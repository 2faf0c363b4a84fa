namespace Emberhold.Units.Bosses;

/// <summary>Every boss that has a kind of its own. Its health shows in the large bar.</summary>
public class Boss : Character;
