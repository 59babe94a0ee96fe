/*
 * Closes the loading screen and ends when that calls back.
 */
namespace Ridar;

sealed class CloseLoadingScreen : LobbyStep
{
    public override string Name => "closeLoadingScreen";

    public override Task Run() => Await.Callback(SharedLoadingScreenController.CloseLoadingScreen);
}
