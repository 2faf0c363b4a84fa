/*
 * Checks that the loading cover stays until the last of two overlapping requests has ended, with
 * one left unanswered by a silent listener.
 */
using System.Net;
using System.Net.Sockets;
using Emberhold.Backend;
using Emberhold.Ui;

namespace Emberhold.Tests;

public sealed class WaitingTests : PlayerTests
{
    [Fact]
    public void Who_waits_for_the_server_sees_it_and_taps_nothing_until_the_last_answer()
    {
        new SceneObject(nameof(ScreenNavigator), Scene.Root).Add<ScreenNavigator>();
        using TcpListener silent = new(IPAddress.Loopback, 0);
        silent.Start();
        Task Ask(int port)
        {
            GameClient.Instance.ServerUrl = $"http://127.0.0.1:{port}";
            return GameClient.Instance.Get<bool>("time", showLoading: true);
        }
        var waits = Ask(((IPEndPoint)silent.LocalEndpoint).Port);
        // This one fails quickly and ends first, and must not lift the cover for the other.
        Host.Run(() => Ask(port: 1));
        Host.Run(1);
        Assert.True(Engine.Ui.IsBlocked);
        Assert.Single(Engine.Ui.Top.Parts);

        // Stopping the listener breaks the open connection, which ends the first request.
        silent.Stop();
        Host.Run(() => waits);
        Host.Step();
        Assert.False(Engine.Ui.IsBlocked);
        Assert.Empty(Engine.Ui.Top.Parts);
    }
}
