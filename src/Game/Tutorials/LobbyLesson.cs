namespace Ridar;

/// <summary>
/// A tutorial that goes on when the player comes back to the lobby in its middle. Each is a small class in the folder of the feature that
/// plays it, found by itself:
/// <code>
/// sealed class PiggyBankLesson : LobbyLesson
/// {
///     public override string Key => Constants.Tutorial.PiggyBank.Key;
///     public override Task Play() => ModalPiggyBank.Make();
/// }
/// </code>
/// </summary>
public abstract class LobbyLesson
{
    public abstract string Key { get; }

    /// <summary>Opens what plays it. The lobby goes on when this has ended.</summary>
    public abstract Task Play();

    public static LobbyLesson? Of(string key) => Features.Of<LobbyLesson>().FirstOrDefault(lesson => lesson.Key == key);
}
