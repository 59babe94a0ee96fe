namespace Ridar;

/// <summary>What both climbs share: the die, the player on the mountain, and how all of it shakes.</summary>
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

    public void tapDice() => tryPlay();

    public abstract void tryPlay();

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
