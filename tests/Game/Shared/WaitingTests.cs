/*
 * Checks how GameClient behaves when the server is slow or breaks off. Small listeners on the
 * loopback address play the server, and ServerUrl is pointed at them before each request. One
 * never answers, the other hangs up at different points of its reply.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Emberhold.Backend;
using Emberhold.Protocol;
using Emberhold.Shared;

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
        // This request hangs, while the next one to port 1 ends soon. Its end must not lift the
        // block, and the two share a single sign of waiting.
        var waits = Ask(((IPEndPoint)silent.LocalEndpoint).Port);
        Host.Run(() => Ask(port: 1));
        Host.Run(1);
        Assert.True(Ui.IsBlocked);
        Assert.Single(Ui.Top.Parts);

        // Stopping the listener ends the hanging request, and one more step lets the block go.
        silent.Stop();
        Host.Run(() => waits);
        Host.Step();
        Assert.False(Ui.IsBlocked);
        Assert.Empty(Ui.Top.Parts);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Le")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 90\r\n\r\n{\"code\":1")]
    public void Whoever_hangs_up_in_the_middle_has_given_no_answer(string? said)
    {
        using TcpListener rude = new(IPAddress.Loopback, 0);
        rude.Start();
        Task.Run(
            async () =>
            {
                // The HTTP client may ask a second time by itself.
                while (true)
                {
                    using var line = await rude.AcceptSocketAsync();
                    // Lingering for zero seconds makes closing reset the connection instead of
                    // ending it in good order.
                    line.LingerState = new(true, 0);
                    if (said == null)
                        continue;
                    // Reads the request before answering. In the last case 90 bytes are promised
                    // and 9 sent.
                    await line.ReceiveAsync(new byte[4096]);
                    await line.SendAsync(Encoding.ASCII.GetBytes(said));
                }
            },
            TestContext.Current.CancellationToken
        );
        GameClient.Instance.ServerUrl = $"http://127.0.0.1:{((IPEndPoint)rude.LocalEndpoint).Port}";
        Assert.Equal(GameClientCode.SERVER_MAINTAIN, Host.Run(() => GameClient.Instance.Post<bool>("score")).Code);
    }
}
