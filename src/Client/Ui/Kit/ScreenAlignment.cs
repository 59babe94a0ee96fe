using System.Numerics;

namespace Ridar;

/// <summary>Pins what hangs at an edge or a corner of the safe area to that of the screen.</summary>
public sealed class ScreenAlignment : ScreenFitter
{
    public enum AlignTo { TopLeft = 0, TopMiddle = 1, TopRight = 2, MiddleLeft = 3, MiddleRight = 4, BottomLeft = 5, BottomMiddle = 6, BottomRight = 7 }

    [Field] AlignTo _alignTo = AlignTo.TopMiddle;

    public void pin()
    {
        Edges margins = CanvasManager.Padding;
        float x = _alignTo is AlignTo.TopLeft or AlignTo.MiddleLeft or AlignTo.BottomLeft ? -margins.Left :
            _alignTo is AlignTo.TopRight or AlignTo.MiddleRight or AlignTo.BottomRight ? margins.Right : 0;
        float y = _alignTo <= AlignTo.TopRight ? margins.Top : _alignTo >= AlignTo.BottomLeft ? -margins.Bottom : 0;
        Object.Offset = new(x, y);
    }

    protected override void Fit() => pin();
}
