namespace GameServer;

/// <summary>
/// The messages that a player keeps, in the row set "messages": letters from others, and what the game sends. The player gets them with
/// the next <see cref="MessagesSync"/>, which another player's game can ask theirs for.
/// </summary>
static class Mailbox
{
    /// <summary>Letters that players have written or got. Then the longest conversation loses its oldest: nobody can push out what others wrote.</summary>
    const int Most = 300;

    public const int Received = 1, Sent = 2, Invitation = 6;

    /// <summary>A letter of the game is from "-1". Rewards and the like are further columns of the row.</summary>
    public static Row Put(GameObject box, int folder, string sender, string receiver, string body, int now)
    {
        if (folder is Received or Sent && box["messages"].Where(static row => row.Int("folder") is Received or Sent).ToList() is { Count: >= Most } letters)
            box["messages"].Delete(letters.GroupBy(row => row.Text(row.Int("folder") == Sent ? "receiver" : "sender")).MaxBy(static partner => partner.Count())!.First());
        Row letter = box["messages"].Add();
        (letter["folder"], letter["sender"], letter["receiver"], letter["body"], letter["send_time"]) = (folder, sender, receiver, body, now);
        (letter["read_time"], letter["start_time"], letter["attachment"], letter["att_opened"]) = (0, 0, "[]", 0);
        return letter;
    }

    /// <summary>Whether one of two players has blocked the other: nothing goes from one to the other then.</summary>
    public static bool IsClosed(GameObject one, GameObject other) => one["blocked_users"].Find(other.Id) != null || other["blocked_users"].Find(one.Id) != null;
}
