namespace Ridar;

/// <summary>The mountain in its rooms: how many bingos there are to climb it with.</summary>
public sealed class VantorelsProgressIcon : RoomProgressIcon
{
    const float Large = 3.6f;

    [Field] Text _count;

    /// <summary>All that is seen of it.</summary>
    [Field] Group _body;
    [Field] Sound _growSfx, _flySfx;
    [Field] Particles _burst;

    /// <summary>The jackpots that they unlock.</summary>
    [Field] List<SceneObject> _jackpots;

    ModalBingo _room = null!;
    BingoGameInfo _round = null!;
    int _shown;

    public override bool IsDue(BingoGameInfo round) => round.isFTUEVantorelGame ||
        round.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups", typeId: Constants.EventBingoRoomGroups.Vantorels };

    public override void initialize(ModalBingo room, BingoGameInfo round)
    {
        (_room, _round) = (room, round);
        if (round.isFTUEVantorelGame)
            _body.Object.Scale = default;
        Show();
    }

    /// <summary>In the first round with it the mountain grows in the middle of the room, and flies to its place.</summary>
    public override Sequence animateIntro() => !_round.isFTUEVantorelGame ? new() : new Sequence().Owner(this).AppendSound(_growSfx).Append(() =>
    {
        _body.Order = CanvasManager.GetSortOrderForLayer(CanvasManager.Layer.TopMost);
        _body.Object.WorldPosition = _room.Object.WorldPosition;
    }).Append(_body.Object.ScaleTo(Large, 0.7f).Ease(Ease.OutBack)).Insert(0.2f, _burst.Restart).AppendInterval(0.2f)
        .AppendSound(_flySfx).Append(_body.Object.OffsetTo(default, 0.5f).Ease(Ease.InOutQuad)).Join(_body.Object.ScaleTo(1, 0.5f)).Append(() =>
        {
            _body.Order = null;
            Object.PunchScale(new(0.2f), 0.4f, 3);
        });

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
