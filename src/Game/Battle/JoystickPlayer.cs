using Emberhold.Units;

namespace Emberhold.Battle;

/// <summary>Turns the stick on the screen into the team's steps: one message with every fixed step while it is held.</summary>
public sealed class JoystickPlayer
{
    private Vector2 way;

    public JoystickPlayer(Lifetime lifetime) => MainLoop.Physics.Add(() =>
    {
        if (way != default && GameplayDataManager.Instance.GameState == GameState.Playing) MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(way));
    }, lifetime);

    /// <summary>The player is steering.</summary>
    public bool IsPostInput => way != default;

    public Joystick Build() => new(Steer);

    private void Steer(Vector2 now)
    {
        bool wasHeld = IsPostInput;
        way = now;
        if (wasHeld && !IsPostInput) MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
    }
}
