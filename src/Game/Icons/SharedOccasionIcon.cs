namespace Ridar;

/// <summary>The icon of something that runs for a while: it is off, locked, or says how much time is left.</summary>
public abstract class SharedOccasionIcon : SharedFeatureIconBase
{
    [Field] SceneObject _content;
    [Field] Countdown _timeLeftText;

    /// <summary>What it takes to take part; null while nothing runs.</summary>
    protected abstract VexmorMLNode? Requirement { get; }

    protected abstract int EndTime { get; }

    /// <summary>Whether players who can't take part yet see it.</summary>
    protected virtual bool ShowsLocked => true;

    public override void detectState()
    {
        VexmorMLNode? requirement = Requirement;
        Await(requirement);
        bool isOpen = requirement?.canAfford() == true;
        toState(requirement == null || !isOpen && !ShowsLocked ? typeof(StateOff) : isOpen ? typeof(StateActive) : typeof(StateLocked));
    }

    /// <summary>It shows the time that is left.</summary>
    protected virtual void Begins() { }

    abstract class ParentState : MonoState<SharedOccasionIcon>
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(true, _m._content);
    }

    sealed class StateOff : ParentState
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(false, _m._content);
    }

    sealed class StateActive : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            base.enter(parameters);
            _m._timeLeftText.countTo(_m.EndTime, _m.setStateDirty);
            _m.Begins();
        }
    }

    sealed class StateLocked : ParentState;
}
