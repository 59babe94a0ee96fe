namespace GameServer;

/// <summary>The bingos of a round lead up the mountain: in the rooms of its event, and once before players have events.</summary>
sealed class EarnClimb : RoundEffect
{
    const int Event = 4;

    public override void Apply(RoundReport report)
    {
        Round round = report.Round;
        IDesignRow room = Exchange(round.Exchange)[round.Room].Row;
        bool isEvent = round.Exchange == RoundCommand.EventRooms;
        IDesignRow? first = isEvent ? null : Mountain.FirstClimb(Rules, inRound: true);
        int bingos = Math.Min(report.Bingos.Sum(), Mountain.MostBingos), boost = RoundBoost.Of(room);
        int group = first?.Int("mountain_group") ?? (isEvent && room.Int("parent_node") == Event && IsOnMountain ? Math.Max(1, Me["event_bingo_groups"][Event].Int("mountain_group")) : 0);
        if (bingos == 0 || Mountain.Of(Rules, group, boost) is not { } mountain)
            return;
        foreach (VexmorMLNode left in OpenClimb.Of(Me, Rules)?.Payouts ?? [])
            Pay(left); // a climb that was never finished
        Me[OpenClimb.Set].Clear();
        OpenClimb.Begin(Me, mountain, bingos, RoundCost.Of(Rules, isEvent ? RoundCost.EventRooms : "bingo_rooms", room.Id, round.Cards, boost).target(), first?.Id ?? 0);
    }

    /// <summary>The event has another game in some of its looks.</summary>
    bool IsOnMountain => Rules.Design("event_themes", Math.Max(1, Me["event_bingo_groups"][Event].Int("theme")))?.Value("minigame_prefab") is "modal_event_minigame_vantorels";
}
