using Emberhold.Server;

// Runs the server alone, for many players:
//   dotnet run -c Release --project src/Server -- --urls http://0.0.0.0:8080 --Database players.db
var configuration = new ConfigurationBuilder()
    .AddJsonFile("appsettings.json", optional: true)
    .AddEnvironmentVariables("EMBERHOLD_")
    .AddCommandLine(args)
    .Build();
using var server = new GameServer(configuration.Get<ServerSettings>() ?? new());
if (await server.Prepare() is { } problem)
    Console.WriteLine($"The database doesn't answer yet: {problem}");
await using var app = server.Open(configuration["urls"] ?? "http://127.0.0.1:8080", args, isAlone: true);
await app.StartAsync();
Console.WriteLine($"Emberhold's server listens at {string.Join(", ", app.Urls)}");
await app.WaitForShutdownAsync();
