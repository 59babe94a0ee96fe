namespace GameServer;

/// <summary>What an "abstract" token of a payout gives. The token names the class.</summary>
abstract class AbstractPayout : Work, MLAbstractInterface
{
    internal List<object?> Construct { private protected get; set; } = [];

    protected abstract void Pay();

    void MLAbstractInterface.pay() => Pay();

    // Nobody asks or watches here what is only given.
    double MLAbstractInterface.progress => 0;
    bool MLAbstractInterface.canAfford => false;
    VexmorMLLeaf? MLAbstractInterface.display => null;
    void MLAbstractInterface.addEventListeners(Action callback) { }
    void MLAbstractInterface.removeEventListeners() { }
}
