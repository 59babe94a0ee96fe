/*
 * Runs the game server until SIGINT or SIGTERM arrives. Command line and environment become the
 * options, the host starts from them, and the program then waits for Stop to complete the task. It
 * returns 0 after such a stop, 1 when a file, design or socket error ends it, and 2 when an option
 * can't be read.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using GameServer;

CommandLine words = new(args, """
    The game server alone, for several players: dotnet run --project src/Server -- [OPTION VALUE]...
    Each option can also be a variable of the environment, such as RIDAR_PORT.
    """,
    ("--port NUMBER", "where it listens; 8420 if nothing is said"),
    ("--host ADDRESS", "the network that it listens to, such as 0.0.0.0 for all; only this machine if nothing is said"),
    ("--address ADDRESS", "how players reach it from outside, where that is another address"),
    ("--data FOLDER", "where the players' data lies"),
    ("--design FOLDER", "other design tables than its own"),
    ("--date DAY", "begins on another day, such as 2027-03-01"),
    ("--developers NUMBERS", "gives those players the tools of developers, such as 1001,1002"));
if (words.ExitCode is { } code)
    return code;

// The command line goes before the environment, and an empty variable counts as not set.
string? Setting(string name) => words[$"--{name}"] ?? (Environment.GetEnvironmentVariable($"RIDAR_{name.ToUpperInvariant()}") is { Length: > 0 } value ? value : null);

// Declared outside the block that holds the server, so it is disposed after it and can still take
// what the server logs while closing.
await using Output log = new(Console.Out);
ServerOptions options;
try
{
    options = new()
    {
        DataFolder = Setting("data")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zemb-ridar-server"),
        Log = log.Write,
        Port = Setting("port") is not { } text ? 8420
            : ushort.TryParse(text, out ushort port) ? port : throw new FormatException($"--port takes a number up to {ushort.MaxValue}, not '{text}'."),
        Host = Setting("host") is not { } network ? IPAddress.Loopback
            : IPAddress.TryParse(network, out IPAddress? host) ? host : throw new FormatException($"--host takes an address such as 0.0.0.0, not '{network}'."),
        PublicAddress = CommandLine.Address("--address", Setting("address")),
        IsDeveloper = ServerOptions.Accounts(Setting("developers")),
        Time = ShiftedTime.From(Setting("date")),
    };
}
catch (FormatException wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 2;
}
// Set only when given, so that otherwise the default of the options stays.
if (Setting("design") is { } design)
    options = options with { DesignFolder = design };

// Signals are registered before the server starts: one that comes during the start completes the
// task, and the wait below then ends at once.
TaskCompletionSource stop = new();
using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop), ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
try
{
    await using GameServerHost server = await GameServerHost.Start(options);
    await stop.Task;
    return 0;
}
catch (Exception error) when (error is IOException or DesignException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
catch (SocketException error)
{
    Console.Error.WriteLine($"The server can't listen at {new IPEndPoint(options.Host, options.Port)}: {error.Message.TrimEnd('.')}.");
    return 1;
}

void Stop(PosixSignalContext signal)
{
    // Without this the process would end right away, before the server is disposed.
    signal.Cancel = true;
    // A second signal finds the task completed; the Try form then does nothing instead of
    // throwing.
    stop.TrySetResult();
}
