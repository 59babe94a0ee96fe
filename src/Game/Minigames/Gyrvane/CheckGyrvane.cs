namespace Ridar;

sealed class CheckGyrvane : LobbyStep
{
    public override string Name => "checkGyrvane";

    /// <summary>Only once: the first visit has enough to look at.</summary>
    public override bool CanWait => Lobby.modal is { isNew: true };

    public override Task Run() => Helpers.TryPopGyrvanes();
}
