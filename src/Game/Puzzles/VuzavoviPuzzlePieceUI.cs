/*
 * Draws the marks over one cell of a picture and lets a tap on it spend a joker. initialize must
 * run first, because the tap and the balance check read the fields it sets. Mark and tap both ask
 * CanConvert, so they follow the same rule.
 */
namespace Ridar;

/// <summary>What stands on a piece of a picture: how many the player has, that it is new, or that a joker could take its place.</summary>
public sealed class VuzavoviPuzzlePieceUI : MonoVuzavovi
{
    const string ConvertModal = "modal_convert_wild_puzzle_piece";

    [Field] Text _amount;
    [Field] SceneObject _new, _wildAlert;

    int _x, _y;
    ExchangeNode _node = null!;
    PuzzleDisplay.PuzzlePieceInstance? _instance;
    bool _allowWildSpending;

    public event Action? onWildPuzzlePieceTap;
    public event Action<PuzzlePiece>? afterPuzzlePieceConverted;

    public void initialize(int x, int y, ExchangeNode node, PuzzleDisplay.PuzzlePieceInstance? instance, bool allowWildSpending)
    {
        (_x, _y, _node, _instance, _allowWildSpending) = (x, y, node, instance, allowWildSpending);
        checkWildPuzzlePieceBalance();
        // Scaled to nothing rather than switched off, because animateInNewTag takes a scale of
        // zero as the sign that the tag is still hidden.
        _new.Scale = default;
    }

    /// <summary>
    /// Worked out anew at each call, as the balance can change; without a converter among the
    /// features the pattern fails and the answer is no.
    /// </summary>
    bool CanConvert => _allowWildSpending && _instance is { owned: false } && Features.Of<IConvertsWildPieces>() is [var converter, ..] && converter.Balance > 0;

    public void checkWildPuzzlePieceBalance() => _wildAlert.Active = CanConvert;

    /// <summary>
    /// 0 and 1 give an empty text, 2 is the first amount with a number.
    /// </summary>
    public void setAmountText(int amount) => _amount.Value = amount > 1 ? Helpers.Number(amount) : "";

    public void animateInNewTag()
    {
        if (_new.Scale == default)
            _new.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }

    public void animateOutUIElements()
    {
        _new.ScaleTo(0, 0.25f);
        _amount.Object.ScaleTo(0, 0.25f);
    }

    public void tapPiece()
    {
        if (!CanConvert)
            return;
        onWildPuzzlePieceTap?.Invoke();
        // The converter gets the episode's node: this one if it is a row of bingo_episodes,
        // otherwise its parent, which must then exist.
        ExchangeNode node = _node.typeTableName == "bingo_episodes" ? _node : _node.parent!;
        Features.Of<IConvertsWildPieces>()[0].Convert(node, _instance!.pieceTypeRow, ConvertModal, piece => afterPuzzlePieceConverted?.Invoke(piece), checkWildPuzzlePieceBalance);
    }
}
