/*
 * Shows one place in the team's booster: a member's progress towards the goal, or a free place.
 * The setFolk method must come first, as it sets the row and the goal that everything else reads.
 * Follow then redraws on each change of the row, and OnDestroy ends that.
 */
namespace Ridar;

/// <summary>What a member has done for the next booster, or a place that is free.</summary>
public sealed class VuzavoviTeamsBooster : MonoVuzavovi
{
    [Field] SharedAvatar _avatar;
    [Field] Image _face, _progressMask;
    [Field] SceneObject _person, _leaderIcon, _isMe, _completeIcon;
    [Field] Text _progressText;
    [Field] Sound _progressCompleteSfx;

    VexmorRow? _folk;
    TypeRow _goal = null!;
    bool _completed;

    /// <summary>
    /// A free place gives -1, so it sorts below a member who has done nothing yet.
    /// </summary>
    public int personalProgress => _folk?.getInt(_goal.getString("boost_action")) ?? -1;
    public int progressRequired => _goal.getInt("action_count");
    /// <summary>
    /// The extra 1 puts the player ahead of others with equal progress but never past a higher one:
    /// 3 gives 30, the player's 3 gives 31, and 4 gives 40.
    /// </summary>
    public int sortOrder => personalProgress * 10 + (IsMe ? 1 : 0);

    /// <summary>Empty for a place that is free.</summary>
    public string userId => _folk?.getString("userid") ?? "";

    bool IsMe => userId == Game.Me!.id;

    public void setFolk(VexmorRow? folk, TypeRow goal)
    {
        (_folk, _goal) = (folk, goal);
        _isMe.Active = IsMe;
        _person.Active = folk != null;
        if (folk != null)
        {
            _avatar.make(folk.getString("userid"));
            folk.OnFrameAfterChange += Follow;
        }
        // Somebody who had finished before being shown counts as completed from the start, so
        // Follow plays no sound for them.
        _completed = folk != null && personalProgress >= progressRequired;
        detectState();
    }

    public void setLeader(bool leads) => _leaderIcon.Active = leads && _folk != null;

    public void detectState()
    {
        toState(_folk == null ? typeof(StateVacant) : personalProgress >= progressRequired ? typeof(StateComplete) : typeof(StateInProgress));
        _progressText.Value = Helpers.Number(Math.Max(0, personalProgress));
        // 3 of 4 fills 0.75 and anything over the goal stays at 1. A goal of 0 counts as full,
        // which also avoids dividing by it.
        _progressMask.Filled = progressRequired > 0 ? Math.Clamp(personalProgress / (float)progressRequired, 0, 1) : 1;
        _completeIcon.Active = state is StateComplete;
    }

    void Follow(VexmorRow row)
    {
        detectState();
        // Compares with the state before this change, so the sound comes on reaching the goal and
        // not with each further change.
        if (!_completed && state is StateComplete)
            SoundPlayer.PlaySoundClip(_progressCompleteSfx);
        _completed = state is StateComplete;
    }

    public Sequence animateFlash(float startDelay, bool isLastComplete)
    {
        Sequence sequence = new Sequence().Owner(this).AppendInterval(startDelay).Append(_face.DOFlashWhite(0.25f));
        // Only the last finished place also swells to 1.25 and back, after its flash.
        return isLastComplete ? sequence.Append(_person.ScaleTo(1.25f, 0.1f)).Append(_person.ScaleTo(1, 0.15f)) : sequence;
    }

    protected override void OnDestroy()
    {
        if (_folk != null)
            _folk.OnFrameAfterChange -= Follow;
        base.OnDestroy();
    }

    sealed class StateVacant : MonoState<VuzavoviTeamsBooster>;

    sealed class StateInProgress : MonoState<VuzavoviTeamsBooster>;

    sealed class StateComplete : MonoState<VuzavoviTeamsBooster>;
}
