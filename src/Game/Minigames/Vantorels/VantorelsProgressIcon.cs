namespace Ridar;

/// <summary>The mountain in its rooms: how many bingos there are to climb it with.</summary>
public sealed class VantorelsProgressIcon : RoomProgressIcon
{
    [Field] Text _count;
    [Field] Particles _burst;

    /// <summary>The jackpots that they unlock.</summary>
    [Field] List<SceneObject> _jackpots;

    BingoGameInfo _round = null!;
    int _shown;

    public override bool IsDue(BingoGameInfo round) => round.isFTUEVantorelGame ||
        round.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups", typeId: Constants.EventBingoRoomGroups.Vantorels };

    public override void initialize(ModalBingo room, BingoGameInfo round)
    {
        _round = round;
        Show();
    }

    public override void updateValues()
    {
        if (_round.bingosClaimed.Count <= _shown)
            return;
        Show();
        Object.PunchScale(new(0.2f), 0.4f, 3);
        _burst.Restart();
    }

    void Show()
    {
        _shown = _round.bingosClaimed.Count;
        _count.Value = Helpers.Number(_shown);
        for (int i = 0; i < _jackpots.Count; i++)
            _jackpots[i].Active = i < _shown;
    }

    public void tapTooltip() => TooltipFactory.CreateTooltipText(new StringLocalized("Every bingo turns a step of the mountain into a jackpot.").value, Object);
}
