namespace Ridar;

/// <summary>Counts in the rooms of an event what its game is played with: what bingos bring, and things that are found on the cards.</summary>
public sealed class SharedEventRoomProgressIcon : RoomProgressIcon
{
    [Field] Image _picture;
    [Field] Text _progressText;
    [Field] Particles _sparkleBurst;
    [Field] Sound _collectionSfx;

    BingoGameInfo _round = null!;
    VexmorMLLeafCell _price = null!;
    int _collected, _ofBingos;

    static VexmorMLLeafCell? PriceIn(BingoGameInfo round) => round.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups" } group
        ? EventPlays.PullOf(group)?.getCost().tokens.FirstOrDefault() as VexmorMLLeafCell : null;

    public override bool IsDue(BingoGameInfo round) => PriceIn(round) != null;

    public override void initialize(ModalBingo room, BingoGameInfo round)
    {
        (_round, _price) = (round, PriceIn(round)!);
        _collected = (int)_price.progress();
        Helpers.SetContent(_picture, TypeSelect.Select(_price.rowSet, Values.IntOrZero(_price.rowKey))!.getRaw("sprite"));
        Show();
    }

    public override bool Takes(BingoCardItems.CardItem item) => Brings(item) > 0;

    int Brings(BingoCardItems.CardItem item) => item.multiplier * (int)item.payout.tokens.OfType<VexmorMLLeafCell>()
        .Where(paid => paid.rowSet == _price.rowSet && paid.rowKey == _price.rowKey && paid.column == _price.column).Sum(static paid => paid.target());

    public override void itemCollected(BingoCardItems.CardItem item) => Add(Brings(item));

    public override void updateValues()
    {
        int before = _ofBingos;
        _ofBingos = (int)BingoPlays.Of(RuleWorld.Instance, _round.bingoRoomExchange.parent!.typeId, _round.bingosClaimed.Count, _round.boostLevel);
        if (_ofBingos > before)
            Add(_ofBingos - before);
    }

    void Add(int more)
    {
        _collected += more;
        Show();
        SoundPlayer.PlaySoundClip(_collectionSfx);
        _sparkleBurst.Restart();
        Object.PunchScale(new(0.2f), 0.4f, 3);
    }

    void Show() => _progressText.Value = Helpers.Number(_collected / Math.Max(1, (int)_price.target()));
}
