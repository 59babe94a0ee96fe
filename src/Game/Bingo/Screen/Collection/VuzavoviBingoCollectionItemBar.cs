/*
 * Holds a tray place whose picture is set by init and whose look follows two states, empty and
 * collected, while playOnCollectSkeleton swaps the picture for an animation until that has played.
 */
namespace Ridar;

/// <summary>A place for a thing.</summary>
public sealed class VuzavoviBingoCollectionItemBar : VuzavoviBingoCollectionItem
{
    [Field] Image _bar;

    public override void init(string content)
    {
        Helpers.SetContent(_bar, content);
        toState<StateEmpty>();
    }

    public override void collected() => toState<StateCollected>();

    public override Sequence playOnCollectSkeleton(string key)
    {
        if (_onCollectSkeleton == null)
        {
            _bar.Object.Active = true;
            // An empty sequence lets the caller chain on without asking whether there is an
            // animation.
            return new();
        }
        _onCollectSkeleton.Object.Active = true;
        return base.playOnCollectSkeleton(key).Append(() => (_bar.Object.Active, _onCollectSkeleton.Object.Active) = (true, false));
    }

    /// <summary>
    /// Ties both states to this type.
    /// </summary>
    public abstract class ParentState : MonoState<VuzavoviBingoCollectionItemBar>;
    public sealed class StateEmpty : ParentState;
    public sealed class StateCollected : ParentState;
}
