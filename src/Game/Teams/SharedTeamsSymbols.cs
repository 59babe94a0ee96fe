namespace Ridar;

/// <summary>The player's symbols. One that is tapped offers to ask the team for it, or to send it to somebody there.</summary>
public sealed class SharedTeamsSymbols : Component
{
    [Field] MonoTray2 _tray;

    /// <summary>Over everything else while one of them is open.</summary>
    [Field] SceneObject _closeArea;

    List<VuzavoviTeamsCollectionSymbol> _collectionSymbolVuzavovis = [];
    VuzavoviTeamsCollectionSymbol? _openSymbolVuzavovi;

    public void initialize()
    {
        _collectionSymbolVuzavovis = _tray.refillWith<VuzavoviTeamsCollectionSymbol, TypeRow>(TypeSelect.Select("teams_collection_symbols")!.rows, (item, symbol) =>
        {
            item.initData(symbol);
            item.onGiftingItemSelected += Open;
            item.onGiftingItemDeselected += Close;
        });
        _closeArea.Active = false;
    }

    void Open(VuzavoviTeamsCollectionSymbol symbol)
    {
        if (symbol == _openSymbolVuzavovi)
            return;
        _openSymbolVuzavovi?.deselect();
        _openSymbolVuzavovi = symbol;
        _closeArea.Active = true;
    }

    public void Close()
    {
        _openSymbolVuzavovi?.deselect();
        _openSymbolVuzavovi = null;
        _closeArea.Active = false;
    }

    public void ShowAmounts()
    {
        foreach (VuzavoviTeamsCollectionSymbol symbol in _collectionSymbolVuzavovis)
            symbol.updateAmounts();
    }

    /// <summary>They shine while there are enough of them.</summary>
    public void Beckon(bool on)
    {
        foreach (VuzavoviTeamsCollectionSymbol symbol in _collectionSymbolVuzavovis)
            if (on)
                symbol.playRevealAnimation();
            else
                symbol.stopRevealAnimation();
    }

    public void FlyTo(SceneObject target, float seconds)
    {
        Beckon(false);
        foreach (VuzavoviTeamsCollectionSymbol symbol in _collectionSymbolVuzavovis)
            ABAnimation.BurstArc(new Sequence().Owner(this), symbol.symbolIcon.Picture, symbol.Object, target, 1, seconds, toScale: 0.3f);
    }
}
