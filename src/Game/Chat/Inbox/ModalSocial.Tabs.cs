/*
 * Fills the inbox's tabs, each a state of ModalSocial. enter turns on the spinner, awaits Fetch,
 * then calls List and begins to follow the blocked users; exit ends that, so overrides must call
 * base.exit. LetterTab also follows the rows "messages", and StateFriends the rows "friends", both
 * from the start of Fetch. The lists come from Inbox, FriendManager and
 * BrazeContentCardController, and are written into the trays and texts that the modal owns.
 */
namespace Ridar;

// Each tab shows what is here when the server has answered. One request brings all of it, however much there is.
public sealed partial class ModalSocial
{
    abstract class Tab : MonoState<ModalSocial>
    {
        public override async void enter(Map? parameters = null)
        {
            _m._spinLoader.Active = true;
            await Fetch();
            // The player may have changed tabs during the request. Going on would turn off the
            // next tab's spinner and add a handler after exit has already run, which would then
            // stay.
            if (exited || _m.IsClosed)
                return;
            _m._spinLoader.Active = false;
            List();
            Game.Me!.getRowSet("blocked_users").OnFrameAfterChange += List;
        }

        public override void exit()
        {
            base.exit();
            _m._spinLoader.Active = false;
            // Also runs when enter stopped early and added nothing; removing an absent handler
            // does nothing.
            Game.Me!.getRowSet("blocked_users").OnFrameAfterChange -= List;
        }

        /// <summary>
        /// A refusal is told but does not stop enter, so List still shows the rows that are already
        /// here.
        /// </summary>
        protected virtual async Task Fetch() => ModalMessage.TellsRefusal(await new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: true));

        public abstract void List();
    }

    /// <summary>Follows what comes meanwhile.</summary>
    abstract class LetterTab : Tab
    {
        protected override Task Fetch()
        {
            // Added before the request and removed once in exit, so Fetch may run only once for
            // each entry.
            Game.Me!.getRowSet("messages").OnFrameAfterChange += Changed;
            return base.Fetch();
        }

        public override void exit()
        {
            base.exit();
            Game.Me!.getRowSet("messages").OnFrameAfterChange -= Changed;
        }

        void Changed()
        {
            // While the spinner is on, enter has yet to call List, which will take in these
            // changes anyway.
            if (!_m._spinLoader.Active)
                Follow();
        }

        protected abstract void Follow();
    }

    sealed class StateGifts : LetterTab
    {
        /// <summary>
        /// Ids of the gifts listed so far. List only adds to it, so a gift that was taken is not
        /// mistaken for a new one.
        /// </summary>
        readonly HashSet<int> _shown = [];

        /// <summary>
        /// An opened gift drops out, except in the folder TeamsRecruitment, whose letters stay.
        /// </summary>
        static List<VexmorRow> Gifts =>
            [.. Inbox.Of(Inbox.GiftFolders.Contains)
                .Where(static letter => letter.getInt("att_opened") == 0 || letter.getInt("folder") == Constants.Messages.Folders.TeamsRecruitment)];

        /// <summary>What was taken stays until then.</summary>
        protected override void Follow()
        {
            OfferAll();
            // If 4 and 7 are shown and 4 is taken, only 7 is left, which is known, and the tray
            // stays as it is. When 9 arrives it is unknown, so the tray is refilled with 7 and 9.
            if (Gifts.Exists(letter => !_shown.Contains(letter.getInt("id"))))
                List();
        }

        void OfferAll() => _m._claimAllButton.Object.Active = Gifts.Exists(Inbox.HasGift);

        public override void List()
        {
            List<int> folders = Inbox.GiftFolders;
            List<VexmorRow> gifts = Gifts;
            _shown.UnionWith(gifts.Select(static letter => letter.getInt("id")));
            _m._giftTray.refillWithLazy<VuzavoviSocialGift, VexmorRow>(gifts, initialization: (item, letter) =>
                {
                    item.initialize(letter);
                    // Asks the tray and not the rows, because gifts already taken may still be on
                    // show there.
                    item.Deleted = () => _m._textNoGifts.Active = !_m._giftTray.Object.GetAllBelow<VuzavoviSocialGift>().Exists(Exists);
                },
                overrideGameObject: letter =>
                    Helpers.CreateSceneObject(TypeSelect.Select("message_folders", letter.getInt("folder"))!.getString("prefab"), _m._giftTray.Object)?.Get<VuzavoviSocialGift>());
            _m._textNoGifts.Active = gifts.Count == 0;
            OfferAll();
            // One request for each folder, not for each letter: unread gifts in folders 5, 5 and 8
            // make two.
            foreach (int folder in gifts.Where(static letter => letter.getInt("read_time") == 0).Select(static letter => letter.getInt("folder")).Distinct())
                _ = new ServerBase.MessagesRead(folder, null, "-1");
            // Inbox.Of leaves out blocked senders, so their letters are sought in the rows
            // themselves. As List also runs when the blocked users change, blocking somebody while
            // this tab is open deletes their letters in the gift folders from then on.
            foreach (VexmorRow letter in Game.Me!.getRowSet("messages")
                         .Where(letter => folders.Contains(letter.getInt("folder")) && Helpers.IsUserBlocked(letter.getString("sender"))))
                _ = new ServerBase.MessagesDelete(letter.getInt("id"));
        }
    }

    sealed class StateNews : Tab
    {
        /// <summary>
        /// The refresh is only set off and not awaited, so List shows the cards held at that
        /// moment.
        /// </summary>
        protected override Task Fetch()
        {
            BrazeContentCardController.triggerContentCardRefresh();
            return Task.CompletedTask;
        }

        public override void List()
        {
            List<StelvaneContentCard> cards = [.. BrazeContentCardController.currentActiveCards
                .Where(static card => card.expireTime >= ServerTime.Now).OrderByDescending(static card => card.createTime)];
            _m._newsTray.refillWith<AbstractVuzavoviSocialNews, StelvaneContentCard>(cards, (item, card) =>
            {
                item.initialize(card);
                item.shouldCloseModal += _m.close;
            }, Make);
            _m._textNoNews.Active = cards.Count == 0;
            _m.updateCount();
        }

        /// <summary>Cards say which kind of item shows them. They come from outside, so nothing else is made by such a name.</summary>
        AbstractVuzavoviSocialNews? Make(StelvaneContentCard card)
        {
            string kind = Values.Text(card.extraData.GetValueOrDefault("prefab_key"));
            // A card that names no kind gives null without an error in the log, unlike one whose
            // kind can't be made.
            if (kind.Length == 0)
                return null;
            // The comparison is exact, so "News_big" is refused and logged just like a prefab that
            // is missing.
            AbstractVuzavoviSocialNews? item = kind.StartsWith("news_", StringComparison.Ordinal)
                ? Helpers.CreatePrefab<AbstractVuzavoviSocialNews>(kind, _m._newsTray.Object) : null;
            if (item == null)
                Log.Error($"[News]: There is no item '{kind}' for card {card.id}.");
            return item;
        }
    }

    sealed class StateMessages : LetterTab
    {
        /// <summary>
        /// What the tray shows now, line by line, so that List can tell whether anything visible
        /// has changed.
        /// </summary>
        List<(string Partner, int Latest, int New)>? _shown;

        protected override void Follow() => List();

        /// <summary>One line for each partner, with the latest message.</summary>
        public override void List()
        {
            // Sent letters are grouped by receiver and others by sender, so both directions meet
            // in one line. A letter from A at 10, one to B at 20 and one to A at 30 give A, then
            // B. Inbox.Of has checked only senders, so letters sent to a blocked player are
            // dropped here.
            List<IGrouping<string, VexmorRow>> conversations = [.. Inbox.Letters
                .GroupBy(static letter => letter.getString(letter.getInt("folder") == Constants.Messages.Folders.DefaultOutbox ? "receiver" : "sender"))
                .Where(static partner => !Helpers.IsUserBlocked(partner.Key)).OrderByDescending(static partner => partner.Max(static letter => letter.getInt("send_time")))];
            List<(string, int, int)> now = conversations.ConvertAll(static partner => (partner.Key, Latest(partner).getInt("id"), New(partner)));
            // Runs after each change of the messages, so the tray is left alone unless a partner,
            // the order, a latest letter or a count differs.
            if (_shown?.SequenceEqual(now) == true)
                return;
            _shown = now;
            _m._conversationTray.refillWithLazy<VuzavoviConversationSummary, IGrouping<string, VexmorRow>>(conversations,
                initialization: static (item, partner) => item.setMessage(Latest(partner), New(partner)));
            _m._textNoMessages.Active = conversations.Count == 0;
        }

        /// <summary>
        /// The id decides between letters sent in the same second, which keeps the choice stable. A
        /// group has at least one letter, so there is a result.
        /// </summary>
        static VexmorRow Latest(IEnumerable<VexmorRow> letters) => letters.MaxBy(static letter => (letter.getInt("send_time"), letter.getInt("id")))!;

        /// <summary>
        /// Only letters received count; what the player has sent is never new.
        /// </summary>
        static int New(IEnumerable<VexmorRow> letters) =>
            letters.Count(static letter => letter.getInt("folder") == Constants.Messages.Folders.Default && letter.getInt("read_time") == 0);
    }

    sealed class StateFriends : Tab
    {
        protected override Task Fetch()
        {
            // Unlike in LetterTab, the spinner is not checked, so a change during the request
            // lists at once.
            Game.Me!.getRowSet("friends").OnFrameAfterChange += List;
            // The reply itself goes unused here, but it fills the cache from which
            // FriendManager.FacebookFriends reads when List runs.
            return FriendsList.UpdateCache(); // they may be called otherwise since then
        }

        public override void exit()
        {
            base.exit();
            Game.Me!.getRowSet("friends").OnFrameAfterChange -= List;
        }

        /// <summary>Who waits for an answer comes first, and last who has been asked, and friends of the social network who could be.</summary>
        public override void List()
        {
            // UnionBy keeps the first record of a person, so somebody in both lists has the state
            // from the friend rows and not "Facebook". With A a friend, B asking, C asked by the
            // player and D only on the social network, the order is B, A, C, D.
            List<FriendRecord> friends = [.. FriendManager.Friends.Values.UnionBy(FriendManager.FacebookFriends.Values, static friend => friend.userId)
                .OrderBy(static friend => friend.state switch { FriendRecord.Asked => 0, FriendRecord.Friend => 1, FriendRecord.Pending => 2, _ => 3 })
                .ThenBy(static friend => friend.name, StringComparer.CurrentCultureIgnoreCase)];
            _m._friendsTray.refillWithLazy<VuzavoviFriend, FriendRecord>(friends, initialization: static (item, friend) => item.initialize(friend));
            _m._textNoFriends.Active = friends.Count == 0;
        }
    }
}
