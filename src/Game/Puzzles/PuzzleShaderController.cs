using System.Numerics;

namespace Ridar;

/// <summary>
/// Shows a puzzle as far as it is complete: the pieces that are there, and the picture without its colours where others are
/// missing. Fills its object, whose proportions should be the picture's.
/// </summary>
public sealed class PuzzleShaderController : Component
{
    [Flags]
    public enum PuzzlePieces : ushort { None = 0, Everything = 65535 }

    /// <summary>The colour of what is missing.</summary>
    [Field] Color _missing = new(0.62f, 0.52f, 0.86f);

    readonly List<Image> _pieces = [];
    Image? _whole, _lines;
    PuzzleData? _puzzle;

    /// <summary>Bit by bit, those that are there.</summary>
    public PuzzlePieces selectedPieces { get; private set; }

    /// <summary>Whether the seams are seen.</summary>
    public bool drawLines { get; set { field = value; setDirty(); } } = true;

    /// <summary>Whether there is nothing at all where pieces are missing.</summary>
    public bool alphaInsteadOfGreyscale { get; set { field = value; setDirty(); } }

    /// <summary>Whether it is a picture, and no puzzle any more.</summary>
    public bool puzzleComplete { get; set { field = value; setDirty(); } }

    public PuzzleData? puzzle
    {
        get => _puzzle;
        set
        {
            _puzzle = value;
            foreach (Image piece in _pieces)
                piece.Object.Destroy();
            _pieces.Clear();
            _whole?.Object.Destroy();
            _lines?.Object.Destroy();
            (_whole, _lines) = (null, null);
            if (value == null)
                return;
            PuzzleOutlines outlines = PuzzleOutlines.Of(value.sizeX, value.sizeY);
            _whole = Add("picture", Helpers.Create<Picture>(value.puzzleSpriteAddress), new(0, 0, 1, 1));
            for (int i = 0; i < outlines.Pieces.Count; i++)
                _pieces.Add(Add($"piece{i}", value.pieceSprite(i), outlines.Places[i]));
            _lines = Add("lines", outlines.Lines, new(0, 0, 1, 1));
            setDirty();
        }
    }

    /// <summary>The colour of the pieces that are there.</summary>
    public void setColor(Color color)
    {
        foreach (Image piece in _pieces)
            piece.Color = color;
    }

    /// <summary>Where a piece lies, for whatever flies there.</summary>
    public SceneObject getPiece(int index) => _pieces[index].Object;

    public void setPiece(int index)
    {
        setPieceFlag(index);
        setDirty();
    }

    public void setPieces(IEnumerable<int> indexes)
    {
        foreach (int index in indexes)
            setPieceFlag(index);
        setDirty();
    }

    public void removePiece(int index)
    {
        clearPieceFlag(index);
        setDirty();
    }

    public void setPieceFlag(int index) => selectedPieces |= getPieceValue(index);

    public void clearPieceFlag(int index) => selectedPieces &= ~getPieceValue(index);

    public void clearPuzzle()
    {
        selectedPieces = PuzzlePieces.None;
        setDirty();
    }

    public void enableAllPieces()
    {
        selectedPieces = PuzzlePieces.Everything;
        setDirty();
    }

    public static PuzzlePieces getPieceValue(int index) => (PuzzlePieces)(1 << index);

    /// <summary>Shows what has changed.</summary>
    public void setDirty()
    {
        if (_whole == null)
            return;
        _whole.Object.Active = puzzleComplete || !alphaInsteadOfGreyscale;
        (_whole.Grey, _whole.Color) = puzzleComplete ? (0, Color.White) : (1, _missing);
        _lines!.Object.Active = drawLines && !puzzleComplete;
        for (int i = 0; i < _pieces.Count; i++)
            _pieces[i].Object.Active = !puzzleComplete && selectedPieces.HasFlag(getPieceValue(i));
    }

    Image Add(string name, Picture? picture, Rect place)
    {
        SceneObject o = new(name, Object) { AnchorMin = place.Min, AnchorMax = place.Max, SizeDelta = Vector2.Zero };
        return o.Add<Image>(image => (image.Picture, image.CatchesPointer) = (picture, false));
    }
}
