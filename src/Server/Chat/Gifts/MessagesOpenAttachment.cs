namespace GameServer;

/// <summary>Gives what came with a message, once.</summary>
sealed class MessagesOpenAttachment : Command
{
    protected override void Run()
    {
        if (Me["messages"].Find(Int("messageId")) is not { } message || message.Int("att_opened") != 0)
            throw new Refusal(ReplyCode.Refused, "there is no such message, or it was opened");
        message["att_opened"] = 1;
        Reply["paid"] = Pay(Rule(Json.ParseList(message.Text("attachment"))));
    }
}
