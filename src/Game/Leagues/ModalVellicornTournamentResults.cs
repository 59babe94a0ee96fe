/*
 * Shows an ended tournament, found through a message that carries the prize or by its id alone.
 * make starts StateLoading, which fetches the standings, fills the modal through Show and only
 * then enters StateReady. Claiming works in that state only. With a message it opens the
 * attachment, shows what was received, deletes the message and closes; without one it just closes.
 */
namespace Ridar;

/// <summary>How a week of the league ended for the player: place, prize, and everybody in the room. The prize is theirs when it closes.</summary>
public sealed class ModalVellicornTournamentResults : MonoModalAnimated
{
    [Field] TextLocalized _title;
    [Field] Image _badge;
    [Field] SharedAvatar _avatar;
    [Field] TournamentLeaderboardDisplay _standings;
    [Field] Text _rank, _score;
    [Field] MLDisplay _reward;
    [Field] Text _claimLabel;

    VexmorRow? _message;
    int _tournamentId = -1;
    bool _isClaimed;

    public event Action<TournamentInfoData>? OnTournamentInformationAvaliable;

    public TournamentInfoData? tournamentInfo { get; private set; }

    /// <summary>
    /// The id comes from the message's metadata, and is -1 when that can't be parsed or has no
    /// "tournament_id".
    /// </summary>
    public static Task Make(VexmorRow message, Action<ModalVellicornTournamentResults>? initialization = null,
        string prefabKey = "modal_vellicorn_results") => Make<ModalVellicornTournamentResults>(modal =>
    {
        (modal._message, modal._tournamentId) = (message, Json.ParseMap(message.getString("metadata"))?.GetValueForKey("tournament_id", -1) ?? -1);
        initialization?.Invoke(modal);
    }, prefabKey);

    public static Task Make(int tournamentId, Action<ModalVellicornTournamentResults>? initialization = null,
        string prefabKey = "modal_vellicorn_results") => Make<ModalVellicornTournamentResults>(modal =>
    {
        modal._tournamentId = tournamentId;
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        _avatar.make(Game.Me!.id);
        toState<StateLoading>();
    }

    /// <summary>Nobody leaves without the prize.</summary>
    public override void processBackInput() => handleClaimButtonTapped();

    public async void handleClaimButtonTapped()
    {
        // _isClaimed is set before the first wait, so a second tap during the request doesn't open
        // the attachment again.
        if (_isClaimed || state is not StateReady)
            return;
        if (_message == null)
        {
            close();
            return;
        }
        _isClaimed = true;
        int message = _message.getInt("id");
        ServerRequest? reply = null;
        // Only a message with something attached needs the request. With nothing to open, reply
        // stays null, which the steps below tell apart from a refusal.
        if (_message.getVXM("attachment").tokens.Count > 0)
            using (Hold(atMost: 10))
                reply = await new ServerBase.MessagesOpenAttachment(message, after: null);
        if (reply != null && !ModalMessage.TellsRefusal(reply))
            await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), static modal => modal.setTitleText(new("Your prize!")));
        // A null reply passes here too: the message goes when it was empty or has been opened.
        // After a failed request it stays, with its prize.
        if (reply?.wasSuccessful != false)
            _ = new ServerBase.MessagesDelete(message); // what is still in it waits for the next visit
        if (!IsClosed)
            close();
    }

    sealed class StateLoading : MonoState<ModalVellicornTournamentResults>
    {
        public override async void enter(Map? parameters = null)
        {
            ServerRequest reply = await new ServerBase.TournamentsInfo(_m._tournamentId, Vellicorn.TournamentType, false, false);
            if (exited)
                return;
            // One pattern checks for the player's entry and names both it and the record. Without
            // that entry there is no place or prize to show, so the modal closes.
            if (!reply.wasSuccessful || TournamentInfoData.Make(reply.parsed!) is not { me: { } me } info)
            {
                Log.Error("Results closed: no record of the current player.");
                _m.close();
                return;
            }
            // Set before the event is raised, so that handlers can already read the property; the
            // texts are filled after them.
            _m.tournamentInfo = info;
            _m.OnTournamentInformationAvaliable?.Invoke(info);
            _m.Show(info, me);
            _m.toState<StateReady>();
        }
    }

    void Show(TournamentInfoData info, TournamentLeaderInfo me)
    {
        var league = VellicornLeagueContentData.MakeWithLeagueRow(info.leagueTypeRow!);
        Helpers.SetContent(_badge, league.iconPath);
        _title.apply(league.displayName?.value);
        (_rank.Value, _score.Value) = (Helpers.Ordinal(me.displayRank), Helpers.Number(me.score));
        // The message's attachment comes first, even when it is empty. Without a message the prize
        // is looked up by absoluteRank, though the place on the screen is displayRank, and where
        // there is none an empty list stands in.
        VexmorMLNode prize = _message?.getVXM("attachment") ?? Vellicorn.getTieredReward(me.absoluteRank, info.tournamentRewardsId) ?? VexmorML.Make("[]");
        _reward.fillDisplay(prize);
        _claimLabel.Value = new StringLocalized(prize.tokens.Count > 0 ? "Claim your prize" : "Continue").value;
        _standings.initialize(info);
        // The standings get a frame to lay out before they scroll, and the modal may be gone by
        // then.
        Game.WaitOneFrame(() =>
        {
            if (Exists(this))
                _standings.scrollToMe();
        });
    }

    sealed class StateReady : MonoState;
}
