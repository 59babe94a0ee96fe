namespace Ridar;

public partial class MonoModal
{
    static readonly List<MonoModal> _OpenModals = [], _OpenFullscreenModals = [];

    /// <summary>A window was opened or brought back.</summary>
    public static event Action<MonoModal>? OnModalOpen;

    /// <summary>A window is gone.</summary>
    public static event Action<MonoModal>? OnModalClose;

    static MonoModal() => Statics.OnReset(() =>
    {
        _OpenModals.Clear();
        _OpenFullscreenModals.Clear();
        OnModalOpen = OnModalClose = null;
    });

    /// <summary>In the order in which they were opened.</summary>
    public static IReadOnlyList<MonoModal> OpenModals => _OpenModals;
    public static IReadOnlyList<MonoModal> OpenFullscreenModals => _OpenFullscreenModals;

    public static void CloseAll()
    {
        foreach (MonoModal modal in _OpenModals.ToArray())
            modal.close();
    }

    /// <summary>The newest first.</summary>
    public static void CloseModalsOfType<T>() where T : MonoModal
    {
        foreach (T modal in _OpenModals.OfType<T>().Reverse().ToArray())
            modal.close();
    }

    /// <summary>Ends as soon as no other window lies over this one; never when it goes before.</summary>
    public Task inFront()
    {
        var free = new TaskCompletionSource();
        OnModalClose += Look;
        Look(this);
        return free.Task;

        void Look(MonoModal closed)
        {
            bool isFree = !IsClosed && _OpenModals.LastOrDefault() == this;
            if (!IsClosed && !isFree)
                return;
            OnModalClose -= Look;
            if (isFree)
                free.SetResult();
        }
    }

    void Enlist()
    {
        _OpenModals.Add(this);
        if (_isFullscreenModal)
            EnterFullscreen();
        OnModalOpen?.Invoke(this);
    }

    /// <summary>For a window that covers the whole screen only when it has come in.</summary>
    protected void EnterFullscreen()
    {
        _OpenFullscreenModals.Add(this);
        fullscreenModalOpened();
    }

    bool Delist()
    {
        LeaveFullscreen();
        return _OpenModals.Remove(this);
    }

    /// <summary>Shows again what this window has covered, before it is gone itself.</summary>
    protected void LeaveFullscreen()
    {
        if (!_OpenFullscreenModals.Contains(this))
            return;
        fullscreenModalClosed();
        _OpenFullscreenModals.Remove(this);
    }

    protected virtual void fullscreenModalOpened()
    {
        foreach (MonoModal other in Others())
            if (other.IsBehind(this))
                other.Cover();
    }

    protected virtual void fullscreenModalClosed()
    {
        foreach (MonoModal other in Others())
            if (_OpenFullscreenModals.Exists(front => front != this && other.IsBehind(front)))
                other.Cover();
            else
                other.Uncover();
    }

    void Cover()
    {
        if (!Object.Active)
            return; // somebody else has switched it off, and says when it comes back
        _isCovered = true;
        disableModal();
    }

    void Uncover()
    {
        if (_isCovered)
            enableModal();
        _isCovered = false;
    }

    IEnumerable<MonoModal> Others() => _OpenModals.Where(modal => modal != this && !modal.IsClosed).ToArray();

    bool IsBehind(MonoModal front) =>
        _layer < front._layer || _layer == front._layer && Object.SiblingIndex < front.Object.SiblingIndex;
}
