namespace Ridar;

/// <summary>Before the next round: a piñata that has become full waits to be broken, or one has just been hung up.</summary>
sealed class OpenQueuePinataParty : PregameStep
{
    public override string Name => "openQueuePinataParty";

    /// <summary>A full one is gone when the day is over.</summary>
    public override bool CanWait => Full == null;

    /// <summary>The first time players are led there from the lobby.</summary>
    public override bool IsDue => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.PinataParty) && !ZEMBTutorials.TutorialAvailable("ftue_pinata_party");

    public override string? News => DailyPinata.Next(RuleWorld.Instance) == null && Full is { } full
        ? $"{full.id} {Game.Me!.getRowSet("pinatas").getOrCreate(full.id).getInt("expire_time")}" : null;

    static TypeRow? Full => Helpers.findPinata() is { } hanging && hanging.getVXM("req_ml").canAfford() ? hanging : null;

    public override async Task Run()
    {
        if (DailyPinata.Next(RuleWorld.Instance) is { } next && (await new Server.PinataStart(next.Id)).wasSuccessful)
            await ModalPinataParty.Make(next.Id);
        else if (Full is { } full)
            await ModalPinataParty.Make(full.id);
    }
}
