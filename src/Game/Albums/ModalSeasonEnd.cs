/*
 * Shows the result of a finished season from a message in the player's inbox. Make stores the
 * message and its parsed metadata, which have to be there before make runs, as Theme reads them.
 * make then loads the ranking from the server, fills the leaders and the player's own row, and
 * picks the state by whether the message has a reward attached. tapClaim opens the attachment,
 * deletes the message and shows what was paid.
 */
namespace Ridar;

/// <summary>How a season has ended: its best players, the player's own place, and what that wins.</summary>
public sealed class ModalSeasonEnd : ModalOfSeason
{
    const int Best = 3, Ranking = Constants.Tournaments.SeasonsTournament;

    /// <summary>The signs that the first three win, before these have them.</summary>
    const int SignOfFirst = 5, SignOfBest = 4;

    [Field] Text _myRankText;
    [Field] Image _seasonLogo;
    [Field] MonoTray2 _leaders;
    [Field] RankRow _me;
    [Field] MLDisplay _myRewardDisplay;

    VexmorRow _messageRow = null!;

    /// <summary>Which ranking it was, and in which season.</summary>
    Map _about = [];

    /// <summary>
    /// The season is taken from the message, not from the one that runs now, so an old result keeps
    /// its own look.
    /// </summary>
    protected override TypeRow Theme => Seasons.ThemeOf(_about.GetValueOrDefault("season") as Map)!;

    /// <summary>The oldest result that the player hasn't seen.</summary>
    public static VexmorRow? Unseen => Game.Me!.getRowSet("messages")
        .Where(static message => message.getInt("folder") == Constants.Messages.Folders.SeasonsTournamentResults && message.getInt("att_opened") == 0)
        .MinBy(static message => message.getInt("send_time"));

    /// <summary>
    /// Metadata that yields no map becomes an empty one, and the tournament id then falls back to
    /// 0.
    /// </summary>
    public static Task Make(VexmorRow message, string prefabKey = "modal_season_end") => Make<ModalSeasonEnd>(modal =>
        (modal._messageRow, modal._about) = (message, Json.ParseMap(message.getString("metadata")) ?? []), prefabKey);

    public override async void make()
    {
        base.make();
        Helpers.SetContent(_seasonLogo, Theme.getString("logo"));
        toState<StateLoading>();
        ServerRequest reply = await new ServerBase.TournamentsInfo(_about.GetValueForKey("tournament_id", 0), Ranking, false, false);
        if (IsClosed)
            return;
        List<Map> leaders = [.. (reply.parsed?.GetValueOrDefault("leaders") as List<object?> ?? []).OfType<Map>()];
        // A zero-based index into the list, or -1 when the player is missing from it or has no
        // score.
        int mine = leaders.FindIndex(static leader => leader.ContainsKey("me") && leader.GetValueForKey("score", 0) > 0); // all others haven't taken part
        // As an index, Best means the fourth row. A player at index 3 therefore gets four rows in
        // the tray, with the own row among them, and the separate row is hidden; at index 4 the
        // tray has three rows and the separate one shows.
        bool isAmongBest = mine is >= 0 and <= Best;
        _leaders.fillWith<RankRow, Map>(leaders.Take(isAmongBest ? Best + 1 : Best), Show);
        _me.Object.Active = !isAmongBest;
        // Without a score there is no entry to read, so the row is filled from the player's own
        // data with rank and score 0, and the rank text is left as it is.
        if (mine < 0)
        {
            _me.initialize(0, Game.Me!, 0);
            SharedNameTag.On(_me, Game.Me!.id);
        }
        else
        {
            Show(_me, leaders[mine]);
            _myRankText.Value = new StringLocalized("You finished {0}!", Helpers.Ordinal(leaders[mine].GetValueForKey("rank", 0))).value;
        }
        foreach (SeasonPicture points in Object.GetAllBelow<SeasonPicture>())
            points.Show(Theme);
        VexmorMLNode reward = _messageRow.getVXM("attachment");
        _myRewardDisplay.fillDisplay(reward);
        // The attachment alone decides this, not the rank.
        toState(reward.tokens.Count > 0 ? typeof(StateRewards) : typeof(StateNoRewards));
    }

    /// <summary>The first three stand on the signs that they have won, and the player on what the message brings.</summary>
    void Show(RankRow row, Map leader)
    {
        bool isMine = leader.ContainsKey("me");
        row.initialize(leader.GetValueForKey("rank", 0), leader.GetValueForKey("name", ""),
            isMine ? Helpers.imageURL(Game.Me) : (leader.GetValueOrDefault("object_data") as Map)?.GetValueOrDefault("image"), leader.GetValueForKey("score", 0), isMine: isMine);
        SharedNameTag.On(row, Values.Text(leader["object_id"]));
        // For the player, the last name tag in the attachment wins. Without one, and for others,
        // the rank decides: 1 gives 5, 2 and 3 give 4, and 4 gives 0.
        int sign = isMine && _messageRow.getVXM("attachment").tokens.OfType<VexmorMLLeafCell>().LastOrDefault(static token => token.rowSet == "name_tags") is { } won
            ? Values.Int(won.rowKey) : leader.GetValueForKey("rank", 0) switch { 1 => SignOfFirst, <= Best => SignOfBest, _ => 0 };
        // With 0 the row keeps the tag that SharedNameTag.On gave it.
        if (sign > 0)
            row.Object.GetBelow<SharedNameTag>()!.overrideNameTag(sign);
    }

    /// <summary>The message goes when what it brought was paid, and not before.</summary>
    public async void tapClaim()
    {
        int message = _messageRow.getInt("id");
        if (message == 0)
        {
            close(); // developers only look at it
            return;
        }
        using Held taps = Hold();
        ServerRequest reply = await new ServerBase.MessagesOpenAttachment(message, null, null);
        // A refused claim skips the deletion, so the message is not lost, but the window closes
        // all the same.
        if (!ModalMessage.TellsRefusal(reply))
        {
            // Not awaited: the payout is shown without waiting for the deletion. It has to come
            // after the attachment was opened, or the reward would go with the message.
            _ = new ServerBase.MessagesDelete(message);
            VexmorMLNode paid = Helpers.ServerRequestPayout(reply);
            if (paid.tokens.Count > 0)
                await ModalItemsReceived.Make(paid, static modal => modal.setRetainWithNoTokens(true));
        }
        close();
    }

    /// <summary>
    /// Does the same as the button, so this way out claims as well.
    /// </summary>
    protected override void processInput() => tapClaim();

    public sealed class StateLoading : MonoState;
    public sealed class StateRewards : MonoState;
    public sealed class StateNoRewards : MonoState;
}
