namespace Ridar;

sealed class CheckGyrvane : LobbyStep
{
    public override string Name => "checkGyrvane";
    public override bool IsDue => ModalGyrvane.canSpinAny;
    public override string News => ModalGyrvane.News;

    public override Task Run() => Helpers.TryPopGyrvanes();
}
