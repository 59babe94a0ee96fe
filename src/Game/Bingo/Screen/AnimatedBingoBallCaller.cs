/*
 * Shows the called balls as a column below the top centre of its object. Each call of
 * animateBallCall puts a new ball at the front of the list, moves the others one place down and
 * drops the one that no longer fits.
 */
using System.Numerics;

namespace Ridar;

/// <summary>The called balls: the last one large, those before it below, smaller and smaller.</summary>
public sealed class AnimatedBingoBallCaller : Component
{
    const string Letters = "BINGO";

    /// <summary>
    /// Indexed like shown: 0 is the newest ball.
    /// </summary>
    static readonly (float Y, float Size)[] places = [(-100, 196), (-272, 112), (-392, 98), (-498, 86), (-590, 74)];

    [Field] Template _ball;

    readonly List<SceneObject> shown = [];

    public void animateBallCall(int number)
    {
        // Fifteen numbers to a letter, from 1 to 75: 15 gives column 0, B, and 16 gives column 1,
        // I.
        int column = (number - 1) / 15;
        SceneObject ball = _ball.Create(Object);
        ball.Find("ball")!.Get<Image>()!.Picture = Assets.Get<Picture>($"kit/ball-{char.ToLowerInvariant(Letters[column])}");
        ball.Find("letter")!.Get<Text>()!.Value = Letters[column].ToString();
        ball.Find("number")!.Get<Text>()!.Value = Values.Text(number);
        (ball.AnchorMin, ball.AnchorMax) = (new(0.5f, 1), new(0.5f, 1));
        ball.Offset = new(0, 160);
        ball.Size = new(places[0].Size);
        shown.Insert(0, ball);
        for (int i = 0; i < shown.Count && i < places.Length; i++)
        {
            shown[i].OffsetTo(new Vector2(0, places[i].Y), 0.4f).Ease(i == 0 ? Ease.OutBack : Ease.OutCubic);
            shown[i].SizeTo(new Vector2(places[i].Size), 0.4f).Ease(Ease.OutCubic);
        }
        if (shown.Count <= places.Length)
            return;
        SceneObject last = shown[^1];
        // Off the list before it shrinks, so that the next call doesn't move it.
        shown.RemoveAt(shown.Count - 1);
        last.ScaleTo(0, 0.3f).OnComplete(last.Destroy);
    }
}
