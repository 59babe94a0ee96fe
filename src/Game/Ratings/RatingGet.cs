namespace Ridar;

/// <summary>Knows when to ask players how they like the game, and when to ask again.</summary>
public sealed class RatingGet : Component
{
    [Field] int _doNotPopupWithingSecondsOfLaunch = 300;

    /// <summary>A game on a page of a social network isn't rated.</summary>
    public static bool platformAcceptsRatings => Config.DistributionPlatform != PublishingEngine.DistributionPlatform.FacebookCanvas;

    /// <summary>Calls back when the player has answered; at once when this is no time to ask.</summary>
    public void run(Action callback)
    {
        if (Game.Me!.isDev() && Game.Me.getInt("dev_quick_rating") == 1)
            _doNotPopupWithingSecondsOfLaunch = 0;
        if (!platformAcceptsRatings || Clock.Real < _doNotPopupWithingSecondsOfLaunch || Helpers.settingVXM("rating_ask_req_ml")?.canAfford() == false || !IsTime())
            callback();
        else
            MonoModal.Make(modal => modal.onClose += callback, "modal");
    }

    static bool IsTime()
    {
        VexmorRow me = Game.Me!.personal;
        int past = ServerTime.Now - me.getInt("rating_time");
        switch (me.getInt("rating_state"))
        {
            case 0 when me.getInt("rating") > 0 || me.getInt("rating_done") == 1 || me.getInt("rating_next_popup_time") > 0:
                _ = new ServerBase.RatingStateUpdate(8, -1); // an answer from before there were states
                return false;
            case 0: return true;
            case 1: return past > 3 * Seconds.Day;
            case 2 or 4 or 7: return past > Seconds.Day;
            default: return false;
        }
    }

    /// <summary>In the lobby, for who has not rated the game in its store.</summary>
    sealed class CheckRating : LobbyStep
    {
        public override string Name => "checkRating";
        public override string After => "checkRateUsModal";
        public override bool CanWait => true;

        public override Task Run() => Await.Callback(Context.Get<RatingGet>()!.run);
    }
}
