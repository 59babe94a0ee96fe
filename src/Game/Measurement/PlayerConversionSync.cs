/*
 * Makes a PlayerConversion for each row of the player_conversions table, which watches its
 * requirement until it is claimed or used up. Start waits for a ContextQueue that isn't completed;
 * setup then does nothing if _Active is still the same user. Progress leads through checkCanAfford
 * to convert, which reports to the services only after the server's success.
 */
namespace Ridar;

/// <summary>
/// Notices when the player does something for the first time that advertisers pay for, such as a purchase, and tells the services once the
/// server has agreed.
/// </summary>
public sealed class PlayerConversionSync : Component
{
    /// <summary>Whose conversions are watched, from lobby to lobby.</summary>
    static User? _Active;
    static readonly List<PlayerConversion> _open = [];

    static PlayerConversionSync() => Statics.OnReset(static () =>
    {
        _Active = null;
        _open.Clear();
    });

    protected override void Start()
    {
        if (Get<ContextQueue>() is { completed: false } queue)
            queue.onQueueComplete += setup;
        else
            setup();
    }

    static void setup()
    {
        if (_Active == Game.Me)
            return;
        _Active = Game.Me;
        _open.ForEach(static conversion => conversion.dispose());
        _open.Clear();
        foreach (TypeRow type in TypeSelect.Select("player_conversions")?.rows ?? [])
            _open.Add(new(type, Game.Me!.getRowSet("player_conversions").getOrCreate(type.id)));
    }

    sealed class PlayerConversion
    {
        readonly TypeRow _type;
        readonly VexmorRow _row;
        readonly VexmorMLNode _ml;
        bool _processing, _isOver;

        public PlayerConversion(TypeRow type, VexmorRow row)
        {
            (_type, _row) = (type, row);
            _ml = type.getVXM("req_ml", row.getInt("conversion_count"));
            _ml.onProgress += checkCanAfford;
            _ml.activateEvents(0);
            // A requirement that is met already needs no further progress, so it is checked once
            // by hand.
            checkCanAfford(_ml);
        }

        public void dispose()
        {
            _isOver = true;
            _ml.dispose();
        }

        void checkCanAfford(VexmorML rule)
        {
            if (_isOver)
                return;
            // A maximum of -1 means no limit. With a maximum of 1 and a count of 1 the watch ends
            // without a claim.
            if (_type.getInt("max_conversions") is not -1 and var most && _row.getInt("conversion_count") >= most)
                dispose();
            else if (_ml.canAfford())
                convert();
        }

        async void convert()
        {
            // Progress during a claim is dropped here. After a refusal _processing is false again,
            // so the next progress tries anew.
            if (_processing || !AnalyticsManager.IsAllowed)
                return;
            _processing = true;
            ServerRequest reply = await new ServerBase.PlayerConversionClaim(_type.id);
            _processing = false;
            if (!reply.wasSuccessful)
                return;
            // Ends the watch before anything is reported, so one object converts successfully once
            // at most, even where the maximum is higher.
            dispose();
            AttributionWrapper.Track(_type.getString(Config.DistributionPlatform == PublishingEngine.DistributionPlatform.AmazonApps ? "amazon_adjust_token" : "adjust_token"));
            if (_type.getString("firebase_event") is { Length: > 0 } name && AnalyticsManager.IsAllowed)
                MeasuringServices.Statistics.Event(name);
        }
    }
}
