namespace Ridar;

/// <summary>Counts the bingos of a round in events whose game lives on them, and shows what they bring for it.</summary>
public sealed class SharedEventRoomProgressCorvadi : RoomProgressIcon
{
    [Field] Text _bingosCount;
    [Field] SceneObject _icon;
    [Field] Image _picture;
    [Field] Particles _sparkleBurst;

    /// <summary>"+1", which rises from it.</summary>
    [Field] SceneObject _oneUpText;

    BingoGameInfo _bingoGameInfo = null!;
    int _shown;

    /// <summary>The mountain has an icon of its own.</summary>
    public override bool IsDue(BingoGameInfo round) =>
        round.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups", typeId: not Constants.EventBingoRoomGroups.Vantorels } group && EventPlays.PullOf(group) == null;

    public override void initialize(ModalBingo room, BingoGameInfo round)
    {
        _bingoGameInfo = round;
        Helpers.SetContent(_picture, Helpers.EventTheme(round.bingoRoomExchange.parent!.typeRow)!.getRaw("play_sprite"));
        _bingosCount.Value = Helpers.Number(0);
    }

    public override void updateValues()
    {
        if (_bingoGameInfo.bingosClaimed.Count <= _shown)
            return;
        _shown = _bingoGameInfo.bingosClaimed.Count;
        _bingosCount.Value = Helpers.Number(_shown);
        _icon.PunchScale(new(0.4f), 0.5f, 1);
        _sparkleBurst.Restart();
        _ = ABAnimationZEMB.oneUp(text: _oneUpText);
    }
}
