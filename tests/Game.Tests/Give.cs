using GameServer;

namespace GameTests;

/// <summary>Lets a test change what the server knows of its player: <c>new Play(Give.Allow(…))</c>, then <c>Give.Cell(play, "stats", "bingos", "day", 5)</c>.</summary>
sealed class Give : Command
{
    public static Func<ServerOptions, ServerOptions> Allow(Func<ServerOptions, ServerOptions>? change = null) => options =>
    {
        options = change?.Invoke(options) ?? options;
        return options with { Features = [.. options.Features, typeof(Give).Assembly] };
    };

    public static void Cell(Play play, string rowSet, object key, string column, int value)
    {
        ServerRequest? reply = null;
        play.Ask(done => _ = new Sent(rowSet, key, column, value, answered =>
        {
            reply = answered;
            done();
        }));
        Assert.True(reply!.wasSuccessful, "This server gives nothing: begin with new Play(Give.Allow()).");
    }

    protected override void Run() => Me[Text("rowSet")][Text("key")][Text("column")] = Int("value");

    sealed class Sent(string rowSet, object key, string column, int value, Action<ServerRequest> after)
        : ServerBase.ServerCommand("Give", null, after, ("rowSet", rowSet), ("key", key), ("column", column), ("value", value));
}
