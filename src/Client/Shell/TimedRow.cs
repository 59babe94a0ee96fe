namespace Ridar;

/// <summary>
/// A row of the player's that comes due at some time: it waits, then it is ready, and it waits again when the server gives it more time.
/// Whoever made it lets it <see cref="tick"/>.
/// </summary>
public abstract class TimedRow : StateMachine
{
    protected TimedRow(VexmorRow row)
    {
        this.row = row;
        row.onBeforeDelete += Deleted;
        toState(timeLeft < 1 ? typeof(StateReady) : typeof(StatePending));
    }

    public VexmorRow row { get; }
    public abstract int endTime { get; }
    public int timeLeft => Math.Max(0, endTime - ServerTime.Now);

    /// <summary>Whether it is told of at all.</summary>
    protected virtual bool matters => true;

    /// <summary>Its time has run out while the player is here.</summary>
    protected abstract void becameReady();

    /// <summary>The row is gone. Its state has ended already.</summary>
    protected abstract void deleted();

    /// <summary>One that was deleted in the same tick has no state any more.</summary>
    public void tick()
    {
        if (state is not StatePending || timeLeft > 0 || !matters)
            return;
        toState<StateReady>();
        becameReady();
    }

    void Deleted(VexmorRow gone)
    {
        dispose();
        deleted();
    }

    public override void dispose()
    {
        row.onBeforeDelete -= Deleted;
        base.dispose();
    }

    sealed class StatePending : State<TimedRow>;

    sealed class StateReady : State<TimedRow>
    {
        VexmorRow _row = null!;

        public override void enter()
        {
            _row = _m.row;
            _row.onUpdate += Look;
        }

        public override void exit()
        {
            _row.onUpdate -= Look;
            base.exit();
        }

        void Look(VexmorRow row)
        {
            if (_m.timeLeft > 0)
                toState<StatePending>();
        }
    }
}
