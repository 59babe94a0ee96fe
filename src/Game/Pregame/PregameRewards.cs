namespace Ridar;

/// <summary>What can be won in the room.</summary>
public sealed class PregameRewards : PregamePart
{
    /// <summary>The track of the pass that is paid for.</summary>
    const int PremiumPass = Constants.PayoutsMilestones.BingoPassPremium;

    [Field] MonoTray2 _rewardsTray;
    [Field] SceneObject _rewardsLockedDim;

    /// <summary>What may take the place of the rewards.</summary>
    [Field] SceneObject _insteadOfRewards;

    readonly List<VuzavoviPregameRewards1> _cachedRewardVuzavovis = [];
    VexmorRow? _skelpin;
    TickingTimer? _skelpinTimer;

    /// <summary>The event shop whose things are shown.</summary>
    int _shop;

    /// <summary>Things that lie on the cards, in the order that the window's row has them; then the running race's cup, and the pass.</summary>
    internal void setupBingoRoomRewards()
    {
        foreach (VuzavoviPregameRewards1 item in _cachedRewardVuzavovis)
            item.dispose();
        _cachedRewardVuzavovis.Clear();
        _rewardsTray.clear();
        _shop = OpenShop;
        List<object?> allowed = TypeSelect.Select("bingo_room_payouts", Pregame.bingoRoom.typeRow.getInt("bingo_room_payouts"))?.getJsonList("bingo_card_items") ?? [];
        Dictionary<int, BingoCardItemOverride> looks = Pregame.IsEvent ? IEventCardItems.LooksIn(Pregame.bingoRoomParent.typeId, Pregame.Event?.Look) : [];
        foreach (object? id in Pregame.data?.GetValueOrDefault("card_items_ids") as List<object?> ?? [])
            if (allowed.Exists(one => Values.Int(one) == Values.Int(id)) && TypeSelect.Select("bingo_card_items", Values.Int(id)) is { } item && IsOffered(item))
                AddReward(item, looks.GetValueOrDefault(item.id));
        if (Skelpin.checkActiveSkelpinEvent() && Skelpin.Cup is { } cup)
            AddReward(cup).Object.SiblingIndex = Math.Min(Pregame.IsEvent ? 1 : 0, _cachedRewardVuzavovis.Count - 1);
        if (TypeSelect.Select("payouts_milestones", PremiumPass) is { } pass &&
            Game.Me!.getRowSet("payouts_milestones").get(PremiumPass) is { } mine && mine.getInt("end_time") > ServerTime.Now &&
            Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.BingoPass))
            AddReward(pass);
        _rewardsTray.Object.Active = !_insteadOfRewards.Active;
        _rewardsLockedDim.Active = !_insteadOfRewards.Active && _cachedRewardVuzavovis.Count == 0;
        WatchRace();
    }

    /// <summary>What belongs to the shop of an event is there as long as that is open.</summary>
    bool IsOffered(TypeRow item) => item.hasColumn("item_type") && item.getString("item_type") == "EventShop"
        ? IEventCardItems.IsOut(Pregame.bingoRoomParent.typeId, item.id)
        : item.Rule("req_ml", RuleWorld.Instance).canAfford();

    static int OpenShop => EventShops.ActiveShopTypeRow?.id ?? 0;

    /// <summary>Another event's shop may open while the player looks.</summary>
    internal void checkShop()
    {
        if (OpenShop != _shop)
            setupBingoRoomRewards();
    }

    VuzavoviPregameRewards1 AddReward(TypeRow reward, BingoCardItemOverride? look = null)
    {
        VuzavoviPregameRewards1 made = _rewardsTray.addDefaultVuzavovi<VuzavoviPregameRewards1>(item => item.initialize(Pregame.bingoRoom, reward, Pregame.cardCount == 4, look));
        _cachedRewardVuzavovis.Add(made);
        return made;
    }

    internal void updateRewards()
    {
        foreach (VuzavoviPregameRewards1 item in _cachedRewardVuzavovis)
            item.handleBingoRoomUpdated(Pregame.bingoRoom, Pregame.cardCount == 4);
    }

    /// <summary>The cup comes and goes with the race.</summary>
    void WatchRace()
    {
        if (_skelpin != null || Skelpin.SkelpinRow is not { } race)
            return;
        _skelpin = race;
        race.OnFrameAfterChange += onSkelpinUpdated;
        _skelpinTimer = new(1, checkSkelpinTimer);
    }

    void onSkelpinUpdated(VexmorRow race) => setupBingoRoomRewards();

    void checkSkelpinTimer()
    {
        bool shown = _cachedRewardVuzavovis.Exists(static item => item.IsRace);
        if (shown != Skelpin.checkActiveSkelpinEvent())
            setupBingoRoomRewards();
    }

    protected override void OnDestroy()
    {
        _skelpinTimer?.dispose();
        if (_skelpin != null)
            _skelpin.OnFrameAfterChange -= onSkelpinUpdated;
        base.OnDestroy();
    }
}
