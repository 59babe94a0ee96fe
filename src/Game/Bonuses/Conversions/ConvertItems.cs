/*
 * Converts pending groups one at a time as a lobby step, waiting for each reply and its display
 * before the next.
 */
namespace Ridar;

/// <summary>What the player has too much of becomes something else.</summary>
sealed class ConvertItems : LobbyStep
{
    public override string Name => "convertItems";
    public override string After => "checkLevelUp";

    public override async Task Run()
    {
        if (Context.Get<ItemConversionSync>() is not { } sync)
            return;
        sync.init();
        while (sync.hasPendingConversion())
        {
            ServerRequest reply = null!;
            // The group leaves the list before the request, so a failed reply does not hold up the
            // loop.
            await Await.Callback(done => sync.runPendingConversion(request =>
            {
                reply = request;
                done();
            }));
            await Await.Callback(new ItemConversionSequence(reply).run);
        }
    }
}
