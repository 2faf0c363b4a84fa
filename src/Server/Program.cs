using Emberhold.Server;

// Runs the server alone, for many players: dotnet run --project src/Server -- --urls http://0.0.0.0:8080 --Database players.db
var configuration = new ConfigurationBuilder().AddJsonFile("appsettings.json", optional: true).AddEnvironmentVariables("EMBERHOLD_").AddCommandLine(args).Build();
using var server = new GameServer(configuration.Get<ServerSettings>() ?? new());
string address = configuration["urls"] ?? "http://127.0.0.1:8080";
Console.WriteLine($"Emberhold's server listens at {address}");
await server.Open(address, args, isAlone: true).RunAsync();
