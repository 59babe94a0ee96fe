namespace Ridar;

/// <summary>
/// The base of games that play by themselves: what the bingos of a round have brought flies to the next prize of the event's track,
/// and on from there until nothing is left.
/// </summary>
public abstract class ModalEventMinigameTrack : ModalEventMinigameBase
{
    const float FadeTime = 0.25f, ShowTime = 0.8f, FlightTime = 0.5f, FlightInterval = 0.08f;
    const int MostFlying = 12;

    /// <summary>Shows in front of everything how many there are.</summary>
    [Field] Group _newPointsParentCanvasGroup;
    [Field] SceneObject _newPointsParent;
    [Field] Text _newPointsText;
    [Field] Picture _newPoint;

    /// <summary>They burst out of it.</summary>
    [Field] Particles _newPointsBurst;
    [Field] Sound _pointsAppearSfx, _pointsTweenSfx;
    [Field] float _closeDelay = 1.5f;

    /// <summary>Where the points fly to: what is next on the track.</summary>
    protected abstract SceneObject PointsTarget { get; }

    public sealed override async void initialize(bool canUserClose)
    {
        base.initialize(canUserClose);
        _newPointsParentCanvasGroup.Alpha = 0;
        using Held taps = Hold();
        _milestones!.updatePayoutMilestoneProgress();
        bool plays = _currencyGained > 0;
        if (!await Begin() || plays && !await Play())
            return;
        if (plays && !canUserClose)
            CloseAfter(_closeDelay);
    }

    async Task<bool> Play()
    {
        int left = _milestones!.progress - Math.Max(_currencyBefore, _milestones.lastClaimedMilestone?.target ?? 0);
        if (left > 0)
            await ShowPoints(left);
        return !IsClosed && await Fill() && await cacheConfirmedAmount() != null;
    }

    /// <summary>Shows how far the track is. False when the window is closed.</summary>
    protected abstract Task<bool> Begin();

    /// <summary>Counts the points in, and claims what they reach. False when the window is closed.</summary>
    protected abstract Task<bool> Fill();

    /// <summary>The points have begun to land.</summary>
    protected virtual void PointsLand() { }

    /// <summary>Gets the track ready, which begins again after its last prize. False when the window is closed.</summary>
    protected async Task<bool> Reset(Func<ServerBase.ServerCommand> command)
    {
        if (_milestones!.nextUnclaimedMilestone == null)
            _currencyBefore = 0;
        if (await Ask(command) == null)
            return false;
        _milestones.updatePayoutMilestoneProgress();
        return true;
    }

    Sequence ShowPoints(int amount)
    {
        _newPointsText.Value = Helpers.Number(amount);
        _newPointsParent.Scale = new(1); // what flies is as large as it
        Sequence points = new Sequence().Owner(this)
            .AppendSound(_pointsAppearSfx)
            .Append(() => _newPointsParent.Scale = new(0))
            .Append(_newPointsParentCanvasGroup.FadeTo(1, FadeTime)).Join(_newPointsParent.ScaleTo(1, 2 * FadeTime).Ease(Ease.OutBack))
            .AppendInterval(ShowTime)
            .AppendSound(_pointsTweenSfx)
            .Append(_newPointsBurst.Restart)
            .Append(_newPointsParent.ScaleTo(0, FadeTime)).Join(_newPointsParentCanvasGroup.FadeTo(0, 2 * FadeTime));
        return ABAnimation.BurstArc(points, _newPoint, _newPointsParent, PointsTarget, Math.Min(amount, MostFlying), FlightTime, FlightInterval,
            radius: 220, offset: 30, onFirst: PointsLand);
    }
}
