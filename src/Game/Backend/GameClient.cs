using System.Net.Sockets;
using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Backend;

/// <summary>
/// Speaks to the game server. Whatever goes wrong on the way arrives
/// as a code: a call never throws. Answers come on the main loop;
/// the ones to a callback come once, and a callback that fails is logged.
/// </summary>
public sealed class GameClient : Singleton<GameClient>
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly HttpClient http = new() { Timeout = Patience };

    /// <summary>What each path was told last.</summary>
    private readonly Dictionary<string, Telling> told = [];
    private string token = "",
        clientKey = "";
    private GameProviderType provider;

    /// <summary>Where the server is, with a slash at the end. Without one there is no server, and every call says so.</summary>
    public string ServerUrl
    {
        get;
        set => field = value == "" || value.EndsWith('/') ? value : value + "/";
    } = "";

    /// <summary>Off, no request leaves the device.</summary>
    public bool CanRequest { get; set; } = true;

    private bool IsOpen => CanRequest && ServerUrl != "";

    /// <summary>A call that asked for it waits: screens show that.</summary>
    public event Action<bool>? Loading;

    /// <summary>Who the player is; requests already on their way keep what they had.</summary>
    public void SetHeaderSync(string token, GameProviderType provider, string clientKey) =>
        (this.token, this.provider, this.clientKey) = (token, provider, clientKey);

    public Task<(GameClientCode Code, T? Data)> Get<T>(string path, bool showLoading = false) =>
        Send<T>(HttpMethod.Get, path, null, showLoading);

    /// <summary>
    /// Sends a record as JSON, form fields, or nothing. What one path is told arrives in the order in which it
    /// was said: a backup or a team that is overtaken on its way would take the place of the newer one.
    /// </summary>
    /// <param name="isWhole">
    /// The record tells all that the one before it did. That needn't go any more while it waits for its turn, and has
    /// the answer of the newer one: so nobody waits for more than the call on its way and the next.
    /// </param>
    public Task<(GameClientCode Code, T? Data)> Post<T>(
        string path,
        object? record = null,
        bool showLoading = false,
        bool isWhole = false
    )
    {
        HttpContent? body = record switch
        {
            null => null,
            IEnumerable<KeyValuePair<string, string>> fields => new FormUrlEncodedContent(fields),
            _ => new ByteArrayContent(JsonSerializer.SerializeToUtf8Bytes(record, record.GetType(), Wire.Json)),
        };
        if (body == null || !IsOpen)
            return Send<T>(HttpMethod.Post, path, body, showLoading);
        var last = told.GetValueOrDefault(path);
        Telling telling = new() { Before = last?.Answer };
        if (isWhole && last is { Before: { } first })
            (telling.Before, last.Newer) = (first, telling);
        told[path] = telling;
        var answer = Send<T>(HttpMethod.Post, path, body, showLoading, telling);
        telling.Answer = answer;
        return answer;
    }

    private async Task<(GameClientCode, T?)> Send<T>(
        HttpMethod method,
        string path,
        HttpContent? body,
        bool showLoading,
        Telling? telling = null
    )
    {
        if (!IsOpen)
            return (GameClientCode.SERVER_MAINTAIN, default);
        if (showLoading)
            Loading?.Invoke(true);
        try
        {
            using var request = new HttpRequestMessage(method, ServerUrl + path) { Content = body };
            request.Headers.TryAddWithoutValidation(DataNameConstants.header_auth_token, token);
            request.Headers.TryAddWithoutValidation(DataNameConstants.header_auth_provider, $"{(int)provider}");
            request.Headers.TryAddWithoutValidation(DataNameConstants.header_client_key, clientKey);
            if (telling?.Before is { } before)
            {
                await Task.WhenAny(before);
                telling.Before = null;
                if (telling.Newer is { Answer: Task<(GameClientCode, T?)> newer })
                    return await newer;
            }
            using var reply = await http.SendAsync(request);
            byte[] bytes = await reply.Content.ReadAsByteArrayAsync();
            if (ReadAnswer(bytes) is not { } answer)
            {
                Log.Info($"[{path}] answered by somebody else: {(int)reply.StatusCode}", nameof(GameClient));
                return (GameClientCode.SERVER_MAINTAIN, default);
            }
            Log.Info($"[{path}] {answer.ClientCode}", nameof(GameClient));
            return (
                answer.ClientCode,
                answer.Data is { ValueKind: not (JsonValueKind.Undefined or JsonValueKind.Null) } data
                    ? data.Deserialize<T>(Wire.Json)
                    : default
            );
        }
        catch (Exception e)
            when (e
                    is HttpRequestException
                        or OperationCanceledException
                        or IOException
                        or SocketException
                        or ObjectDisposedException
            )
        {
            Log.Info($"[{path}] no answer: {e.Message}", nameof(GameClient));
            return (GameClientCode.SERVER_MAINTAIN, default);
        }
        catch (Exception e) when (e is JsonException or NotSupportedException or InvalidOperationException or UriFormatException)
        {
            Log.Error($"[{path}] {e.Message}", nameof(GameClient));
            return (GameClientCode.ERROR_PARAM, default);
        }
        finally
        {
            if (showLoading)
                Loading?.Invoke(false);
        }
    }

    /// <summary>Null for what the game server never wrote: whatever stands before it may answer with a page of its own.</summary>
    private static HttpDefaultParams<JsonElement>? ReadAnswer(byte[] bytes)
    {
        try
        {
            return JsonSerializer.Deserialize<HttpDefaultParams<JsonElement>>(bytes, Wire.Json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>A call that tells a path something.</summary>
    private sealed class Telling
    {
        /// <summary>The call that has to end first, until it has.</summary>
        public Task? Before { get; set; }
        public Task? Answer { get; set; }

        /// <summary>What goes in its place.</summary>
        public Telling? Newer { get; set; }
    }
}
