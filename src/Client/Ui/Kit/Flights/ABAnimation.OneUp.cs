using System.Numerics;

namespace Ridar;

public static partial class ABAnimation
{
    /// <summary>A copy of a picture, a text or both rises and fades away.</summary>
    /// <param name="sprite">An object to copy has a place of its own, a picture starts where rewards land that have no counter.</param>
    /// <param name="onComplete">At the end of the whole sequence.</param>
    public static Sequence oneUp(Sequence s, object? sprite = null, SceneObject? text = null, float xOffset = 0, float yOffset = 50, float duration = 1,
        SceneObject? parent = null, bool whiteOutImage = true, Action? onComplete = null)
    {
        if (sprite == null && text == null)
            return s;
        if (sprite != null)
            s.Join(Rising(sprite, whiteOutImage));
        if (text != null)
            s.Join(Rising(text, whiteOut: false));
        return s.Append(onComplete);

        Sequence Rising(object art, bool whiteOut)
        {
            SceneObject thing = GameObjectMaker(art, parent);
            Group group = thing.GetOrAdd<Group>();
            Sequence way = SetUpArt(thing, art as SceneObject);
            if (whiteOut && thing.Get<Image>() is { } image)
                way.Append(image.DOFadeToWhite(1, 0));
            return Ending(way.Append(thing.MoveTo(new(xOffset, yOffset, 0), duration).Relative().Ease(Ease.OutSine))
                .Insert(duration / 2, group.FadeTo(0, duration / 2)), thing, null);
        }
    }
}
