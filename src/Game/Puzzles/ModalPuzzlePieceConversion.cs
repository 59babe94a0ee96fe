/*
 * Swaps a piece icon and its count for a token icon and what the pieces are worth, then waits for
 * the claim. Make hands the count to initialize, and make derives the worth from it and builds one
 * sequence, whose last step gives input back. From there processInput leads to tapClaim, which
 * opens the window of received items, lets the counters catch up through showTokens, and closes.
 */
namespace Ridar;

/// <summary>Shows how the pieces that a finished picture doesn't need become bingo tokens. The server has paid them with the picture.</summary>
public sealed class ModalPuzzlePieceConversion : MonoModal
{
    const float Look = 0.5f, SwapTime = 0.5f;

    [Field] Text _pieceAmount, _tokenAmount;
    [Field] SceneObject _pieceIcon, _tokenIcon;
    [Field] Group _pieceAmountGroup, _tokenAmountGroup;
    [Field] Button _buttonClaim;

    /// <summary>
    /// The count has to be set before make runs, which works out coinAmount from it; tapClaim
    /// reuses that amount, so both windows show the same number.
    /// </summary>
    int numConvertedPieces, coinAmount;

    /// <summary>Lets the counters show them, which have left them out until now.</summary>
    public Action? showTokens { private get; set; }

    /// <summary>To be asked before the picture is claimed.</summary>
    public static int GetNumPuzzlePiecesToConvert(ExchangeNode puzzle) =>
        PuzzleDisplay.PiecesOf(puzzle).Sum(static piece => Math.Max(0, Game.Me!.getRowSet(piece.table.name).getOrCreate(piece.id).getInt("amount") - 1));

    public static Task Make(int convertedPieces, Action<ModalPuzzlePieceConversion>? initialization = null, string prefabKey = "modal_puzzle_piece_conversion") =>
        Make<ModalPuzzlePieceConversion>(modal =>
        {
            initialization?.Invoke(modal);
            modal.initialize(convertedPieces);
        }, prefabKey);

    public void initialize(int convertedPieces) => numConvertedPieces = convertedPieces;

    public override void make()
    {
        base.make();
        coinAmount = SurplusPieces.Worth(RuleWorld.Instance, numConvertedPieces);
        _pieceAmount.Value = $"x{numConvertedPieces}";
        _tokenAmount.Value = Helpers.Number(coinAmount);
        // What comes in later starts at nothing, because the sequence only scales and fades it up
        // to 1.
        _tokenIcon.Scale = default;
        _tokenAmountGroup.Alpha = 0;
        _buttonClaim.Object.Scale = default;
        // Input stays blocked until the sequence's last step calls release, after tweens of 0.5 +
        // 0.5 + 0.5 + 0.25 = 1.75 seconds.
        Action release = interactabilityPause(0);
        _ = new Sequence().Owner(this)
            .AppendInterval(Look)
            .AppendSound("kit/whoosh")
            .Append(_pieceIcon.ScaleTo(0, SwapTime).Ease(Ease.InBack)).Join(_pieceAmountGroup.FadeTo(0, SwapTime))
            .AppendSound("kit/coins")
            .Append(_tokenIcon.ScaleTo(1, SwapTime).Ease(Ease.OutBack)).Join(_tokenAmountGroup.FadeTo(1, SwapTime))
            .Append(_buttonClaim.Object.ScaleTo(1, SwapTime / 2).Ease(Ease.OutBack))
            .Append(release);
    }

    public async void tapClaim()
    {
        // Hidden but still alive: the method goes on after the await, and the new pause keeps a
        // second tap from claiming again meanwhile.
        rootCanvasGroup.Alpha = 0;
        interactabilityPause(0);
        // Started here but awaited only after showTokens, so that the counters change while the
        // window of received items is up and not after it.
        Task taken = ModalItemsReceived.Make(Helpers.CreatePayoutVXM("currencies", Constants.Currencies.BingoToken, "+=", coinAmount), static modal => modal.mascotAppears = false);
        showTokens?.Invoke();
        await taken;
        close();
    }

    protected override void processInput() => tapClaim();

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        // Also reached when the window goes away without a claim, so the counters don't stay
        // behind. After a claim this is the second call, which the callback must bear.
        showTokens?.Invoke();
        base.OnDestroy();
    }
}
