namespace Ridar;

/// <summary>
/// Beside a line of the team's room in which a member asks for a symbol: what it is, and a button that gives one. The line goes when
/// nobody can answer it any more.
/// </summary>
public sealed class ChatMessageGift : MonoStateMachine
{
    const int Week = 1;
    const string TooLate = "Nobody needs it any more. You keep your lucky charm.";

    [Field] VuzavoviChatMessage _chatMessageVuzavovi;
    [Field] SceneObject _gift, _donatedByArea;
    [Field] Image _giftIcon;
    [Field] Text _symbolName, _giftAmountAvailableText, _donatedByText;
    [Field] Color _colorTextGiftAmountAvailable, _colorTextGiftAmountNotAvailable;
    [Field] Button _buttonSendGift;

    SocketManager.Quote? _quote;
    VexmorRow? _requestPRow;
    TypeRow _symbolTypeRow = null!;
    User _who = null!;
    bool _isSending;

    int Amount => Game.Me!.getRowSet("teams_collection_symbols").get(_symbolTypeRow.id)?.getInt("amount") ?? 0;

    VexmorRow? Request => Game.Me!.alliance?.getRowSet("requests").get(Values.IntOrZero(_quote!.metaData));

    string SymbolName => _symbolTypeRow.getStringLocalized("name");

    public void tapSendGift()
    {
        if (state is not StateGift)
            return;
        SocketManager.Quote? quote = _quote;
        if (Amount > 0)
            ModalConfirm.Make(new("teams_chat_symbol_gift_confirm", SymbolName, Text.Literal(NameOf(_who)), Helpers.Number(Amount)), () => Send(quote), null,
                static modal => modal.setLayer(CanvasManager.Layer.DoNotDestroy));
        else
            ModalMessage.Refuse(new("teams_chat_symbol_gift_no_symbols", SymbolName), static modal => modal.setLayer(CanvasManager.Layer.DoNotDestroy));
    }

    public void tapOpenGift()
    {
        SharedChatContainer.Instance.hideChat();
        ModalSocial.Make();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _chatMessageVuzavovi.onQuoteSet += Begin;
    }

    /// <summary>Requests change by what others do. Lines out of sight are not updated, and so cost nothing.</summary>
    protected override void Update()
    {
        base.Update();
        if (_requestPRow != null && !_isSending)
            Follow();
    }

    async void Begin(SocketManager.Quote quote)
    {
        (_quote, _requestPRow, _isSending) = (quote, null, false);
        if (Request == null)
        {
            _chatMessageVuzavovi.initialize();
            _gift.Active = false;
            toState<StateLoading>();
            ServerRequest reply = await new Server.TeamsSyncRequests();
            if (!Exists(this) || _quote != quote || !reply.wasSuccessful)
                return; // the line may show something else by now
        }
        Fill(quote);
    }

    void Fill(SocketManager.Quote quote)
    {
        _requestPRow = Request;
        if (_requestPRow == null || TypeSelect.Select("teams_collection_symbols", _requestPRow.getInt("symbol")) is not { } symbol)
        {
            Object.Active = false;
            return;
        }
        _symbolTypeRow = symbol;
        _who = VexmorAuthorityServer.Singleton.get<User>(_requestPRow.getString("userid"))!;
        _gift.Active = true;
        _symbolName.Value = SymbolName;
        Helpers.SetContent(_giftIcon, symbol.getString("sprite"));
        _chatMessageVuzavovi.overrideData(SocketManager.Quote.MessageType.User, _who.id, quote.message, quote.time, NameOf(_who));
        _chatMessageVuzavovi.initialize();
        toState<StateLoading>(); // the line may come from the pool, with the name of who has answered another request
        Follow();
    }

    void Follow()
    {
        if ((_requestPRow = Request) == null || ServerTime.Now >= _requestPRow.getInt("expire_time"))
        {
            Object.Active = false;
            return;
        }
        bool isMine = _who == Game.Me;
        int sent = _requestPRow.getInt("sent");
        Type now = sent < 1 ? isMine ? typeof(StateMe) : typeof(StateGift)
            : isMine && Game.Me!.getRowSet("messages").get(sent)?.getInt("att_opened") == 0 ? typeof(StateOpen) : typeof(StateSent);
        if (state?.GetType() != now)
            toState(now);
        if (state is StateGift)
            ShowAmount();
    }

    void ShowAmount()
    {
        int amount = Amount;
        _giftAmountAvailableText.Value = new StringLocalized("teams_chat_symbol_gift_amount", Helpers.Number(amount)).value;
        _giftAmountAvailableText.Color = amount > 0 ? _colorTextGiftAmountAvailable : _colorTextGiftAmountNotAvailable;
        _buttonSendGift.Interactable = amount > 0;
    }

    /// <summary>While the player was asked, another may have given one, and the line may show something else.</summary>
    async void Send(SocketManager.Quote? quote)
    {
        if (_isSending)
            return;
        if (!Exists(this) || _quote != quote || state is not StateGift)
        {
            ZEMBTeams.Say(TooLate);
            return;
        }
        _isSending = true;
        toState<StateLoading>();
        string who = _who.id;
        ServerRequest reply = await new Server.TeamsCollectionSendSymbol(who, _symbolTypeRow.id, Week, _requestPRow!.getInt("id"));
        // A refusal mostly means that somebody was faster: then, too, everybody looks at the requests again.
        SharedChatContainer.InjectMessage(SocketManager.Quote.MessageType.System, Constants.Chat.Rooms.Team, "", false, Constants.Chat.Messages.GiftSent);
        if (reply.wasSuccessful)
            SocketManager.P2PSendMessage(who, "MSG_SYNC");
        else
            ZEMBTeams.Say(reply.code == ReplyCode.Refused ? TooLate : "generic_game_error_message");
        if (Exists(this) && _quote == quote)
            _isSending = false;
    }

    static string NameOf(User who) => who.shownName is { Length: > 0 } known ? known : Game.Me!.alliance?.getRowSet("members").get(who.id)?.getString("name") ?? "";

    sealed class StateLoading : MonoState<ChatMessageGift>;

    sealed class StateMe : MonoState<ChatMessageGift>;

    public sealed class StateGift : MonoState<ChatMessageGift>;

    public sealed class StateSent : MonoState<ChatMessageGift>
    {
        public override void enter(Map? parameters = null)
        {
            string giver = _m._requestPRow!.getString("donated_by");
            _m._donatedByArea.Active = giver is not ("" or "0");
            if (_m._donatedByArea.Active)
                _m._donatedByText.Value = VexmorAuthorityServer.Singleton.get<User>(giver) is { name: not "0" } known ? known.name : _m._requestPRow.getString("donated_by_name");
        }
    }

    /// <summary>The player's own request has been answered, and the symbol waits in the inbox.</summary>
    public sealed class StateOpen : MonoState<ChatMessageGift>;
}
