namespace Ridar;

/// <summary>Makes another kind of whatever is said.</summary>
sealed class TestTools : ChatRoomTools
{
    public override void Sending(Map line) => (line["message_id"], line["meta_data"]) = (TestHandler.Like, "7");
}
