namespace Ridar;

/// <summary>In the team's room: leads to what somebody who leads the team has written for its members.</summary>
public sealed class ChatTeamNews : ChatRoomTools
{
    public void tapTeamNews() => ModalTeamNews.Make(static modal => modal.setLayer(CanvasManager.Layer.DoNotDestroy));
}
