namespace Ridar;

/// <summary>Asks whether to leave a round that is paid for, from the tap that begins it until its last ball.</summary>
public static class LeaveQuestion
{
    static ModalConfirm? _open;

    static LeaveQuestion() => Statics.OnReset(static () => _open = null);

    /// <summary>False when the question is there already.</summary>
    public static bool Ask(ExchangeNode room, Action leave)
    {
        if (_open is { IsClosed: false })
            return false;
        int boost = RoundBoost.Of(room.typeRow);
        bool isFree = Helpers.GetRoomCost(boost, room.typeId, 1, isEventRoom: room.typeTableName == RoundCost.EventRooms) == 0;
        ModalConfirm.Make(new((isFree, EndsStreak(boost)) switch
            {
                (true, false) => "Leave the round? You'll lose what you've won.",
                (true, true) => "Leave the round? You'll lose what you've won, and your streak ends.",
                (false, false) => "Leave the round? You'll lose what you've paid and won.",
                (false, true) => "Leave the round? You'll lose what you've paid and won, and your streak ends.",
            }), leave,
            initialization: static question =>
            {
                _open = question; // in front of a loading screen and of Ridar, who may be saying something
                question.setLayer(CanvasManager.Layer.DoNotDestroy);
                question.rootCanvasGroup.Order = CanvasManager.GetSortOrderForLayer(question.layer + 1);
            }, prefabKey: "modal_confirm_end");
        return true;
    }

    /// <summary>The same for who closes the window of the game.</summary>
    public static bool AskToQuit(ExchangeNode room) => Ask(room, () =>
    {
        _ = new Server.BingoGameQuit(room.typeId);
        Device.Quit();
    });

    /// <summary>The round has gone on to something else.</summary>
    public static void Close() => _open?.close();

    /// <summary>A round that is left counts as one without a bingo.</summary>
    static bool EndsStreak(int boost) => StreakBonuses.Earned(RuleWorld.Instance, boost).Count > 0 || DiamondDaubs.AreOn(RuleWorld.Instance) ||
        PrizeRoad.Running(RuleWorld.Instance, skipCompleted: true) is { } road && road.Int("current_streak") > 0 && PrizeRoad.Counts(RuleWorld.Instance, road, boost);
}
