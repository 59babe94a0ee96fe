namespace Ridar;

/// <summary>A place of the tray in which a card collects what makes a bingo together.</summary>
public class VuzavoviBingoCollectionItem : MonoVuzavovi
{
    [Field] protected AnimationSequenceSkeleton? _onCollectSkeleton;

    public virtual void init(string letter) { }

    public virtual void collected() { }

    public virtual Sequence playOnCollectSkeleton(string key) => _onCollectSkeleton?.play(key) ?? new();
}
