/*
 * Founds a team for the player, then taps the team's crest beside the lobby avatar and waits for
 * ModalAllianceInfo; the 5000 coins are there to pay for the founding.
 */
namespace GameTests;

public sealed class TeamCrestTests
{
    [Fact]
    public void The_crest_in_the_lobby_leads_to_the_team()
    {
        using RoomPlayer player = new(Give.Allow());
        TeamStops.Unlock(player.Play);
        Give.Cell(player.Play, "currencies", 1, "amount", 5000);
        player.Play.Ask(static done => _ = new ServerBase.AlliancesCreate("Night Shift", 0, "Hello!", "", 3, 1, _ => done(), false));
        player.Run(1);
        player.Host.Tap(RoomPlayer.Open<ModalLobby>()!.Object.Find("content/player/avatar/team")!);
        player.Host.Until(static () => RoomPlayer.Open<ModalAllianceInfo>() != null);
    }
}
