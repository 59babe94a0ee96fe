namespace Ridar;

/// <summary>Before the next round: there is a token for the gumball machine.</summary>
sealed class OpenQueueGumball : PregameStep
{
    public override string Name => "openQueueGumball";
    public override bool CanWait => true;
    public override bool IsDue => ModalLuckyShotPull.HasGumballToken();
    public override string News => ModalLuckyShotPull.Tokens;

    public override Task Run() => ModalLuckyShotPull.Make();
}
