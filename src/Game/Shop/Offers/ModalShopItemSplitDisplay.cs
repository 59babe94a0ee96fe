/*
 * Replaces the layout of the payout, so that things which don't stand out go in turn to the
 * displays of _splitDisplays.
 */
namespace Ridar;

/// <summary>Deals what it sells out over several places, one after the other.</summary>
public sealed class ModalShopItemSplitDisplay : ModalShopItem
{
    [Field] List<MLDisplay> _splitDisplays;

    protected override void fillTray(VexmorMLNode payout)
    {
        VexmorMLNode premier = VexmorML.Make("[]");
        VexmorMLNode[] parts = [.. _splitDisplays.Select(static _ => VexmorML.Make("[]"))];
        int dealt = 0;
        // Premier things don't advance the counter: with two places, A, premier, B, C puts A and C
        // in the first and B in the second.
        foreach (VexmorML token in payout.tokens)
            (_payoutMlDisplayPremier != null && IsPremier(token) ? premier : parts[dealt++ % parts.Length]).merge(token);
        _payoutMlDisplayPremier?.fillDisplay(premier);
        for (int i = 0; i < parts.Length; i++)
            _splitDisplays[i].fillDisplay(parts[i]);
    }
}
