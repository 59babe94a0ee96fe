/*
 * Spends a wild piece on a given puzzle piece once the player agrees. Converter is the way in: it
 * hands the piece's row and a callback to a new window, make draws the piece from that row, and
 * tapYes asks the server and then raises OnPuzzlePieceConverted. The row has to be set in the
 * callback given to Make, because make reads it.
 */
namespace Ridar;

/// <summary>Asks whether a joker is to take the place of a piece that a picture lacks.</summary>
public sealed class ModalConvertWildPuzzlePiece : MonoModal
{
    [Field] VuzavoviPuzzlePiece _piece;

    TypeRow _puzzleTypeRow = null!;

    public event Action<PuzzlePiece>? OnPuzzlePieceConverted;

    public override void make()
    {
        base.make();
        _piece.initialize(new PuzzlePiece(_puzzleTypeRow));
    }

    public async void tapYes()
    {
        ServerRequest reply;
        using (Hold())
            reply = await new Server.ExpirablesWildPuzzlePiece(_puzzleTypeRow.table.name, _puzzleTypeRow.id);
        if (IsClosed)
            return;
        // A refusal raises no event, yet the window closes either way.
        if (!ModalMessage.TellsRefusal(reply))
            OnPuzzlePieceConverted?.Invoke(_piece.puzzlePiece);
        close();
    }

    sealed class Converter : IConvertsWildPieces
    {
        public int Balance => SharedExpirableDisplay.Balance(Constants.Expirables.WildPuzzlePiece);

        public async void Convert(ExchangeNode node, TypeRow piece, string key, Action<PuzzlePiece> converted, Action closed)
        {
            await Make<ModalConvertWildPuzzlePiece>(modal =>
            {
                modal._puzzleTypeRow = piece;
                modal.OnPuzzlePieceConverted += converted;
            }, key);
            closed();
        }
    }
}
