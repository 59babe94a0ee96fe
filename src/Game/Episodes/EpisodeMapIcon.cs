using System.Numerics;

namespace Ridar;

/// <summary>The lobby's way to the map. It slides out of the view when there is something else to see.</summary>
public sealed class EpisodeMapIcon : Component
{
    [Field] Sound? _tapAudio;

    /// <summary>Where it goes when it is hidden.</summary>
    [Field] SceneObject _target;

    bool _hidden;
    Vector3 _startingPosition;

    protected override void Start() => _startingPosition = Object.Position;

    public void tapEpisodeMap()
    {
        SoundPlayer.PlaySoundClip(_tapAudio);
        ModalEpisodeMap.Make();
    }

    public void toggle(bool hide, float duration, Ease ease = Ease.InOutCubic)
    {
        if (hide == _hidden)
            return;
        _hidden = hide;
        Object.MoveYTo(hide ? _target.Position.Y : _startingPosition.Y, duration).Ease(ease);
    }
}
