/*
 * Lets a tween be awaited; a ticket whose node is gone counts as completed and continues at once.
 */
using System.Runtime.CompilerServices;

namespace Engine;

public readonly struct TweenAwaiter(Tween tween) : INotifyCompletion
{
    public bool IsCompleted => tween.Node is not { HasEnded: false };

    public void GetResult() { }

    public void OnCompleted(Action continuation)
    {
        if (tween.Node is { } node)
            node.Awaited += continuation;
        else
            continuation();
    }
}
