namespace Ridar;

/// <summary>The league: when its next week begins, and what the last one has brought.</summary>
public static class Vellicorn
{
    public enum League { None = 0, Bronze = 1, Silver = 2, Gold = 3, Platinum = 4, Diamond = 5, Master = 6 }

    public const int TournamentType = Constants.Tournaments.Vellicorn, VellicornSchedulerThread = 4, VellicornResultMessageFolder = Constants.Messages.Folders.VellicornResults;

    /// <summary>That of a player who was never in one is the lowest.</summary>
    public static League MyLeague => (League)Math.Max(1, Game.Me!.getInt("tournament_1_league"));

    /// <summary>From the lowest to the highest.</summary>
    public static IEnumerable<TypeRow> Leagues => (TypeSelect.Select("tournament_leagues")?.rows ?? [])
        .Where(static row => row.getInt("tournament_id") == TournamentType).OrderBy(static row => row.getInt("league_id"));

    public static TypeRow? RowOf(League league) => Leagues.FirstOrDefault(row => row.getInt("league_id") == (int)league);

    /// <summary>By the server's clock; -1 when nobody knows.</summary>
    public static async Task<int> GetNextVellicornTime()
    {
        ServerRequest reply = await new ServerBase.SchedulerGetNextEvent(VellicornSchedulerThread);
        return reply.wasSuccessful && reply.parsed!.GetValueOrDefault("event") is Map next ? next.GetValueForKey("start_time", -1) : -1;
    }

    /// <summary>What a place wins; null when it wins nothing.</summary>
    public static VexmorMLNode? getTieredReward(int rank, int rewardGroup) => TypeSelect.Select("tiered_rewards")?.rows.Find(row =>
        row.getInt("group_id") == rewardGroup && row.getString("cohort_method") == "Rank" &&
        row.getInt("cohort_min") <= rank && rank <= row.getInt("cohort_max"))?.getVXM("payout");

    public static bool hasUnclaimedTournamentResults => getUnclaimedTournamentResults().Any();

    /// <summary>The oldest first.</summary>
    public static IEnumerable<VexmorRow> getUnclaimedTournamentResults() => Game.Me!.getRowSet("messages")
        .Where(static message => message.getInt("folder") == VellicornResultMessageFolder && message.getInt("att_opened") == 0)
        .OrderBy(static message => message.getInt("send_time"));

    /// <summary>Lets the server settle what is over.</summary>
    public static Task Refresh() => Task.WhenAll(TournamentSync.SyncTournaments(), Synced());

    static async Task Synced() => await new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: false);

    /// <summary>Shows how the oldest week ended that the player hasn't seen the end of, and where they go from there.</summary>
    public static async Task checkTournamentResults()
    {
        if (getUnclaimedTournamentResults().FirstOrDefault() is not { } message)
            return;
        TournamentInfoData? result = null;
        await ModalVellicornTournamentResults.Make(message, modal => modal.OnTournamentInformationAvaliable += info => result = info);
        await tryPopPromoDemoModals(result);
    }

    public static Task tryPopPromoDemoModals(TournamentInfoData? tournament)
    {
        if (tournament?.leagueTypeRow is not { } league)
            return Task.CompletedTask;
        if (tournament.me is not { } me)
        {
            Log.Error("The ended tournament has no record of this player.");
            return Task.CompletedTask;
        }
        int rising = LeagueChangeData.Of(league, "promotions").range, falling = LeagueChangeData.Of(league, "demotions").range;
        if (rising > 0 && me.absoluteRank <= rising && Neighbour(league, 1) is { } higher)
            return ModalVellicornPromotion.Make(higher, league);
        if (falling > 0 && me.absoluteRank > tournament.tournamentTypeRow!.getInt("room_size") - falling && Neighbour(league, -1) is { } lower)
            return ModalVellicornDemotion.Make(league, lower);
        return Helpers.settingBool("enable_vellicorn_promo_same") ? ModalVellicornNoLeagueChange.Make(league) : Task.CompletedTask;
    }

    static TypeRow? Neighbour(TypeRow league, int step) => TypeSelect.Select("tournament_leagues", league.id + step);
}
