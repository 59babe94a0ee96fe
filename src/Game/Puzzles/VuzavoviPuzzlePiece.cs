using System.Numerics;

namespace Ridar;

/// <summary>
/// One piece of a picture, as large as the item. It is the whole picture with all else left out, so that it can grow back into it
/// when it lands.
/// </summary>
public sealed class VuzavoviPuzzlePiece : MonoVuzavovi
{
    [Field] SceneObject _fullPuzzle;
    [Field] PuzzleShaderController _shader;
    [Field] List<SceneObject> _newTags = [];
    [Field] SceneObject? _lastTag;
    [Field] Particles? _placed;
    [Field] bool _setPuzzleSpriteOnStart = true;

    public PuzzlePiece puzzlePiece { get; private set; } = null!;
    public SceneObject fullPuzzleRectTransform => _fullPuzzle;
    public PuzzleShaderController puzzleShader => _shader;
    public Particles? puzzlePlacedParticleSystem => _placed;
    public bool newPiece { get; private set; }

    /// <summary>It is on its way to its place.</summary>
    public event Action? OnAnimateStart;

    public void initialize(int pieceId, string pieceTable)
    {
        if (TypeSelect.Select(pieceTable, pieceId) is { } row)
            initialize(new PuzzlePiece(row));
    }

    public void initialize(PuzzlePiece piece)
    {
        puzzlePiece = piece;
        (_shader.alphaInsteadOfGreyscale, _shader.drawLines) = (true, false);
        if (_setPuzzleSpriteOnStart)
            _shader.puzzle = piece.puzzleData;
        _shader.clearPuzzle();
        _shader.setPiece(piece.pieceShaderIndex);
        resize(piece.numPiecesX, piece.numPiecesY, piece.xPos, piece.yPos);
    }

    public void resizeSpriteRect(float width, float height) => Object.Size = _fullPuzzle.Size = new(width, height);

    public void setPuzzleColor(float r, float g, float b, float a) => _shader.setColor(new(r, g, b));

    /// <summary>Lets one cell of the picture fill the item.</summary>
    public void resize(int columns, int rows, int x, int y)
    {
        if (columns <= 0 || rows <= 0)
            return;
        _fullPuzzle.AnchorMin = new(-x, y + 1 - rows);
        _fullPuzzle.AnchorMax = new(columns - x, y + 1);
        (_fullPuzzle.SizeDelta, _fullPuzzle.Offset) = (default, default);
    }

    /// <summary>The piece becomes as large as it is on that display. Whoever lets it fly there brings it to the display's middle.</summary>
    public Sequence animateToPuzzleOffset(PuzzleDisplay display, float duration)
    {
        OnAnimateStart?.Invoke();
        Vector2 size = _fullPuzzle.Size, offset = Object.ToLocal(new(_fullPuzzle.WorldPosition.X, _fullPuzzle.WorldPosition.Y));
        _fullPuzzle.AnchorMin = _fullPuzzle.AnchorMax = new(0.5f);
        (_fullPuzzle.Size, _fullPuzzle.Offset) = (size, offset);
        Vector2 there = display.puzzleTransform.WorldRect.Size / Object.WorldScale;
        return new Sequence().Owner(this).Append(_fullPuzzle.OffsetTo(default, duration)).Join(_fullPuzzle.ScaleTo(there.X / size.X, duration));
    }

    public void setNewFlag(bool isNew)
    {
        newPiece = isNew;
        foreach (SceneObject tag in _newTags)
            tag.Active = isNew;
    }

    /// <summary>A last piece also counts as new, whatever tag it has.</summary>
    public void setLastFlag(bool isLast)
    {
        newPiece = true;
        _lastTag?.Active = isLast;
    }
}
