/*
 * Stores a player's trimmed message as a row of "support_notes", dropping earlier rows first, and
 * logs only who wrote, not the text.
 */
namespace GameServer;

/// <summary>A note to the support desk. The last ones are kept with the player.</summary>
sealed class SupportSendEmail : Command
{
    const int Longest = 2000;

    protected override void Run()
    {
        if (Text("message").Trim() is not { Length: > 0 and <= Longest } message)
            throw new Refusal(ReplyCode.Refused, "the note is empty or too long");
        // Leaves MostNotes - 1 rows, so the new one makes MostNotes at most. ToList finishes the
        // selection before rows are deleted.
        foreach (Row old in Me["support_notes"].SkipLast(Bounds.MostNotes - 1).ToList())
            Me["support_notes"].Delete(old);
        Row note = Me["support_notes"].Add();
        (note["time"], note["message"], note["version"], note["platform"]) = (Now, message, Dispatcher.Shown(Text("version")), Dispatcher.Shown(Text("platform")));
        note["about"] = Dispatcher.Shown(Text("about"), Longest);
        World.Log($"Player {Me.Id} has written a note to the support desk.");
    }
}
