/*
 * Each call puts a new ball at the first place and moves the earlier ones along by one; a ball's
 * index in _shown is also its index in _places.
 */
namespace Ridar;

/// <summary>The called balls: the last one large, those before it smaller and smaller.</summary>
public sealed class AnimatedBingoBallCaller : Component
{
    const float MoveTime = 0.35f;

    [Field] Template _ball;

    /// <summary>Where they lie, the last one first.</summary>
    [Field] List<SceneObject> _places;

    readonly List<SceneObject> _shown = [];

    public void animateBallCallEvent(int number)
    {
        SoundPlayer.PlaySound("bingo/ball", 0.4f);
        // Fifteen numbers share a letter: 16 gives (16 - 1) / 15 = 1, so I. Above 75 the index
        // would run past the word.
        RidarVoice.Say($"{"BINGO"[(number - 1) / 15]}", $"{number}-1");
        SceneObject ball = _ball.Create(Object);
        ball.Get<BingoBall>()!.Number = number;
        (ball.Offset, ball.Size) = (_places[0].Offset, _places[0].Size);
        ball.ScaleTo(0, MoveTime).From().Ease(Ease.OutBack);
        _shown.Insert(0, ball);
        // The surplus ball leaves the list at once, so the loop below finds a place for each
        // index, but is destroyed only when it has shrunk.
        if (_shown.Count > _places.Count)
        {
            _shown[^1].ScaleTo(0, MoveTime).OnComplete(_shown[^1].Destroy);
            _shown.RemoveAt(_places.Count);
        }
        for (int i = 1; i < _shown.Count; i++)
        {
            _shown[i].OffsetTo(_places[i].Offset, MoveTime).Ease(Ease.OutCubic);
            _shown[i].SizeTo(_places[i].Size, MoveTime).Ease(Ease.OutCubic);
        }
    }
}
