/*
 * Chooses closed letters from the player's own messages, pays out each one's attachment as a rule,
 * and marks it opened so that it can't be chosen again.
 */
namespace GameServer;

/// <summary>Takes out what is in a message; without a number, in all that the inbox lists as gifts.</summary>
sealed class MessagesOpenAttachment : Command
{
    protected override void Run()
    {
        List<object?> folders = Design.Setting("messages_available_folders")?["value"] as List<object?> ?? [];
        // A letter asked for by messageId needs only to be closed; the folder setting and the
        // check for an empty attachment apply only without one.
        List<Row> letters = [.. Me["messages"].Where(letter => Gifts.IsClosed(letter, Now) && (Fields.TryGetValue("messageId", out string? id) ? letter.Key == id
            : letter.Text("attachment") is not ("" or "[]") && folders.Exists(folder => Values.IntOrZero(folder) == letter.Int("folder"))))];
        if (letters.Count == 0)
            Refuse("there is nothing in it, or not any more");
        List<object?> paid = [];
        foreach (Row letter in letters)
        {
            paid.AddRange(Pay(Rule(Json.ParseList(letter.Text("attachment")))));
            (letter["att_opened"], letter["read_time"]) = (1, Now);
        }
        Reply["paid"] = paid;
    }
}
