using GameServer;

namespace GameTests;

/// <summary>Gives what so many bingos in the rooms of an event bring for its small game.</summary>
sealed class EarnPlaysNow : Command
{
    public static void Send(Play play, int group, int bingos) => play.Ask(done => _ = new Sent(group, bingos, _ => done()));

    protected override void Run() => new EarnPlays { Call = Call }.Earn(Int("group"), Int("bingos"), boost: 1);

    sealed class Sent(int group, int bingos, Action<ServerRequest> after) : ServerBase.ServerCommand("EarnPlaysNow", null, after, ("group", group), ("bingos", bingos));
}
