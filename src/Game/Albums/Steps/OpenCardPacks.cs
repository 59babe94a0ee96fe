namespace Ridar;

/// <summary>Packs that the player has, and hasn't opened. The album that they are for is told of first.</summary>
sealed class OpenCardPacks : LobbyStep
{
    public override string Name => "openCardPacks";
    public override string After => "checkSeasonsStartEnd";
    public override int Reserved => IsDue ? 1 : 0;
    public override bool IsDue => SharedSeasonsButton.IsOpen && MIRDisplayCardPackOpen.Next != null;

    public override Task Run() => MIRDisplayCardPackOpen.OpenWaiting();
}
