/*
 * Binds a button to one advertisement placement. OnCreate runs setup at once or when AdPlayer has
 * loaded; setup fetches the placement, and Reload shows or hides the button by its availability. A
 * tap marks the button as used and plays; afterPlay then sets its look by the result, while
 * afterReward animates the payout. Until Reload clears the mark, news of availability changes
 * nothing.
 */
namespace Ridar;

/// <summary>
/// A button that is there while an advertisement can be watched at its place, and plays it. What was paid flies to its counter.
/// </summary>
public sealed class AdWatchButton : Component
{
    public enum BeforeViewBehaviour { ShowSuccessArt = 0, ShowLoadingArt = 1, HideButton = 2, DestroyButton = 3, BecomeUnavailable = 4 }
    public enum AfterSuccessfulViewBehaviour { Reload = 0, ShowSuccessArt = 1, HideButton = 2, DestroyButton = 3, BecomeUnavailable = 4 }
    /// <summary>
    /// Names and numbers must match AfterSuccessfulViewBehaviour, because afterPlay casts one to
    /// the other. BeforeViewBehaviour is numbered differently: its 0 is ShowSuccessArt, not Reload.
    /// </summary>
    public enum AfterFailedViewBehaviour { Reload = 0, ShowSuccessArt = 1, HideButton = 2, DestroyButton = 3, BecomeUnavailable = 4 }

    [Field] Button _button;
    [Field] int _placementID;
    [Field] BeforeViewBehaviour _beforeViewBehaviour = BeforeViewBehaviour.ShowLoadingArt;
    [Field] AfterSuccessfulViewBehaviour _afterSuccessfulViewBehaviour = AfterSuccessfulViewBehaviour.ShowSuccessArt;
    [Field] AfterFailedViewBehaviour _afterFailedViewBehaviour = AfterFailedViewBehaviour.Reload;

    /// <summary>Shows what the server has paid. Without it somebody else does, by <see cref="_onSuccessfulView"/>.</summary>
    [Field] bool _claimMLOnSuccess = true;
    [Field] Call? _onSuccessfulView;
    [Field] SceneObject? _availableArt, _loadingArt, _unavailableArt, _successArt;

    AdPlacement? _ap;

    /// <summary>It has been used, and shows how that went until it can be used again.</summary>
    bool _isUsed;

    public int placementID => _placementID;

    protected override void OnCreate()
    {
        _button.Clicked += tapButton;
        if (Game.Me == null)
            return;
        if (AdPlayer.IsReady)
            setup();
        else
        {
            AdPlayer.OnLoaded += setup;
            // Hidden while the player loads; the Reload in setup decides whether it comes back.
            Object.Active = false;
        }
    }

    protected override void OnDestroy()
    {
        // Removing a handler that was never added, or is already gone, does nothing, so this needs
        // no check.
        AdPlayer.OnLoaded -= setup;
        if (_ap != null)
            _ap.onUpdateAvailable -= Show;
    }

    void setup()
    {
        AdPlayer.OnLoaded -= setup;
        _ap = AdPlayer.GetPlacement(_placementID);
        if (_ap != null)
            _ap.onUpdateAvailable += Show;
        // Runs without a placement too: Reload then finds nothing available and hides the object.
        Reload();
    }

    void Show()
    {
        if (!_isUsed)
            Reload();
    }

    void Reload()
    {
        _isUsed = false;
        bool available = _ap?.isAvailable() == true;
        // Sets the button's own object as well, since HideButton may have switched that off alone.
        Object.Active = _button.Object.Active = _button.Interactable = available;
        ShowArt(_availableArt);
    }

    public void tapButton()
    {
        // Comes first, so that a second tap cannot start another play; Reload is what allows taps
        // again.
        _button.Interactable = false;
        _isUsed = true;
        ShowArt(null);
        switch (_beforeViewBehaviour)
        {
            case BeforeViewBehaviour.ShowSuccessArt: ShowArt(_successArt); break;
            case BeforeViewBehaviour.ShowLoadingArt: ShowArt(_loadingArt); break;
            case BeforeViewBehaviour.HideButton: _button.Object.Active = false; break;
            case BeforeViewBehaviour.DestroyButton: _button.Object.Destroy(); break;
            case BeforeViewBehaviour.BecomeUnavailable: ShowArt(_unavailableArt); break;
        }
        _ap!.play(afterPlay, afterReward);
    }

    void afterPlay(AdPlayer.ViewResult result)
    {
        // The advertisement can outlast the screen that the button stood on.
        if (!Exists(this))
            return;
        // Any result but Watched takes the failed path, and _onSuccessfulView is not called.
        if (result != AdPlayer.ViewResult.Watched)
        {
            After((AfterSuccessfulViewBehaviour)_afterFailedViewBehaviour);
            return;
        }
        After(_afterSuccessfulViewBehaviour);
        // Called after the new look is set, so what it changes on the object is not overwritten by
        // After.
        _onSuccessfulView?.On(Object);
    }

    void afterReward(ServerRequest reply)
    {
        if (Exists(this) && _claimMLOnSuccess && reply.wasSuccessful)
            Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply), Object);
    }

    void After(AfterSuccessfulViewBehaviour behaviour)
    {
        // Clears what the tap has shown, as HideButton and DestroyButton bring no art of their
        // own.
        ShowArt(null);
        switch (behaviour)
        {
            case AfterSuccessfulViewBehaviour.Reload: Reload(); break;
            case AfterSuccessfulViewBehaviour.ShowSuccessArt: ShowArt(_successArt); break;
            case AfterSuccessfulViewBehaviour.HideButton: _button.Object.Active = false; break;
            case AfterSuccessfulViewBehaviour.DestroyButton: _button.Object.Destroy(); break;
            case AfterSuccessfulViewBehaviour.BecomeUnavailable: ShowArt(_unavailableArt); break;
        }
    }

    void ShowArt(SceneObject? art)
    {
        // Null hides all four. A state without art does the same: if only loading and success art
        // are assigned, asking for the unavailable one hides both.
        foreach (SceneObject? each in (ReadOnlySpan<SceneObject?>)[_availableArt, _loadingArt, _unavailableArt, _successArt])
            if (each != null)
                each.Active = each == art;
    }
}
