namespace Ridar;

/// <summary>The picture of an episode that is complete, and how it is uncovered.</summary>
public sealed class EndOfEpisodePuzzleDisplay : Component
{
    [Field] Image _picture;
    [Field] EpisodeCompleteEffectController _effect;

    PuzzleData _data = null!;

    public void initialize(PuzzleData data)
    {
        _data = data;
        _picture.Picture = Helpers.Create<Picture>(data.puzzleSpriteAddress);
        _effect.effectMaterial = PuzzleOutlines.Of(data.sizeX, data.sizeY);
        _effect.resetAnimation();
    }

    public Sequence doEndOfEpisodeAnimation() => _effect.triggerEffect(_data.sizeX, _data.sizeY);
}
