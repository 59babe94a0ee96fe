namespace Ridar;

/// <summary>
/// Short messages from outside, one after another, when the player is free to follow them: none covers the cards of a round, a lesson, or a window.
/// <code>ToastQueue.Add(() => toast);</code>
/// </summary>
public static class ToastQueue
{
    /// <summary>Seconds until it looks again whether the player is free.</summary>
    const float Pause = 1;

    static readonly Queue<Func<SharedToast?>> _waiting = [];
    static SharedToast? _shown;
    static SceneObject? _other;
    static bool _looksAgain;

    static ToastQueue() => Statics.OnReset(static () =>
    {
        _waiting.Clear();
        (_shown, _other, _looksAgain) = (null, null, false);
    });

    /// <param name="make">Makes it when its turn has come; null when nobody needs it any more.</param>
    public static void Add(Func<SharedToast?> make)
    {
        _waiting.Enqueue(make);
        ShowNext();
    }

    /// <summary>Something else stands at the same place: the next one waits until it is gone.</summary>
    public static void WaitFor(SceneObject notice) => _other = notice;

    static void ShowNext()
    {
        if (Exists(_shown) || _looksAgain || _waiting.Count == 0)
            return;
        if (DeepLinkManager.Instance is { isPlayerFree: false } || Exists(_other) || MonoModal.OpenModals is [.., { blocker.isDimming: true }])
        {
            _looksAgain = true;
            Game.DelayedCallback(static () =>
            {
                _looksAgain = false;
                ShowNext();
            }, Pause);
            return;
        }
        SharedToast? toast = null;
        while (toast == null && _waiting.TryDequeue(out Func<SharedToast?>? make))
            toast = make();
        if (toast == null)
            return;
        _shown = toast;
        toast.animate(() =>
        {
            toast.Object.Destroy();
            _shown = null;
            ShowNext();
        });
        SoundPlayer.PlaySound("kit/message");
    }
}
