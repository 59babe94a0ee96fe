namespace Ridar;

/// <summary>The things in the window with the rewards: large ones when there are few.</summary>
public sealed class SharedItemsReceivedDisplay : MonoStateMachine
{
    const int LargeTokenThreshold = 3, MediumTokenThreshold = 6;

    [Field] MLDisplay _payoutDisplayLarge, _payoutDisplayMedium, _payoutDisplaySmall;

    /// <summary>The one that fits.</summary>
    public MLDisplay payoutDisplay { get; private set; } = null!;

    /// <summary>Only how many things there are matters here; the window adds them.</summary>
    public void initialize(VexmorML payout, VexmorML bonusPayout)
    {
        int count = payout.tokens.Count + bonusPayout.tokens.Count;
        if (count <= LargeTokenThreshold)
            Choose<StateMLDisplayMIRLarge>(_payoutDisplayLarge);
        else if (count <= MediumTokenThreshold)
            Choose<StateMLDisplayMIRMedium>(_payoutDisplayMedium);
        else
            Choose<StateMLDisplayMIRSmall>(_payoutDisplaySmall);
    }

    void Choose<T>(MLDisplay display) where T : MonoState
    {
        payoutDisplay = display;
        toState<T>();
    }

    sealed class StateMLDisplayMIRLarge : MonoState<SharedItemsReceivedDisplay>;
    sealed class StateMLDisplayMIRMedium : MonoState<SharedItemsReceivedDisplay>;
    sealed class StateMLDisplayMIRSmall : MonoState<SharedItemsReceivedDisplay>;
}
