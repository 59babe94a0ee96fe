namespace Ridar;

/// <summary>Climbs the ladder of what players usually reach, a step at a time, and tells the services of each.</summary>
public sealed class PlayerMilestonesSync : Component
{
    /// <summary>Seconds for which the server is left alone when it has refused.</summary>
    const float Patience = 10;

    static bool _Active, _submitting, _cooldown, _wasRefused;
    static VexmorMLNode? _ml;
    static TypeRow? _next;

    static PlayerMilestonesSync() => Statics.OnReset(static () =>
    {
        _Active = _submitting = _cooldown = _wasRefused = false;
        (_ml, _next) = (null, null);
    });

    protected override void Start()
    {
        if (_Active)
            return;
        _Active = true;
        ServerBase.OnAfterGetMe += doNext;
        doNext();
    }

    static void doNext()
    {
        _ml?.dispose();
        _ml = null;
        _next = TypeSelect.Select("player_milestones")?.row(Game.Me!.personal.getInt("player_milestone") + 1);
        if (_next == null)
            return;
        _ml = _next.getVXM("ml");
        _ml.onProgress += Check;
        _ml.activateEvents(0);
        Check(_ml);
    }

    static void Check(VexmorML rule)
    {
        if (rule == _ml && rule.canAfford())
            submit(_next!);
    }

    static async void submit(TypeRow reached)
    {
        if (_submitting || _cooldown || !AnalyticsManager.IsAllowed)
            return;
        _submitting = true;
        ServerRequest reply = await new ServerBase.PlayerMilestone();
        _submitting = false;
        if (!reply.wasSuccessful)
        {
            _cooldown = true;
            Game.DelayedCallback(AskAgain, Patience);
            return;
        }
        _wasRefused = false;
        MeasuringServices.Statistics.Event(reached.getString("name"));
        if (reached.getString(Config.DistributionPlatform == PublishingEngine.DistributionPlatform.AmazonApps ? "amazon_adjust_token" : "adjust_token") is { Length: > 0 } token)
            Helpers.AdjustEvent(token);
        doNext();
    }

    /// <summary>Once by itself, and then only when the player gets on.</summary>
    static void AskAgain()
    {
        _cooldown = false;
        bool isSecond = _wasRefused;
        _wasRefused = true;
        if (!isSecond && _ml != null)
            Check(_ml);
    }
}
