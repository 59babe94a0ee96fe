namespace Ridar;

sealed class CheckGyrvane : LobbyStep
{
    public override string Name => "checkGyrvane";
    public override bool IsDue => ModalGyrvane.canSpinAny;
    public override string News => ModalGyrvane.News;

    /// <summary>Only once: the first visit has enough to look at.</summary>
    public override bool CanWait => Lobby.modal is { isNew: true };

    public override Task Run() => Helpers.TryPopGyrvanes();
}
