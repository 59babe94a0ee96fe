namespace Common;

/// <summary>The line between the game and its chat. One that has died without a word is noticed within a minute, on both ends.</summary>
public static class ChatLine
{
    /// <summary>How often each end asks whether the other is there, and how long it waits for an answer.</summary>
    public static readonly TimeSpan Asks = TimeSpan.FromSeconds(15), Waits = TimeSpan.FromSeconds(15);
}
