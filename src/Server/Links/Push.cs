namespace GameServer;

/// <summary>
/// Push messages. They would go to the player's telephone; here they come over the line of the chat, to whoever plays and has agreed to them.
/// The table "push_messages" has their texts, and what they lead to.
/// </summary>
static class Push
{
    public const int Invitation = 415003, Charm = 415004;
    const string Messages = "push_messages";

    /// <summary>Sends it when the command is stored.</summary>
    /// <param name="words">What stands in its text.</param>
    public static void Send(Call call, string player, int message, params List<object?> words)
    {
        if (Wants(call.Get("user", player)))
            call.Afterwards.Add(() => call.World.Chat.Tell(player, "push", Content(call.Design[Messages][message]!, words)));
    }

    /// <summary>Nobody gets any before they were asked.</summary>
    public static bool Wants(GameObject player) => Values.Text(player.Personal["notifs_disabled"]) == "0";

    static Map Content(DesignRow message, List<object?> words) =>
        new() { ["content"] = message.Text("content"), ["words"] = words, ["extras"] = message["extras"] };
}
