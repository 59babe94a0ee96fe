namespace Ridar;

/// <summary>A place of the tray in which a card collects what makes a bingo together.</summary>
public class VuzavoviBingoCollectionItem : MonoVuzavovi
{
    [Field] protected AnimationSequenceSkeleton? _onCollectSkeleton;

    /// <param name="content">The letter, or the picture of the thing, that belongs there.</param>
    public virtual void init(string content) { }

    public virtual void collected() { }

    public virtual Sequence playOnCollectSkeleton(string key) => _onCollectSkeleton?.play(key) ?? new();
}
