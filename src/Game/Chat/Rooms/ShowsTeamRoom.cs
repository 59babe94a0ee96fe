/*
 * Answers a request for the team's room by opening the shared chat container on it.
 */
namespace Ridar;

sealed class ShowsTeamRoom : IShowsTeamRoom
{
    public void ShowTeamRoom() => SharedChatContainer.Instance.openChat(Constants.Chat.Rooms.Team);
}
