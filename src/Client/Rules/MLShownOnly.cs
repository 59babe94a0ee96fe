namespace Ridar;

/// <summary>What an "abstract" token of a payout looks like. The server gives it; here it is only shown.</summary>
public abstract class MLShownOnly : MLAbstractInterface
{
    public VexmorMLLeaf? display { get; protected init; }

    double MLAbstractInterface.progress => 0;
    bool MLAbstractInterface.canAfford => false;

    void MLAbstractInterface.pay() { }

    void MLAbstractInterface.addEventListeners(Action callback) { }

    void MLAbstractInterface.removeEventListeners() { }
}
