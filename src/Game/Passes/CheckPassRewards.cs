/*
 * Goes through the premium tracks that still hold left-over rewards, and for each tells the server
 * that they were seen before it shows them.
 */
namespace Ridar;

/// <summary>Shows what a bingo pass had left to give when it ended, which was paid then.</summary>
sealed class CheckPassRewards : PlayerStep
{
    public override string Name => "checkPassRewards";
    public override string After => "checkVIPMonthlyPayout";
    public override bool IsDue => Waiting != null;

    static VexmorRow? Waiting => PassTrack.Pairs.Select(static pair => Game.Me!.getRowSet("payouts_milestones").getOrCreate(pair.Premium))
        .FirstOrDefault(static track => track["left_over"] is List<object?> { Count: > 0 });

    public override async Task Run()
    {
        while (Waiting is { } track)
        {
            // Read before the request, since the row is expected to lose its left_over with the
            // reply. The loop rests on that, too: it asks for Waiting anew in each round and ends
            // when no track has any.
            VexmorMLNode paid = VexmorML.Make(track["left_over"]);
            // A failed request ends the step instead of trying the same track without end.
            if (!(await new Server.PassLeftOverSeen(track.type!.id)).wasSuccessful)
                return;
            await ModalItemsReceived.MakeLeftOver(paid, new("From your last pass"));
        }
    }
}
