/*
 * Runs the window of a private conversation. It stays in StateLoading until the other player's
 * card has come, then StateReady does the work: it lists messages, sends new ones and handles the
 * typing signs. Messages, sent or received, reach the list only through the "messages" row set,
 * whose changes call List; the socket's "MSG" merely starts a sync that fills that set. All
 * listeners are added in enter and must be taken off in exit.
 */
namespace Ridar;

/// <summary>What the player and somebody else have written to each other, and a place to write more. It shows when the other one is typing.</summary>
public sealed class ModalConversation : MonoModalAnimated
{
    /// <summary>Seconds between two signs that the player is typing, and for which such a sign is shown.</summary>
    const double BetweenSigns = 5, SignLasts = 10;

    /// <summary>
    /// Ids of those whose conversation is open, added in enter and removed in exit; P2PListener
    /// shows no notice for them. As a list it may hold an id twice, so closing one of two windows
    /// with the same player leaves the other counted.
    /// </summary>
    static readonly List<string> _ActiveConversations = [];

    [Field] SharedAvatar _avatar;
    [Field] Text _textTitle, _isTyping;
    [Field] TextField _textInput;
    [Field] MonoTray2 _converationTray;
    [Field] Template _conversationVuzavoviMe, _conversationVuzavoviYou;

    /// <summary>Says why a message has not gone out, and that there is none yet.</summary>
    [Field] SceneObject _refused, _nothing;

    User _who = null!;

    static ModalConversation() => Statics.OnReset(_ActiveConversations.Clear);

    public static Task Make(User who, Action<ModalConversation>? initialization = null, string prefabkey = "modal_conversation") => Make<ModalConversation>(modal =>
    {
        modal._who = who;
        initialization?.Invoke(modal);
    }, prefabkey);

    public static bool HasActiveConversationWith(string userId) => _ActiveConversations.Contains(userId);

    public override void make()
    {
        base.make();
        toState<StateLoading>();
        _ = new ServerBase.GetPlayerCard(_who.id, 0, reply =>
        {
            // The player may have closed the window before the reply came.
            if (IsClosed)
                return;
            if (ModalProfile.TellsOfEnd(reply))
                close();
            else
                toState<StateReady>();
        }, preloadImage: false);
    }

    /// <summary>
    /// Does nothing while the window is still loading.
    /// </summary>
    public void tapSend() => (state as StateReady)?.Send();

    void ShowName(User who)
    {
        _textTitle.Value = new StringLocalized("Conversation with {0}", who.name).value;
        _isTyping.Value = new StringLocalized("{0} is typing...", who.name).value;
    }

    sealed class StateLoading : MonoState<ModalConversation>;

    sealed class StateReady : MonoState<ModalConversation>
    {
        /// <summary>
        /// Keys of the messages already in the tray. The time is part of the key, so a row with a
        /// known id but another send time is listed as a new one.
        /// </summary>
        readonly HashSet<(int Id, int Time)> _listed = [];
        readonly Sparingly _sync = new(Sync);
        /// <summary>
        /// Negative infinity lets the first letter typed send a sign at once, whatever the clock
        /// says.
        /// </summary>
        double _signedAt = double.NegativeInfinity, _typingUntil;

        VexmorRowSet Messages => Game.Me!.getRowSet("messages");
        static VexmorRowSet Blocked => Game.Me!.getRowSet("blocked_users");
        string Who => _m._who.id;

        public override void enter(Map? parameters = null)
        {
            _m._avatar.Shown = _m.ShowName;
            _m._avatar.make(Who);
            _m._textInput.Submitted += Submitted;
            _m._textInput.Changed += Typed;
            Messages.OnFrameAfterChange += List;
            Blocked.OnFrameAfterChange += CloseIfBlocked;
            SocketManager.OnP2PMessage += Received;
            SocketManager.OnConnectionStateChanged += Returned;
            _ActiveConversations.Add(Who);
            // Shows what is already known without waiting; what the sync brings is added when the
            // row set changes.
            List();
            Sync();
            _m._textInput.Focus();
        }

        public override void exit()
        {
            base.exit();
            _m._textInput.Submitted -= Submitted;
            _m._textInput.Changed -= Typed;
            Messages.OnFrameAfterChange -= List;
            Blocked.OnFrameAfterChange -= CloseIfBlocked;
            SocketManager.OnP2PMessage -= Received;
            SocketManager.OnConnectionStateChanged -= Returned;
            _ActiveConversations.Remove(Who);
        }

        public override void frameUpdate() => _m._isTyping.Object.Active = Clock.Now < _typingUntil;

        public async void Send()
        {
            string text = _m._textInput.Value;
            // The locked field also marks a message on its way, so a second tap or Enter can't
            // send the text twice.
            if (string.IsNullOrWhiteSpace(text) || !_m._textInput.Interactable)
                return;
            _m._textInput.Interactable = false;
            ServerRequest reply = await new ServerBase.MessagesCompose(Who, text, -1);
            // The state was left during the wait, so the window is not touched any more.
            if (exited)
                return;
            _m._textInput.Interactable = true;
            // After a failure the text stays in the field, ready to be sent again. The other
            // player gets the "MSG" sign only after success, as it makes their side fetch the
            // message.
            _m._refused.Active = !reply.wasSuccessful;
            if (reply.wasSuccessful)
            {
                _m._textInput.Value = "";
                SoundPlayer.PlaySoundFromKey("send");
                SocketManager.P2PSendMessage(Who, "MSG");
            }
            _m._textInput.Focus();
        }

        void CloseIfBlocked()
        {
            if (Helpers.IsUserBlocked(Who))
                _m.close();
        }

        void Submitted(string text) => Send();

        void Typed(string text)
        {
            // Letters typed at 0, 3 and 6 seconds send signs at 0 and 6. A sign is shown for 10
            // seconds, longer than the gap of 5, so steady typing doesn't make the text flicker.
            if (text.Length == 0 || Clock.Now - _signedAt <= BetweenSigns)
                return;
            _signedAt = Clock.Now;
            SocketManager.P2PSendMessage(Who, "TYPE");
        }

        void Received(SocketManager.P2PMessage message)
        {
            if (message.fromId != Who)
                return;
            if (message.cmd == "TYPE")
                _typingUntil = Clock.Now + SignLasts;
            if (message.cmd != "MSG")
                return;
            // The message is written, so the typing text goes at once instead of running out its
            // 10 seconds.
            _typingUntil = 0;
            _sync.Do();
        }

        /// <summary>Nobody tells of what has come while the connection was broken.</summary>
        static void Returned(SocketManager.ConnectionStateType connection)
        {
            if (connection == SocketManager.ConnectionStateType.Connected)
                Sync();
        }

        static void Sync() => _ = new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: false);

        /// <summary>Adds the messages that are not there yet.</summary>
        void List()
        {
            // Add must stay the last condition: it records the key, and && lets only rows of this
            // conversation get that far. The order holds within this batch, which goes below what
            // is already listed.
            List<VexmorRow> added = [.. Messages
                .Where(static row => row.getInt("folder") <= Constants.Messages.Folders.DefaultOutbox)
                .Where(row => (row.getString("sender") == Who || row.getString("receiver") == Who) && _listed.Add((row.getInt("id"), row.getInt("send_time"))))
                .OrderBy(static row => row.getInt("send_time")).ThenBy(static row => row.getInt("id"))];
            _m._nothing.Active = _listed.Count == 0;
            if (added.Count == 0)
                return;
            foreach (VexmorRow row in added)
                _m._converationTray.addVuzavovi<VuzavoviConversation, VexmorRow>(row, static (item, row) => item.setMessage(row),
                    row => (row.getString("sender") == Game.Me!.id ? _m._conversationVuzavoviMe : _m._conversationVuzavoviYou)
                        .Create(_m._converationTray.Object).Get<VuzavoviConversation>());
            _m._converationTray.scrollToVuzavovi(_m._converationTray.Object.Children[^1], ScrollPlace.End, scrollToVuzavoviDuration: 0);
            // Tells the server only when this batch holds something unread from the other player;
            // own messages don't count.
            if (added.Exists(row => row.getString("sender") == Who && row.getInt("read_time") == 0))
                _ = new ServerBase.MessagesRead(Constants.Messages.Folders.Default, null, Who);
        }
    }
}
