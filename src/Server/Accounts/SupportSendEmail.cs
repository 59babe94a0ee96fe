namespace GameServer;

/// <summary>A note to the support desk. It is kept with the player.</summary>
sealed class SupportSendEmail : Command
{
    const int Longest = 2000, Most = 100;

    protected override void Run()
    {
        if (Text("message").Trim() is not { Length: > 0 and <= Longest } message || Me["support_notes"].Count() >= Most)
            throw new Refusal(ReplyCode.Refused, "the note is empty or too long, or there are too many");
        Row note = Me["support_notes"].Add();
        (note["time"], note["message"], note["version"], note["platform"]) = (Now, message, Text("version"), Text("platform"));
        World.Log($"Player {Me.Id} has written a note to the support desk.");
    }
}
