namespace Ridar;

public sealed partial class SalePackages
{
    /// <summary>One package, as the server has defined it.</summary>
    public sealed class Sale
    {
        readonly VexmorRow _row;
        VexmorMLNode? _visibleReq;
        bool _active;

        internal Sale(Map definition)
        {
            this.definition = definition;
            _row = Game.Me!.getRowSet("sale_packages").getOrCreate(id);
            _row.onUpdate += updateDefinition;
            themeType = theme > 0 ? TypeSelect.Select("sale_package_themes", theme) : null;
            isAvailable();
        }

        /// <summary>What <see cref="isAvailable"/> says has changed.</summary>
        public event Action<Sale>? onUpdateAvailablilty;

        public Map definition { get; }

        /// <summary>How it looks; null when that doesn't matter.</summary>
        public TypeRow? themeType { get; }

        public int id => Int("id");
        public int theme => Int("theme");
        public int priority => Int("priority");
        public int startTime => Int("start_time");

        /// <summary>-1 for one that stays.</summary>
        public int endTime => Int("end_time");
        public int maxBuys => Int("max_buys");
        public bool isIAP => definition.GetValueForKey("pricing", "") == "IAP";

        /// <summary>The product that it is sold as, when it costs money.</summary>
        public int costId => isIAP ? Int("cost") : 0;
        public VexmorMLNode cost => VexmorML.Make(isIAP ? null : definition.GetValueOrDefault("cost"));
        public VexmorMLNode payout => VexmorML.Make(definition.GetValueOrDefault("payout"));

        /// <summary>More than 1: it pays that often, once every so many seconds.</summary>
        public int claimCount => Int("claim_count");
        public int claimFrequency => Int("claim_frequency");

        public VexmorMLNode visibleReq => _visibleReq ??= VexmorML.Make(definition.GetValueOrDefault("visible_req") ?? "");
        public bool alreadyStarted => ServerTime.Now >= startTime;
        public bool ended => End < ServerTime.Now;

        /// <summary>It ended so long ago that nobody needs to know of it any more.</summary>
        public bool expired => End + (long)Helpers.settingInt("sale_cooldown_time") < ServerTime.Now;
        public int timeLeft => endTime == -1 ? -1 : endTime - ServerTime.Now;
        public float price => Product?.getFloat("price_usd") ?? 0;

        /// <summary>By how many percent it costs less than it is worth.</summary>
        public int discount => isIAP && definition.GetValueForKey("value", 0f) is > 0 and var value ? (int)MathF.Floor((1 - price / value) * 100) : 0;
        public string iapPrice => PublishingIAP.FormattedPrice(costId);
        public string localizedValue => PublishingIAP.LocalizedValue(costId, definition.GetValueForKey("value", 0f));

        internal int End => endTime == -1 ? int.MaxValue : endTime;

        TypeRow? Product => TypeSelect.Select("iaps", costId);

        int Int(string key) => definition.GetValueForKey(key, 0);

        public bool isAvailable()
        {
            bool available = ServerTime.Now > (long)_row.getInt("buy_time") + Int("cooldown") && alreadyStarted && !ended && visibleReq.canAfford() && !IsBoughtUp;
            if (available == _active)
                return available;
            _active = available;
            onUpdateAvailablilty?.Invoke(this);
            Game.WaitOneFrame(RollCallCarousel.IterateThroughActiveRollCalls);
            return available;
        }

        bool IsBoughtUp => maxBuys != -1 && _row.getInt("buys") >= maxBuys;

        /// <summary>Tells of every change, also when nobody asks.</summary>
        public void activateListeners()
        {
            visibleReq.activateEvents(0);
            visibleReq.onProgress += visibleReqUpdate;
        }

        void visibleReqUpdate(VexmorML rule) => isAvailable();

        /// <summary>The player's own row may say otherwise, such as an end of their own.</summary>
        void updateDefinition(VexmorRow row)
        {
            foreach ((string column, object? value) in row.nativeData)
                if (Values.TryInt(value, out int own) && own != 0)
                    definition[column] = value;
            isAvailable();
        }

        /// <summary>Lets the player pay. Gives the server's reply, in which "payout" is what it gave, or what the player should be told, if anything.</summary>
        public async Task<(ServerRequest? Reply, string WhyNot)> buy(Map? purchaseData = null, Dictionary<string, string>? processData = null)
        {
            if (expired)
                return (null, "This offer is over.");
            if (IsBoughtUp)
                return (null, "You can't buy this offer again.");
            if (!isIAP)
            {
                if (!await IHelpsToPay.CanPay(cost, processData))
                    return (null, "");
                ServerRequest reply = await new ServerBase.SalePackagesBuy(id);
                return reply.wasSuccessful ? (reply, "") : (null, "The purchase didn't go through. Please try again.");
            }
            Map data = new(purchaseData ?? []) { ["salePackageId"] = id };
            PublishingIAP.Outcome outcome = await PublishingIAP.Buy(costId, data, processData);
            if (outcome.Reply == null)
                return (null, outcome.WhyNot);
            Helpers.BigDataLog(BigData.Log_type.QA, "purchasing", "5");
            AnalyticsManager.LogTransactionEvent("transaction",
                new() { ["iapTypeID"] = costId, ["salePackageID"] = id, ["productInfo"] = outcome.Record, ["usd_cost"] = price }, Helpers.ServerRequestPayout(outcome.Reply));
            return (outcome.Reply, "");
        }

        /// <summary>What displays are filled from: the definition, and the columns of its theme.</summary>
        public TieInDataSource dataSource
        {
            get
            {
                var source = new TieInDataSource(new Map(definition))
                {
                    ["time_left"] = timeLeft == -1 ? "--" : Helpers.TimeLeft(timeLeft),
                };
                if (themeType != null)
                {
                    source["theme"] = themeType;
                    source.merge(themeType.columns, overwriteExisting: false);
                }
                if (isIAP)
                    (source["iap_cost"], source["iap_cost_before"], source["discount_percent"]) = (iapPrice, localizedValue, Helpers.Percent(discount / 100.0));
                return source;
            }
        }

        internal void dispose()
        {
            _row.onUpdate -= updateDefinition;
            _visibleReq?.dispose();
        }
    }
}
