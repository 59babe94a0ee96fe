namespace Ridar;

/// <summary>The lobby's way to the map. It slides out of the view when there is something else to see.</summary>
public sealed class EpisodeMapIcon : Component
{
    [Field] Sound? _tapAudio;

    /// <summary>Where it goes when it is hidden.</summary>
    [Field] SceneObject _target;

    bool _hidden;

    /// <summary>Where it stands when it is shown, in a window of any shape.</summary>
    float _startingPosition;

    protected override void OnCreate() => _startingPosition = Object.Offset.Y;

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
        Object.OffsetYTo(hide ? Object.Offset.Y + _target.Position.Y - Object.Position.Y : _startingPosition, duration).Ease(ease);
    }
}
