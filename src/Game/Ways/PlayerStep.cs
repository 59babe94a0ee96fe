namespace Ridar;

/// <summary>
/// Something that waits for the player and needs neither the lobby nor the cards: it comes in the lobby, or in front of the choice of cards to who
/// plays on without it.
/// </summary>
public abstract class PlayerStep : Step
{
    /// <summary>Mere news may wait again and again, all else once.</summary>
    public override bool Keeps => !CanWait;
}
