using System.Security.Cryptography;
using System.Text;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>
/// A player as the server knows them. Tokens are kept as fingerprints
/// only: nobody who reads the database can sign in as somebody else.
/// </summary>
/// <param name="Power">Of the team that attacks, as the player told it last.</param>
public sealed record Account(long Id, bool IsLocked, bool IsInvented, long Created, int Power)
{
    /// <summary>So many reports are remembered by their numbers: a late one may come when the next has been told already.</summary>
    private const int MostHeard = 8;

    private const string Columns =
        "SELECT id, locked, CASE WHEN token IS NULL THEN 1 ELSE 0 END, created, power_attack FROM players";

    public static async Task<Account?> Find(Work db, long id) =>
        (await db.Read(Columns + " WHERE id = $1", Of, id)).FirstOrDefault();

    /// <summary>The player with a token. Who comes for the first time is welcome.</summary>
    public static async Task<Account> SignIn(Work db, string token, long now)
    {
        string print = Fingerprint(token);
        if (await Known() is { } known)
            return known;
        await db.Run(
            "INSERT INTO players (token, number, created) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING",
            print,
            NumberOf(print),
            now
        );
        return await Known() ?? throw new ClashException();

        async Task<Account?> Known() => (await db.Read(Columns + " WHERE token = $1", Of, print)).FirstOrDefault();
    }

    /// <summary>
    /// Whether a report is told for the first time. Its answer may have
    /// been lost, or the way itself may have sent it twice: it counts once.
    /// </summary>
    /// <param name="report">0 from clients that don't number them yet.</param>
    public static async Task<bool> Hears(Work db, long player, long report)
    {
        if (report == 0)
            return true;
        string heard = (await db.Read("SELECT heard FROM players WHERE id = $1", row => row.Text(0)!, player))[0];
        string[] numbers = heard.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (numbers.Contains($"{report}"))
            return false;
        await db.Change(
            "UPDATE players SET heard = $3 WHERE id = $1 AND heard = $2",
            player,
            heard,
            string.Join(' ', numbers.TakeLast(MostHeard - 1).Append($"{report}"))
        );
        return true;
    }

    public static string Fingerprint(string token) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    /// <summary>The public number that belongs to a fingerprint.</summary>
    public static long NumberOf(string fingerprint) => PublicId.Of(Convert.FromHexString(fingerprint));

    private static Account Of(Row row) => new(row.Long(0), row.Flag(1), row.Flag(2), row.Long(3), row.Int(4));
}
