namespace Ridar;

/// <summary>Packs that the player has, and hasn't opened. The album that they are for is told of first.</summary>
sealed class OpenCardPacks : LobbyStep
{
    const int Some = 3;

    public override string Name => "openCardPacks";
    public override string After => "checkSeasonsStartEnd";
    public override bool Keeps => true;

    /// <summary>Who is on the way to the next round opens some together.</summary>
    public override bool IsDue => SharedSeasonsButton.IsOpen && MIRDisplayCardPackOpen.Next != null && (!LobbyMainQueue.IsPassing || MIRDisplayCardPackOpen.Waiting >= Some);

    public override Task Run() => MIRDisplayCardPackOpen.OpenWaiting();
}
