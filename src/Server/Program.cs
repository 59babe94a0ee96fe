using System.Net;
using System.Runtime.InteropServices;
using GameServer;

// Runs the server alone, for several players: --data FOLDER --port NUMBER and so on, or the same as RIDAR_DATA, RIDAR_PORT.
string? Setting(string name) =>
    args.SkipWhile(word => word != $"--{name}").Skip(1).FirstOrDefault() ?? Environment.GetEnvironmentVariable($"RIDAR_{name.ToUpperInvariant()}");

TimeProvider time;
try
{
    time = ShiftedTime.From(Setting("date"));
}
catch (FormatException wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 2;
}
ServerOptions options = new()
{
    DataFolder = Setting("data") ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "zemb-ridar-server"),
    Log = Console.WriteLine,
    Port = int.TryParse(Setting("port"), out int port) ? port : 8420,
    Host = Setting("host") is { } host ? IPAddress.Parse(host) : IPAddress.Loopback,
    PublicAddress = Setting("address") is { } address ? new(address) : null,
    IsDeveloper = ServerOptions.Accounts(Setting("developers")),
    Time = time,
};
if (Setting("design") is { } design)
    options = options with { DesignFolder = design };

TaskCompletionSource stop = new();
using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop), ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
try
{
    await using GameServerHost server = await GameServerHost.Start(options);
    await stop.Task;
    return 0;
}
catch (IOException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stop.TrySetResult();
}
