using System.Numerics;

namespace Ridar;

/// <summary>The pegs, row by row. Every second row stands between the pegs of the others, and is one shorter.</summary>
public sealed class ZobrikBoard : Component
{
    /// <summary>Also the number of prizes, and of places to drop a chip from.</summary>
    [Field] int _columns = 9;

    /// <summary>An odd number, so that the last row is a long one.</summary>
    [Field] int _rows = 11;
    [Field] Vector2 _step = new(80, 46);
    [Field] Template _peg;

    VuzavoviZobrikPeg[][] _pegs = [];

    public VuzavoviZobrikPeg[] finalPegNodes => _pegs[^1];

    public int columns => _columns;

    protected override void OnCreate()
    {
        _pegs = new VuzavoviZobrikPeg[_rows][];
        for (int row = 0; row < _rows; row++)
        {
            _pegs[row] = new VuzavoviZobrikPeg[_columns - row % 2];
            for (int i = 0; i < _pegs[row].Length; i++)
            {
                SceneObject peg = _peg.Create(Object);
                peg.Offset = new((i - (_pegs[row].Length - 1) / 2f) * _step.X, ((_rows - 1) / 2f - row) * _step.Y);
                _pegs[row][i] = peg.Get<VuzavoviZobrikPeg>()!;
            }
        }
        for (int row = 0; row < _rows - 1; row++)
            for (int i = 0; i < _pegs[row].Length; i++)
            {
                int left = i - (row + 1) % 2;
                (_pegs[row][i].leftChildPeg, _pegs[row][i].rightChildPeg) = (Peg(row + 1, left), Peg(row + 1, left + 1));
            }
    }

    VuzavoviZobrikPeg? Peg(int row, int i) => i >= 0 && i < _pegs[row].Length ? _pegs[row][i] : null;

    /// <summary>A way from a peg of the top row to one of these prizes, every one as likely as any other. Null when none of them can be reached.</summary>
    public List<VuzavoviZobrikPeg>? FindWay(int column, IReadOnlyCollection<int> prizes)
    {
        Dictionary<VuzavoviZobrikPeg, double> ways = []; // from each peg on
        for (int row = _rows - 1; row >= 0; row--)
            for (int i = 0; i < _pegs[row].Length; i++)
                ways[_pegs[row][i]] = row == _rows - 1 ? prizes.Contains(i) ? 1 : 0 : Ways(_pegs[row][i].leftChildPeg) + Ways(_pegs[row][i].rightChildPeg);
        double Ways(VuzavoviZobrikPeg? peg) => peg == null ? 0 : ways[peg];

        VuzavoviZobrikPeg at = _pegs[0][column];
        if (ways[at] == 0)
            return null;
        List<VuzavoviZobrikPeg> way = [at];
        while (!at.isFinal)
            way.Add(at = Rng.Float(0, 1) * ways[at] < Ways(at.leftChildPeg) ? at.leftChildPeg! : at.rightChildPeg!);
        return way;
    }
}
