namespace Ridar;

/// <summary>Before each round, as long as there is a token for the gumball machine.</summary>
sealed class OpenQueueGumball : PregameStep
{
    public override string Name => "openQueueGumball";
    public override bool IsDue => ModalLuckyShotPull.HasGumballToken();

    public override Task Run() => ModalLuckyShotPull.Make();
}
