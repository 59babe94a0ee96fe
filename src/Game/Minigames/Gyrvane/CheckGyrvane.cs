namespace Ridar;

sealed class CheckGyrvane : LobbyStep
{
    public override string Name => "checkGyrvane";

    public override Task Run() => Helpers.TryPopGyrvanes();
}
