using GameServer;

namespace GameTests;

/// <summary>Gives what so many bingos in the rooms of an event bring for its small game.</summary>
sealed class EarnPlaysNow : Command
{
    public static void Send(Play play, int group, int bingos, int boost = 1) => play.Ask(done => _ = new Sent(group, bingos, boost, _ => done()));

    protected override void Run() => new EarnPlays { Call = Call }.Earn(Int("group"), Int("bingos"), Int("boost"));

    sealed class Sent(int group, int bingos, int boost, Action<ServerRequest> after) :
        ServerBase.ServerCommand("EarnPlaysNow", null, after, ("group", group), ("bingos", bingos), ("boost", boost));
}
