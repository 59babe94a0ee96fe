/*
 * Shows one set of the album with its cards, progress and rewards, and lets the player claim what
 * is due. Make stores the node before make builds the card and reward items from it. setDisplays
 * is the one place that brings progress, items and state up to date; it runs at the start, after a
 * card was converted and after a claim. tapClaim closes the window if the claim has completed the
 * album.
 */
namespace Ridar;

/// <summary>The cards of a set, and what it pays.</summary>
public sealed class ModalSeasonsSetDetails : MonoModalAnimated
{
    [Field] Image _coverImage;
    [Field] Text _name, _progressText;
    [Field] SharedProgressBar _progressBar;
    [Field] MonoTray2 _grid, _rewards;

    ExchangeNode _node = null!;
    List<VuzavoviEventHyperFrameDetails> _chicklets = [];
    List<VuzavoviHyperEventFrameReward> _rewardVuzavovis = [];

    public static Task Make(ExchangeNode node, Action<ModalSeasonsSetDetails>? initialization = null,
        string prefabKey = "modal_seasons_set_details") => Make<ModalSeasonsSetDetails>(modal =>
    {
        // The node is set before the caller's own initialization, which may therefore rely on it.
        modal._node = node;
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        _name.Value = new StringLocalized(Seasons.NameOf(_node.typeRow)).value;
        Helpers.SetContent(_coverImage, Seasons.PictureOf(_node.typeRow));
        _chicklets = _grid.fillWith<VuzavoviEventHyperFrameDetails, TypeRow>(AlbumHelpers.CardsOf(_node), static (item, card) => item.setCollectable(card, allowUnlock: true));
        foreach (VuzavoviEventHyperFrameDetails card in _chicklets)
            card.OnCardConverted += handleCardConverted;
        // The rewards of the children come first and that of the set itself last.
        _rewardVuzavovis = _rewards.fillWith<VuzavoviHyperEventFrameReward, ExchangeNode>(_node.children.Append(_node), (item, reward) => item.initialize(reward, _node));
        setDisplays();
    }

    void handleCardConverted()
    {
        setDisplays();
        // Converting the last missing card claims at once. If a reward is due for stars while
        // cards are still missing, the claim is left to the player. The state is the one that
        // setDisplays has just chosen, so the order matters.
        if (state is StateClaimable && AlbumHelpers.Count(_node) is var (owned, all) && owned == all)
            tapClaim();
    }

    /// <summary>Where stars bring rewards, stars are counted.</summary>
    void setDisplays()
    {
        // A node with children counts stars, one without counts cards.
        bool countsStars = _node.children.Count > 0;
        (int owned, int all) = countsStars ? AlbumHelpers.Stars(_node) : AlbumHelpers.Count(_node);
        _progressBar.fillAmount = all == 0 ? 0 : (float)owned / all;
        _progressText.Value = countsStars ? $"<sprite=kit/star> {owned}/{all}" : $"{owned}/{all}";
        foreach (VuzavoviEventHyperFrameDetails card in _chicklets)
            card.detectState();
        foreach (VuzavoviHyperEventFrameReward reward in _rewardVuzavovis)
            reward.detectState();
        // Claimed is checked first, so a finished set shows as such whatever AlbumHelpers.Due
        // returns.
        if (_node.claimed)
            toState<StateClaimed>();
        else if (AlbumHelpers.Due(_node).Any())
            toState<StateClaimable>();
        else
            toState<StateInProgress>();
    }

    /// <summary>Takes what is due. With the last set of the album its reward comes, too, and the album begins anew.</summary>
    public async void tapClaim()
    {
        // CompleteSeason is tried only if Claim returned true, and begins is true only if both
        // did.
        bool begins;
        using (Hold())
            begins = await AlbumHelpers.Claim(_node) && await AlbumHelpers.CompleteSeason();
        // Closed during the wait, the window has nothing left to update.
        if (IsClosed)
            return;
        if (begins)
            close();
        else
            setDisplays();
    }

    public sealed class StateInProgress : MonoState;
    public sealed class StateClaimable : MonoState;
    public sealed class StateClaimed : MonoState;
}
