namespace Ridar;

/// <summary>What both climbs share: the die, the player on the mountain, how all of it shakes, and whose turn it is.</summary>
public abstract class ModalClimb : ModalEventMinigameBase
{
    const int BustHaptic = 5;
    const float StoneDrop = 15, StoneTime = 0.125f;

    [Field] protected ClimbDie _die;
    [Field] protected Climber _climber;
    [Field] protected ClimbFeast _feast;

    /// <summary>All that moves when the mountain does.</summary>
    [Field] protected SceneObject _mountain;

    /// <summary>Where climbers begin, and where those who fell come from.</summary>
    [Field] protected SceneObject _restartPoint, _bustResetPoint;
    [Field] protected SceneObject _dieArea;
    [Field] protected Button _rollButton;
    [Field] protected ClimbLesson _lesson;
    [Field] protected Sound _mountainSfx, _jackpotSfx;

    /// <summary>The mountain sinks a little and comes back.</summary>
    protected Sequence Quake(float depth, float seconds, Ease back = Ease.OutQuad) => new Sequence().Owner(this)
        .Append(_mountain.OffsetTo(new(0, -depth), seconds).Relative()).Append(_mountain.OffsetTo(new(0, depth), seconds).Relative().Ease(back));

    protected async Task Bust()
    {
        Haptics.Vibrate(BustHaptic);
        SoundPlayer.PlaySound("minigames/bust");
        _climber.Stand(_bustResetPoint);
        await new Sequence().Owner(this).Append(_feast.Play("bust")).Insert(0, Quake(StoneDrop, StoneTime));
    }

    protected override bool isTheirTurn => isInteractable && _rollButton.Interactable;

    public override void make()
    {
        base.make();
        _rollButton.Interactable = false; // until it is the player's turn
        toState<StateLoading>();
    }

    /// <summary>Asks for all that the game needs.</summary>
    protected abstract void Load();

    /// <summary>Shows the mountain and the way to its top.</summary>
    protected abstract void Arrive();

    /// <summary>One throw of the die.</summary>
    protected abstract void Play();

    protected abstract void Teach();

    protected virtual void BeginTurn()
    {
        _rollButton.Interactable = true;
        _die.Beckon();
        Teach();
    }

    protected virtual void EndTurn() => _rollButton.Interactable = false;

    public void tapDice() => tryPlay();

    public abstract void tryPlay();

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    protected sealed class StateLoading : MonoState<ModalClimb>
    {
        public override void enter(Map? parameters = null) => _m.Load();
    }

    protected sealed class StateIntro : MonoState<ModalClimb>
    {
        public override void enter(Map? parameters = null) => _m.Arrive();
    }

    /// <summary>It is the player's turn.</summary>
    protected sealed class StateReady : MonoState<ModalClimb>
    {
        public override void enter(Map? parameters = null) => _m.BeginTurn();

        public override void exit()
        {
            base.exit();
            if (Exists(_m))
                _m.EndTurn();
        }
    }

    protected sealed class StatePlaying : MonoState<ModalClimb>
    {
        public override void enter(Map? parameters = null) => _m.Play();
    }
}
