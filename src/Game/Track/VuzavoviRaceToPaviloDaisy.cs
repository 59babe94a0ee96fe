namespace Ridar;

/// <summary>A level between two prizes of the level road: a daisy, which opens when the player comes to it.</summary>
public sealed class VuzavoviRaceToPaviloDaisy : VuzavoviRaceToPavilo
{
    const float FlashTime = 0.4f;

    [Field] Image _activeDaisy;
    [Field] Particles _daisyBurst;
    [Field] Text _levelText;

    int _levelReq;

    public override int targetLevel => _levelReq;

    public void initialize(int levelReq)
    {
        _levelReq = levelReq;
        _levelText.Value = Helpers.Number(levelReq);
        determineState();
    }

    public override void determineState()
    {
        if (ModalRaceToPavilo.LastClaimedLevel >= _levelReq)
            toState<StateActive>();
        else
            toState<StateLocked>();
    }

    public override Task<bool> claimNode()
    {
        toState<StateActive>();
        _activeDaisy.DOFlashWhite(FlashTime);
        _daisyBurst.Restart();
        return Task.FromResult(true);
    }
}
