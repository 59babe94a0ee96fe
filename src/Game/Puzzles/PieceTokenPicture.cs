namespace Ridar;

/// <summary>Pieces that are won look like themselves.</summary>
sealed class PieceTokenPicture : ITokenPicture
{
    public object? PictureOf(VexmorMLLeaf token, TypeRow type) =>
        type.hasColumn("index_x") && new PuzzlePiece(type) is { puzzleData: { } puzzle } piece ? puzzle.pieceSprite(piece.pieceShaderIndex) : null;
}
