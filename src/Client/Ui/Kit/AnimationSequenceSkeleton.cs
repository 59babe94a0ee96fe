namespace Ridar;

/// <summary>Makes the animations of the rig beside it steps of a sequence.</summary>
public partial class AnimationSequenceSkeleton : Component
{
    public enum PlayType { PlayOnce = 0, PlayLoop = 1, PlayOnceAndReturnToCurrentLoop = 2 }

    RigPlayer? _skeleton;

    public RigPlayer skeleton => _skeleton ??= Get<RigPlayer>() ?? throw new InvalidOperationException($"'{Object.Path}' has no rig player.");

    /// <summary>A sequence that begins the animation and lasts as long as it does; a loop goes on behind it.</summary>
    public Sequence play(string anim, PlayType playType = PlayType.PlayOnce)
    {
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            if (playType == PlayType.PlayOnceAndReturnToCurrentLoop)
                skeleton.PlayAndReturn(anim);
            else
                skeleton.Play(anim, loop: playType == PlayType.PlayLoop);
        });
        return playType == PlayType.PlayLoop ? sequence : sequence.AppendInterval(skeleton.Rig?.Length(anim) ?? 0);
    }
}
