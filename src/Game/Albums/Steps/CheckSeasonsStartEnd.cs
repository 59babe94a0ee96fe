namespace Ridar;

/// <summary>Pays what the last season still had, and tells that another one has begun. One that brings a new album speaks for itself.</summary>
sealed class CheckSeasonsStartEnd : LobbyStep
{
    public override string Name => "checkSeasonsStartEnd";

    public override bool IsDue => IsOpen;

    /// <summary>Another season has begun, and the player will hear of it in the lobby.</summary>
    public static bool IsAwaited => IsOpen && Seasons.SeasonsPRow is var season && season.getInt("end_time") > ServerTime.Now && season.getInt("seen_start") == 0;

    static bool IsOpen => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) ||
        Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Collections);

    /// <summary>What the last season still had for the player. It was paid at its end.</summary>
    static VexmorMLNode Late => VexmorML.Make(Game.Me!.personal.getString("late_season_rewards") is { Length: > 1 } paid ? paid : "[]");

    public override async Task Run()
    {
        if (!IsAwaited || ZEMBTutorials.IsActive(Constants.Tutorial.PaviloEvents.Key))
            return;
        if (Late is { tokens.Count: > 0 } late)
            await ModalItemsReceived.Make(late, static modal => modal.setTitleText(new("From your last season")));
        _ = Seasons.IsNewStyleSeason ? (ServerBase.ServerCommand)new Server.SeasonsSeenStart(1) : new Server.EventSeasonsSeenStart(1);
        if (Seasons.IsNewStyleSeason)
            return;
        EndQueue();
        await ModalSeasonStart.Make();
    }
}
