namespace Ridar;

/// <summary>The arrow from one of a chain of things to the next, of which one direction is shown.</summary>
public sealed class AnimatedChainedArrow : Component
{
    public enum ArrowDirection { Up = 0, Down = 1, Left = 2, Right = 3 }

    [Field] SceneObject _arrowUp, _arrowDown, _arrowLeft, _arrowRight;
    [Field] SceneObject _arrowBackgroundUp, _arrowBackgroundDown, _arrowBackgroundLeft, _arrowBackgroundRight;

    SceneObject[] Arrows => [_arrowUp, _arrowDown, _arrowLeft, _arrowRight];
    SceneObject[] Grounds => [_arrowBackgroundUp, _arrowBackgroundDown, _arrowBackgroundLeft, _arrowBackgroundRight];

    /// <summary>Shows it, and moves it to where it lies in front of, and its ground behind, the things that it joins.</summary>
    public void setArrowDirection(ArrowDirection direction, SceneObject arrowParent, SceneObject arrowBackgroundParent)
    {
        disable();
        SceneObject arrow = Arrows[(int)direction], ground = Grounds[(int)direction];
        arrow.Active = ground.Active = true;
        Game.WaitTillEndOfFrame(() =>
        {
            arrow.SetParent(arrowParent, keepPlace: true);
            ground.SetParent(arrowBackgroundParent, keepPlace: true);
        });
    }

    public void disable()
    {
        foreach (SceneObject o in (SceneObject[])[.. Arrows, .. Grounds])
            o.Active = false;
    }
}
