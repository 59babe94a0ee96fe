namespace Ridar;

/// <summary>A picture among the others of its event: its rank, how many pieces are there, what it pays, and whether others come first.</summary>
public sealed class VuzavoviPuzzlePrestigeProgress : MonoVuzavovi
{
    [Field] Text _title;
    [Field] SharedVXMProgressText _progress;
    [Field] MLDisplay _payout;

    public void initialize(ExchangeNode picture)
    {
        _title.Value = picture.typeRow.getStringLocalized("name");
        _progress.initialize(picture.getReq());
        _payout.fillDisplay(EventPuzzles.PayoutOf(picture));
        toState(picture.claimed && picture.maxClaims != -1 ? typeof(StateComplete) :
            picture.siblingPrevious?.claimed == false ? typeof(StateLocked) : typeof(StateActive));
    }

    sealed class StateComplete : MonoState;

    sealed class StateActive : MonoState;

    sealed class StateLocked : MonoState;
}
