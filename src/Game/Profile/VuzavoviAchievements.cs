/*
 * Shows one achievement and carries out its claim. setExchangeNode fills the item, and detectState
 * derives its state from the node. tapClaim enters StateClaiming, which sends the claim on
 * entering; the reply comes to Claimed, which tells the listeners of the static event, derives the
 * state again and plays the payout.
 */
namespace Ridar;

/// <summary>An achievement in the player's profile: what it takes, how far it is and what it pays. Its button leads to where it is earned, or claims it.</summary>
public sealed class VuzavoviAchievements : MonoVuzavovi, ILocalized
{
    const float FlightTime = 0.5f;

    [Field] Image _icon, _look;
    [Field] Text _name, _description, _progressText;
    [Field] SharedProgressBar _progressBar;
    [Field] List<MLDisplay> _payoutDisplays;
    [Field] SceneObject _rewardBurstLocation;
    [Field] Sound? _claimSfx;

    ExchangeNode _exchangeNode = null!;
    VexmorMLNode _reqML = null!;

    /// <summary>One was claimed. Tells whether another one waits.</summary>
    public static event Action<bool>? OnAchievementClaimed;

    /// <summary>
    /// A static event outlives the items and windows that listen to it, so a reset drops all its
    /// handlers at once.
    /// </summary>
    static VuzavoviAchievements() => Statics.OnReset(static () => OnAchievementClaimed = null);

    /// <summary>
    /// Worked out from the nodes at each call, so it is up to date right after a claim.
    /// </summary>
    public static bool ClaimableMission => Exchanges.GetRootNodes(Constants.ExchangeIds.Achievements).Any(static node => node.isExchangeable());

    /// <param name="look">Comes with it in a letter, beside its prize.</param>
    public void setExchangeNode(ExchangeNode exchangeNode, TypeRow? look = null)
    {
        _look.Object.Active = look != null;
        if (look != null)
            Helpers.SetContent(_look, look.getString("sprite"));
        (_exchangeNode, _reqML) = (exchangeNode, exchangeNode.getReq());
        if (exchangeNode.typeRow.getString("sprite") is { Length: > 0 } picture)
            Helpers.SetContent(_icon, picture);
        // Needs the node and its requirement, which are set above; before that it would return
        // without writing anything.
        updateLanguage();
        _progressBar.fillAmount = _reqML.progressPercentHuman();
        foreach (MLDisplay display in _payoutDisplays)
            display.fillDisplay(exchangeNode.getPayout());
        detectState();
    }

    public void updateLanguage()
    {
        // A change of language may come before the item has been given its achievement.
        if (_exchangeNode == null)
            return;
        string target = Helpers.Number(_reqML.targetHuman());
        _name.Value = _exchangeNode.typeRow.getStringLocalized("name");
        string description = _exchangeNode.typeRow.getString("description");
        _description.Value = new StringLocalized(description, description.Contains('{') ? [target] : []).value; // what is done once needs no number
        // Progress is capped at the target: 12 of 10 reads 10/10.
        _progressText.Value = $"{Helpers.Number(Math.Min(_reqML.progressHuman(), _reqML.targetHuman()))}/{target}";
    }

    public void tapGo()
    {
        IPlaceToGo.Lead(_exchangeNode.typeRow);
        // The profile would otherwise stay open over the place that the player is led to.
        Object.GetAbove<ModalProfile>()?.close();
    }

    public void tapClaim()
    {
        // A second tap finds StateClaiming and does nothing, so one claim is sent at a time.
        if (state is StateClaimable)
            toState<StateClaiming>();
    }

    /// <summary>
    /// Claimed is asked first, because a claimed achievement may still meet its requirement and
    /// would otherwise look claimable.
    /// </summary>
    void detectState() => toState(_exchangeNode.claimed ? typeof(StateClaimed) : _reqML.canAfford() ? typeof(StateClaimable) : typeof(StateInProgress));

    void Claimed(ServerRequest reply)
    {
        // Raised before the check on this item, so that dots elsewhere are updated even when the
        // item is gone.
        if (reply.wasSuccessful)
            OnAchievementClaimed?.Invoke(ClaimableMission);
        if (!Exists(this))
            return;
        // Also done after a refusal, since the item would otherwise be stuck in StateClaiming.
        detectState();
        if (ModalMessage.TellsRefusal(reply))
            return;
        SoundPlayer.PlaySoundClip(_claimSfx);
        Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply), _rewardBurstLocation, duration: FlightTime);
    }

    abstract class ParentState : MonoState<VuzavoviAchievements>;

    sealed class StateInProgress : ParentState;

    sealed class StateClaimable : ParentState;

    sealed class StateClaiming : ParentState
    {
        public override void enter(Map? parameters = null) => _m._exchangeNode.claim(onAfterProcess: _m.Claimed);
    }

    sealed class StateClaimed : ParentState;
}
