using Emberhold.Backend;

namespace Emberhold.Shared;

/// <summary>
/// The game server is asked for something that the player waits for. Taps
/// rest at once; what takes longer gets a sign, so that nothing looks frozen.
/// </summary>
public sealed class WaitingSign : Singleton<WaitingSign>
{
    private const float Patience = 0.35f;

    private int calls;
    private IDisposable? block;
    private View? sign;

    public void Listen() => GameClient.Instance.Loading += Count;

    private void Count(bool begins)
    {
        calls += begins ? 1 : -1;
        if (calls > 0)
        {
            if (block != null)
                return;
            block = Ui.Block();
            Show(block).Forget();
            return;
        }
        block?.Dispose();
        sign?.Close();
        (block, sign) = (null, null);
    }

    private async Task Show(IDisposable wait)
    {
        await Wait.RealSeconds(Patience);
        if (block == wait && !Navigator.Main.IsActivityOpen)
            Ui.Open(sign = new Sign(), dim: 0.5f);
    }

    private sealed class Sign : View
    {
        public override Widget Build() =>
            new Column(Frame.Plate, gap: 0, centred: true)
            {
                new Figure("9801", "run").Size(190, 150),
                new Label("common/waiting", Style.Value),
            }
                .Size(440)
                .At(Place.Centre);

        public override void Back() { }
    }
}
