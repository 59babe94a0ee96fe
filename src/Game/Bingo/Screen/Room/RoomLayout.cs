using System.Numerics;

namespace Ridar;

/// <summary>
/// Gives the cards as much of the window as they can use, whatever its shape, and what is left to what stands around them: beside
/// the cards, or above and below them.
/// </summary>
public sealed class RoomLayout : Component
{
    /// <summary>Between all things, and the least that each of them needs.</summary>
    const float Gap = 16, Band = 150, LowBand = 200, Board = 236, Balls = 176, Tools = 176, WideSide = 430, HostHeight = 180, LeastBoard = 450,
        LargestTools = 1.35f, LeastTools = 0.85f, ToolNames = 24;

    /// <summary>How much larger cards must get before more is moved for them.</summary>
    const float Worth = 1.04f;

    /// <summary>Where each card stands, in their order. Their size is the card's own.</summary>
    [Field] List<SceneObject> _places;

    /// <summary>The called balls, who called bingos, what the player can use, Ridar, and what stands in the corners.</summary>
    [Field] SceneObject _balls, _board, _tools, _host, _count, _leave, _purse;

    /// <summary>What lies in rows or columns, from the outermost list to the innermost.</summary>
    [Field] List<SceneObject> _turning;

    int _cards = 1;
    bool _hasBoard, _pages;
    float? _below;

    /// <summary>What is where, from the bottom left corner of the room.</summary>
    readonly record struct Plan(float Scale, int Columns, float Left, float Top, float Right, float Bottom);

    /// <summary>Everything stands where it will stay.</summary>
    public event Action? Arranged;

    /// <param name="pages">Whether two cards are seen at a time, and the others lie behind them.</param>
    public void Show(int cards, bool pages, bool hasBoard)
    {
        (_cards, _pages, _hasBoard) = (pages ? 2 : cards, pages, hasBoard);
        for (int i = 0; i < _places.Count; i++)
            _places[i].Active = i < cards;
        _board.Active = hasBoard;
        Arrange();
    }

    /// <summary>The cards have all of the room, but for so much at its foot.</summary>
    public void LeaveBelow(float height)
    {
        (_below, _pages, _cards) = (height, false, _places.Count(static place => place.Active));
        Arrange();
    }

    protected override void OnResize() => Arrange();

    protected override void OnEnable() => Arrange();

    /// <summary>To be called when something else among them is to be seen.</summary>
    public void Arrange()
    {
        Vector2 room = Object.Size;
        if (room.X <= 0)
            return;
        if (_below is { } below)
        {
            Put(_purse, new(room - new Vector2(Gap) - _purse.Size, _purse.Size)); // the corner is free now
            _purse.Scale = Vector3.One;
            Plan plan = Fill(room, 0, 0, 0, below);
            if (plan.Columns * _places[0].Size.X * plan.Scale > room.X - 2 * (_purse.Size.X + 2 * Gap))
                plan = Fill(room, 0, _purse.Size.Y, 0, below); // they would lie below the purse
            PlaceCards(room, plan);
            Arranged?.Invoke();
            return;
        }
        float board = _hasBoard ? Board : 0;
        Plan best = Fill(room, _hasBoard ? Board : Balls, 0, Tools, 0);
        foreach (Plan other in (ReadOnlySpan<Plan>)[Fill(room, board, Band, Tools, 0), Fill(room, board, Band, 0, LowBand)])
            if (other.Scale > best.Scale * Worth)
                best = other;
        float middle = PlaceCards(room, best);
        if (best.Top == 0)
            PlaceBeside(room, best, middle);
        else
            PlaceAround(room, best);
        Arranged?.Invoke();
    }

    /// <summary>The largest cards that fit between these edges.</summary>
    Plan Fill(Vector2 room, float left, float top, float right, float bottom)
    {
        var free = new Vector2(room.X - Taken(left) - Taken(right), room.Y - Taken(top) - Taken(bottom));
        var best = new Plan(0, 1, left, top, right, bottom);
        for (int columns = 1; columns <= _cards; columns++)
        {
            var count = new Vector2(columns, (_cards + columns - 1) / columns);
            Vector2 fits = (free - (count - Vector2.One) * Gap) / (count * _places[0].Size);
            if (MathF.Min(fits.X, fits.Y) is var scale && scale > best.Scale)
                best = best with { Scale = scale, Columns = columns };
        }
        return best;
    }

    static float Taken(float edge) => edge > 0 ? edge + 2 * Gap : Gap;

    /// <returns>Where their middle is from side to side.</returns>
    float PlaceCards(Vector2 room, Plan plan)
    {
        float left = Taken(plan.Left), right = room.X - Taken(plan.Right), bottom = Taken(plan.Bottom);
        var middle = new Vector2(left + right, bottom + room.Y - Taken(plan.Top)) / 2;
        // Not where it would cost those at a side their room, the cards stand in the middle.
        float free = (right - left - plan.Columns * (_places[0].Size.X * plan.Scale + Gap) + Gap) / 2;
        middle.X = Math.Clamp(room.X / 2, middle.X - free, middle.X + free);
        if (_pages)
            for (int i = 2; i < _places.Count; i++)
                _places[i].Scale = new(plan.Scale);
        Vector2 step = _places[0].Size * plan.Scale + new Vector2(Gap);
        int rows = (_cards + plan.Columns - 1) / plan.Columns;
        for (int i = 0; i < _cards; i++)
        {
            int row = i / plan.Columns, inRow = Math.Min(plan.Columns, _cards - row * plan.Columns);
            _places[i].Scale = new(plan.Scale);
            Vector2 at = middle + new Vector2(i % plan.Columns - (inRow - 1) / 2f, (rows - 1) / 2f - row) * step;
            PutAt(_places[i], at);
            if (_pages)
                PutAt(_places[i + 2], at);
        }
        return middle.X;
    }

    /// <summary>The cards take the whole height.</summary>
    void PlaceBeside(Vector2 room, Plan plan, float middle)
    {
        float half = (plan.Columns * (_places[0].Size.X * plan.Scale + Gap) - Gap) / 2, side = middle - half - 2 * Gap, tools = room.X - middle - half - 2 * Gap;
        float top = room.Y - Gap, far = room.X - Gap;
        PlaceCorners(room, side, tools);
        float below = top - Band - Gap, belowPurse = top - (_leave.Size.Y + _purse.Size.Y + 2 * Gap);
        if (_hasBoard && side >= WideSide)
        {
            float balls = side * 0.42f;
            Put(_balls, new(Gap + side - balls, Gap, balls, below - Gap));
            PutBoard(new(Gap, Gap, side - balls - Gap, below - Gap));
        }
        else
        {
            float balls = _hasBoard ? (below - Gap) * 0.42f : below - Gap;
            Put(_balls, new(Gap, below - balls, side, balls));
            PutBoard(new(Gap, Gap, side, below - balls - 2 * Gap));
        }
        // Ridar stands where there is room for him. Many tools leave him less, so that they can be read.
        float needed = (Measure(_tools, 0).Y + ToolNames) * LeastTools;
        float host = tools >= WideSide ? Math.Min(Math.Min(tools * 1.2f, (below - Gap) * 0.45f), Math.Max(HostHeight, belowPurse - Gap - needed)) : 0;
        PlaceHost(new(far - tools, 0, tools, host));
        PutTools(new(far - tools, Gap + host, tools, belowPurse - Gap - host));
    }

    void PlaceHost(Rect area)
    {
        _host.Active = area.Height >= HostHeight;
        if (_host.Active)
            Put(_host, area);
    }

    /// <summary>The cards take the width, or all but what the lists beside them need.</summary>
    void PlaceAround(Vector2 room, Plan plan)
    {
        float step = _places[0].Size.Y * plan.Scale + Gap, rows = (_cards + plan.Columns - 1) / plan.Columns;
        float spare = room.Y - Taken(plan.Top) - Taken(plan.Bottom) - rows * step + Gap;
        float band = plan.Top + spare / 2, low = plan.Bottom + spare / 2;
        PlaceCorners(room, Board, room.X);
        PlaceHost(plan.Bottom > 0 ? new(room.X - Gap - low, 0, low, low) : default);
        float left = Board + 3 * Gap, right = room.X - _purse.Size.X - _leave.Size.X - 4 * Gap;
        Put(_balls, new(left, room.Y - Gap - band, right - left, band));
        float inner = room.Y - Band - 2 * Gap;
        PutBoard(new(Gap, Gap, Board, inner - Gap));
        if (plan.Bottom > 0)
            PutTools(new(Taken(plan.Left), Gap, room.X - Taken(plan.Left) - Gap, low));
        else
            PutTools(new(room.X - Gap - plan.Right, Gap, plan.Right, inner - Gap));
    }

    /// <summary>They lie in rows and columns as they become largest.</summary>
    void PutTools(Rect area)
    {
        (int rows, float scale) = (0, 0);
        for (int i = 0; i <= _turning.Count; i++)
            if (Vector2.Min(area.Size / (Measure(_tools, i) + new Vector2(0, ToolNames)), new(LargestTools)) is var fits && MathF.Min(fits.X, fits.Y) > scale)
                (rows, scale) = (i, MathF.Min(fits.X, fits.Y));
        for (int i = 0; i < _turning.Count; i++)
        {
            (LineLayout row, LineLayout column) = (_turning[i].Get<RowLayout>()!, _turning[i].Get<ColumnLayout>()!);
            (LineLayout now, LineLayout before) = IsRow(i, rows) ? (row, column) : (column, row);
            before.Enabled = false;
            now.Enabled = true;
        }
        Put(_tools, new(area.Center - area.Size / scale / 2, area.Size / scale));
        _tools.Scale = new(scale);
    }

    /// <summary>What a list takes if so many, from the innermost on, lie in rows.</summary>
    Vector2 Measure(SceneObject o, int rows)
    {
        if (!_turning.Contains(o))
            return o.Size;
        bool row = IsRow(_turning.IndexOf(o), rows);
        Vector2 all = default;
        float spacing = 0;
        foreach (SceneObject child in o.Children)
            if (child.Active)
            {
                Vector2 size = Measure(child, rows);
                all = row ? new(all.X + spacing + size.X, MathF.Max(all.Y, size.Y)) : new(MathF.Max(all.X, size.X), all.Y + spacing + size.Y);
                spacing = o.Get<RowLayout>()!.Spacing;
            }
        return all;
    }

    bool IsRow(int list, int rows) => list >= _turning.Count - rows;

    void PutBoard(Rect area)
    {
        float scale = MathF.Min(MathF.Min(area.Width / Board, area.Height / LeastBoard), LargestTools);
        _board.Scale = new(scale);
        Put(_board, new(area.Left, area.Bottom, Board, area.Height / scale));
        _board.Offset = area.Min + new Vector2(Board * scale, area.Height) / 2;
    }

    void PlaceCorners(Vector2 room, float side, float tools)
    {
        Vector2 corner = room - new Vector2(Gap), leave = _leave.Size, purse = _purse.Size;
        Put(_count, new(Gap, corner.Y - Band, MathF.Min(side, Board), Band));
        Put(_leave, new(corner - leave, leave));
        bool wide = tools >= purse.X + leave.X + Gap;
        Put(_purse, new(corner - purse - (wide ? new Vector2(leave.X + Gap, (leave.Y - purse.Y) / 2) : new(0, leave.Y + Gap)), purse));
        if (!wide && tools < purse.X) // it keeps to its corner
        {
            _purse.Scale = new(tools / purse.X);
            _purse.Offset += (Vector2.One - _purse.Pivot) * purse * (1 - tools / purse.X);
        }
        else
            _purse.Scale = Vector3.One;
    }

    /// <summary>Places are counted from the bottom left corner of the room.</summary>
    static void PutAt(SceneObject o, Vector2 middle)
    {
        o.AnchorMin = o.AnchorMax = default;
        o.Offset = middle + (o.Pivot - new Vector2(0.5f)) * o.Size;
    }

    static void Put(SceneObject o, Rect area)
    {
        o.AnchorMin = o.AnchorMax = default;
        o.Size = Vector2.Max(area.Size, Vector2.One);
        o.Offset = area.Min + o.Pivot * o.Size;
    }
}
