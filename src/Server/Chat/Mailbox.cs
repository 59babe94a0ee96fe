namespace GameServer;

/// <summary>
/// The messages that a player keeps, in the row set "messages": letters from others, and what the game sends. The player gets them with
/// the next <see cref="MessagesSync"/>, which another player's game can ask theirs for.
/// </summary>
static class Mailbox
{
    public const int Received = 1, Sent = 2, Invitation = 6;

    /// <summary>A letter of the game is from "-1". Rewards and the like are further columns of the row.</summary>
    public static Row Put(GameObject box, int folder, string sender, string receiver, string body, int now)
    {
        if (folder is Received or Sent && box["messages"].Where(static row => row.Int("folder") is Received or Sent).ToList() is { Count: >= Bounds.MostLetters } letters)
            box["messages"].Delete(letters.GroupBy(static row => row.Text(row.Int("folder") == Sent ? "receiver" : "sender"))
                .MaxBy(partner => (IsStranger(box, partner), partner.Count()))!.First());
        Row letter = box["messages"].Add();
        (letter["folder"], letter["sender"], letter["receiver"], letter["body"], letter["send_time"]) = (folder, sender, receiver, body, now);
        (letter["read_time"], letter["start_time"], letter["attachment"], letter["att_opened"]) = (0, 0, "[]", 0);
        return letter;
    }

    /// <summary>
    /// Whether the player has neither written to somebody nor is their friend. When there are too many letters, the longest of such
    /// conversations loses its oldest, and others only when there is none: no crowd can push out what friends wrote.
    /// </summary>
    static bool IsStranger(GameObject box, IGrouping<string, Row> partner) =>
        Friendship.State(box, partner.Key) != Friendship.Friend && !partner.Any(static letter => letter.Int("folder") == Sent);

    /// <summary>Whether one of two players has blocked the other: nothing goes from one to the other then.</summary>
    public static bool IsClosed(GameObject one, GameObject other) => one["blocked_users"].Find(other.Id) != null || other["blocked_users"].Find(one.Id) != null;
}
