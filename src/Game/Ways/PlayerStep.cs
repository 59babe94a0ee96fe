namespace Ridar;

/// <summary>
/// Something that waits for the player and needs neither the lobby nor the cards: it comes in the lobby, or in front of the choice of cards to who
/// plays on without it.
/// </summary>
public abstract class PlayerStep : Step
{
    /// <summary>Mere news may wait again and again, all else once.</summary>
    public override bool Keeps => !CanWait;

    /// <summary>Shows one after the other, until the player leaves one, or the server doesn't give it: those wait for another time.</summary>
    protected static async Task ShowEach(Func<int> left, Func<Task> next)
    {
        for (int before = int.MaxValue; left() is > 0 and var now && now < before; before = now)
            await next();
    }
}
