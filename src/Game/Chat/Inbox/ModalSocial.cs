/*
 * Opens the inbox, switches between its tabs and keeps their alerts up to date. make starts the
 * tab controller, and the tap methods enter the states that fill the trays. Changes to messages,
 * friends or news cards lead to updateCount, which works out the alerts afresh. OnDestroy undoes
 * what make subscribed and claimed, so the two must be changed together.
 */
namespace Ridar;

/// <summary>The inbox: gifts and what the game has to say, news, private messages, and friends.</summary>
public sealed partial class ModalSocial : MonoModalAnimated
{
    /// <summary>
    /// Positions in _tabs, so the list has to keep this order.
    /// </summary>
    public const int InboxTabID = 0, NewsTabID = 1, LettersTabID = 2, FriendsTabID = 3;

    [Field] List<SharedTab> _tabs;
    [Field] SceneObject _spinLoader, _inboxAlert, _newsAlert, _lettersAlert, _friendsAlert, _textNoMessages, _textNoGifts, _textNoNews, _textNoFriends;
    [Field] MonoTray2 _conversationTray, _giftTray, _newsTray, _friendsTray;
    [Field] Button _claimAllButton;

    int _startingTabIndex;

    public static Task Make(Action<ModalSocial>? initialization = null, string prefabKey = "modal_social") => Make<ModalSocial>(initialization, prefabKey);

    /// <summary>
    /// Takes effect only before make, which reads the index once; the initialization given to Make
    /// is the place for it.
    /// </summary>
    public void setStartTabIndex(int index) => _startingTabIndex = index;

    public override void make()
    {
        base.make();
        // Held as long as the modal lives and given back in OnDestroy.
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        _tabs[NewsTabID].Object.Active = Helpers.settingBool("news_tab_enabled");
        TabController.Make(_tabs, _tabs[_startingTabIndex]);
        Game.Me!.getRowSet("messages").OnFrameAfterChange += updateCount;
        Game.Me.getRowSet("friends").OnFrameAfterChange += updateCount;
        BrazeContentCardController.OnCardsUpdated += handleContentCardsUpdated;
        updateCount();
    }

    public void tapGifts() => toState<StateGifts>();

    public void tapNews() => toState<StateNews>();

    public void tapMessages() => toState<StateMessages>();

    public void tapFriends() => toState<StateFriends>();

    public async void claimAllGifts()
    {
        ServerRequest reply;
        using (Hold())
            reply = await new ServerBase.MessagesOpenAttachment(null);
        // TellsRefusal is true when the server refused, and then there is nothing to show as
        // received.
        if (!ModalMessage.TellsRefusal(reply))
            _ = ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), static received => received.fadeBlocker = false);
        (state as StateGifts)?.List();
    }

    void handleContentCardsUpdated(IReadOnlyList<StelvaneContentCard> active, IReadOnlyList<StelvaneContentCard> removed, IReadOnlyList<StelvaneContentCard> added) =>
        updateCount();

    void updateCount()
    {
        _inboxAlert.Active = Inbox.NewGifts > 0;
        _newsAlert.Active = BrazeContentCardController.NewCards > 0;
        _lettersAlert.Active = Inbox.NewLetters > 0;
        _friendsAlert.Active = Inbox.Requests > 0;
    }

    protected override void OnDestroy()
    {
        Game.Me!.getRowSet("messages").OnFrameAfterChange -= updateCount;
        Game.Me.getRowSet("friends").OnFrameAfterChange -= updateCount;
        // The event is static and outlives the modal, so a handler left on it would go on setting
        // alerts of destroyed objects.
        BrazeContentCardController.OnCardsUpdated -= handleContentCardsUpdated;
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        base.OnDestroy();
    }
}
