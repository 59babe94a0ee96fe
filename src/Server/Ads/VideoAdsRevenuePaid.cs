namespace GameServer;

/// <summary>What an advertisement has earned, by its service. It goes to the log, and nothing is paid by it.</summary>
sealed class VideoAdsRevenuePaid : Command
{
    protected override void Run() =>
        World.Log($"An advertisement of {Dispatcher.Shown(Text("networkName"))} for player {Me.Id} has earned {Dispatcher.Shown(Text("revenue"))}.");
}
