/*
 * Keeps the red dot on the inbox button right, and picks the tab that a tap opens. Changes in the
 * player's personal data or the news cards, and the passing of the next arrival time, only mark
 * the icon dirty; handleDirtyUpdate then counts again and sets the dot. The same pass asks for the
 * player's data again when an unread admin letter turns up. A connection that comes back starts a
 * sync of the messages.
 */
namespace Ridar;

/// <summary>Opens the inbox, and shows when something waits there.</summary>
public sealed class SharedMessageInboxIcon : MonoShared
{
    [Field] SceneObject _redDot;

    /// <summary>Messages of this folder say that the server has changed something of the player's.</summary>
    readonly HashSet<int> _fetchedFor = [];
    int _nextArrival;
    bool _wasConnected;

    /// <summary>
    /// The first kind that has something new wins: with 0 gifts, 2 letters and 1 request, the
    /// letters tab opens.
    /// </summary>
    public void tapInbox() => ModalSocial.Make(static modal => modal.setStartTabIndex(
        Inbox.NewGifts > 0 ? ModalSocial.InboxTabID : Inbox.NewLetters > 0 ? ModalSocial.LettersTabID : Inbox.Requests > 0 ? ModalSocial.FriendsTabID
        : BrazeContentCardController.NewCards > 0 ? ModalSocial.NewsTabID : ModalSocial.InboxTabID));

    protected override void OnCreate()
    {
        if (Game.Me == null)
            return;
        // Tells a first connection from a return: if the icon is created offline, the first
        // Connected only sets the flag, and the sync starts from the second one on.
        _wasConnected = SocketManager.ConnectionState == SocketManager.ConnectionStateType.Connected;
        initialize();
        BrazeContentCardController.triggerContentCardRefresh();
    }

    protected override IEnumerable<VexmorRowSet> Followed => [Game.Me!.getRowSet("messages"), Game.Me.getRowSet("friends")];

    protected override void addListeners()
    {
        Game.Me!.personal.OnFrameAfterChange += setDirtyData;
        SocketManager.OnConnectionStateChanged += Returned;
        BrazeContentCardController.OnCardsUpdated += handleContentCardsUpdated;
    }

    protected override void removeListeners()
    {
        Game.Me!.personal.OnFrameAfterChange -= setDirtyData;
        SocketManager.OnConnectionStateChanged -= Returned;
        BrazeContentCardController.OnCardsUpdated -= handleContentCardsUpdated;
    }

    void handleContentCardsUpdated(IReadOnlyList<StelvaneContentCard> active, IReadOnlyList<StelvaneContentCard> removed, IReadOnlyList<StelvaneContentCard> added) =>
        setDirtyData();

    protected override void Update()
    {
        if (ServerTime.Now >= _nextArrival)
            setDirtyData();
        base.Update();
    }

    protected override void handleDirtyUpdate()
    {
        _nextArrival = Inbox.NextArrival;
        _redDot.Active = Inbox.NewGifts + Inbox.NewLetters + Inbox.Requests + BrazeContentCardController.NewCards > 0;
        // A letter can stay unread over many updates, but Add is true only the first time for an
        // id, so each causes one request at most. Count goes through all of them, so three new
        // letters are remembered together and share one request.
        if (Inbox.Of(static folder => folder == Constants.Messages.Folders.Admin).Count(letter => letter.getInt("read_time") == 0 && _fetchedFor.Add(letter.getInt("id"))) > 0)
            _ = new ServerBase.GetMe(null);
    }

    /// <summary>Nobody tells of what has come while the connection was broken.</summary>
    void Returned(SocketManager.ConnectionStateType connection)
    {
        if (connection != SocketManager.ConnectionStateType.Connected)
            return;
        if (_wasConnected)
            _ = new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: true);
        _wasConnected = true;
    }
}
