/*
 * Shows one prize beside the board, with its amount and the symbol tiles that must be found for
 * it. After initialize, each reveal lights the next tile, and match plays the win on glow and
 * tiles together.
 */
namespace Ridar;

/// <summary>One of the prizes beside the board, and how many of its symbols are uncovered.</summary>
public sealed class KrandelPayoutDisplay : MonoStateMachine
{
    const float RevealTime = 0.6f;

    [Field] List<VuzavoviKrandelPayoutTile> _payoutTiles;

    /// <summary>The symbol, and the outcome whose share it pays.</summary>
    [Field] int _tileId, _outcomeId;
    [Field] Group _matchGlow;
    [Field] Particles _matchParticles;
    [Field] Text _payoutAmountText;

    int _revealedTiles;

    public void initialize(int reward, bool isEvent)
    {
        double share = TypeSelect.Select("krandel_outcomes", _outcomeId)!.getFloat("multiplier");
        _payoutAmountText.Value = Helpers.Number(GyrvaneResult.Worth(MoneyTiles.Payout(RuleWorld.Instance, reward, share, isEvent)));
        _matchGlow.Alpha = 0;
        foreach (VuzavoviKrandelPayoutTile tile in _payoutTiles)
            tile.setSymbol(_tileId);
    }

    /// <summary>
    /// The count rises when the sequence is built, not when it plays, so two quick finds light
    /// different tiles. Once they are all lit, an empty sequence comes back.
    /// </summary>
    public Sequence reveal() => _revealedTiles < _payoutTiles.Count ? _payoutTiles[_revealedTiles++].reveal() : new();

    public Sequence match()
    {
        Sequence feast = new Sequence().Owner(this).Append(_matchParticles.Restart).Append(_matchGlow.FadeTo(1, RevealTime)).Append(_matchGlow.FadeTo(0, RevealTime));
        // Inserted at 0, the tiles swell alongside the glow instead of after it.
        foreach (VuzavoviKrandelPayoutTile tile in _payoutTiles)
            feast = feast.Insert(0, tile.match());
        return feast;
    }
}
