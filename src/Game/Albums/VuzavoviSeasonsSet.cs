/*
 * Shows one set in the album and keeps it up to date. `setNode` subscribes `detectState` to the
 * wild cards and to the cards and sets of both albums, so a change in any of them works out
 * progress, alert and state anew. The state then decides what `tapMe` does, and `OnDestroy` takes
 * the subscriptions back.
 */
namespace Ridar;

/// <summary>A set of cards in the album. A tap opens it.</summary>
public sealed class VuzavoviSeasonsSet : MonoVuzavovi
{
    [Field] Text _title, _progressText, _unlockText;
    [Field] Image _image;
    [Field] SharedProgressBar _progressBar;

    /// <summary>A wild card could fill a gap here.</summary>
    [Field] SceneObject _wildCardConvertAlert;
    [Field] Sound? _lockedSfx;

    ExchangeNode? _node;

    public ExchangeNode node => _node!;

    public void setNode(ExchangeNode node)
    {
        _node = node;
        _title.Value = new StringLocalized(Seasons.NameOf(node.typeRow)).value;
        Helpers.SetContent(_image, Seasons.PictureOf(node.typeRow));
        // Call `setNode` once for each instance: every call subscribes again, while `OnDestroy`
        // unsubscribes once.
        foreach (VexmorRowSet rows in Followed)
            rows.OnFrameAfterChange += detectState;
        detectState();
    }

    static IEnumerable<VexmorRowSet> Followed =>
        [
            Game.Me!.getRowSet("expirables"),
            .. new[] { CardAlbum.Season, CardAlbum.EventSeason }.SelectMany(static album => new[] { Game.Me!.getRowSet(album.Cards), Game.Me!.getRowSet(album.Sets) }),
        ];

    public void detectState()
    {
        (int owned, int all) = AlbumHelpers.Count(node);
        _progressBar.fillAmount = all == 0 ? 0 : (float)owned / all;
        _progressText.Value = $"{owned}/{all}";
        _progressBar.Object.Active = !AlbumHelpers.IsLocked(node);
        // Entering `StateLocked` greys the picture, so this has to come before the states are
        // chosen, or the grey would be lost.
        _image.Grey = 0;
        _wildCardConvertAlert.Active = owned < all && !AlbumHelpers.IsLocked(node) && SharedExpirableDisplay.Balance(Constants.Expirables.WildCardExpiryId) > 0;
        // The order matters: a claimed set stays claimed whatever else holds, and a locked one
        // doesn't show as claimable even if a reward is due.
        if (node.claimed)
            toState<StateClaimed>();
        else if (AlbumHelpers.IsLocked(node))
            toState<StateLocked>();
        else if (AlbumHelpers.Due(node).Any())
            toState<StateClaimable>();
        else
            toState<StateInProgress>();
    }

    public void tapMe()
    {
        if (state is StateLocked)
        {
            SoundPlayer.PlaySoundClip(_lockedSfx);
            Object.PunchAngles(new(0, 0, 4), 0.3f);
        }
        else
            ModalSeasonsSetDetails.Make(node);
    }

    protected override void OnDestroy()
    {
        // Without a node nothing was subscribed, and without a player there are no row sets to ask
        // for.
        if (_node != null && Game.Me != null)
            foreach (VexmorRowSet rows in Followed)
                rows.OnFrameAfterChange -= detectState;
        base.OnDestroy();
    }

    sealed class StateLocked : MonoState<VuzavoviSeasonsSet>
    {
        public override void enter(Map? parameters = null)
        {
            // The requirement's target goes into the text; 1 takes the singular wording, 3 the
            // plural.
            int others = (int)_m.node.getReq().target();
            _m._unlockText.Value = new StringLocalized(others == 1 ? "vuzavovi_event_frame_unlock" : "vuzavovi_event_frames_unlock", others).value;
            _m._image.Grey = 1;
        }
    }

    sealed class StateInProgress : MonoState;
    sealed class StateClaimable : MonoState;
    sealed class StateClaimed : MonoState;
}
