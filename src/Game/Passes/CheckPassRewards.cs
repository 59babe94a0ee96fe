namespace Ridar;

/// <summary>Shows what a pass had left to give when it ended, which was paid then.</summary>
sealed class CheckPassRewards : LobbyStep
{
    static readonly int[] _tracks = [.. PassTrack.Pairs.Select(static pair => pair.Premium), Constants.PayoutsMilestones.SeasonPassPremium];

    public override string Name => "checkPassRewards";
    public override string After => "checkGoldenPassRollover";
    public override bool IsDue => Waiting != null;

    static VexmorRow? Waiting => Array.ConvertAll(_tracks, static track => Game.Me!.getRowSet("payouts_milestones").getOrCreate(track)).FirstOrDefault(static track => track["left_over"] is List<object?> { Count: > 0 });

    public override async Task Run()
    {
        while (Waiting is { } track)
        {
            VexmorMLNode paid = VexmorML.Make(track["left_over"]);
            if (!(await new Server.PassLeftOverSeen(track.type!.id)).wasSuccessful)
                return;
            await ModalItemsReceived.Make(paid, static modal => modal.setTitleText(new("From your last pass")));
        }
    }
}
