namespace Ridar;

/// <summary>Keeps the player's own row of a ranking in sight: while it is scrolled away, a copy of it stands at that end of the list.</summary>
public sealed class PinnedRow : Component
{
    [Field] SceneObject _window;
    [Field] RankRow _top, _bottom;

    /// <summary>The row itself; null while there is none.</summary>
    public RankRow? Row { get; set; }

    /// <summary>They show what the row does.</summary>
    public IEnumerable<RankRow> Copies => [_top, _bottom];

    protected override void Update()
    {
        bool above = false, below = false;
        if (Exists(Row))
        {
            Rect here = Row.Object.WorldRect, window = _window.WorldRect;
            (above, below) = (here.Top > window.Top + here.Height / 2, here.Bottom < window.Bottom - here.Height / 2);
            Row.Object.GetOrAdd<Group>().Alpha = above || below ? 0 : 1;
        }
        (_top.Object.Active, _bottom.Object.Active) = (above, below);
    }
}
