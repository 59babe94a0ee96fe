namespace Ridar;

/// <summary>Tells how the last season has ended, and that another one has begun. One that brings a new album speaks for itself.</summary>
sealed class CheckSeasonsStartEnd : LobbyStep
{
    public override string Name => "checkSeasonsStartEnd";

    public override bool IsDue => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) || Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Collections);

    /// <summary>What the last season still had for the player. It was paid at its end.</summary>
    static VexmorMLNode Late => VexmorML.Make(Game.Me!.personal.getString("late_season_rewards") is { Length: > 1 } paid ? paid : "[]");

    public override async Task Run()
    {
        if (ModalSeasonEnd.Unseen is { } result)
        {
            EndQueue();
            await ModalSeasonEnd.Make(result);
            return;
        }
        VexmorRow season = Seasons.SeasonsPRow;
        if (season.getInt("end_time") <= ServerTime.Now || season.getInt("seen_start") != 0 || ZEMBTutorials.IsActive(Constants.Tutorial.PaviloEvents.Key))
            return;
        VexmorMLNode late = Late;
        _ = Seasons.IsNewStyleSeason ? (ServerBase.ServerCommand)new Server.SeasonsSeenStart(1) : new Server.EventSeasonsSeenStart(1);
        if (late.tokens.Count > 0)
            await ModalItemsReceived.Make(late, static modal => modal.setTitleText(new("From your last season")));
        if (Seasons.IsNewStyleSeason)
            return;
        EndQueue();
        await ModalSeasonStart.Make();
    }
}
