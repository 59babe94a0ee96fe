namespace Ridar;

/// <summary>Counts in the rooms of an event what its game is played with: things that are found on the cards.</summary>
public sealed class SharedEventRoomProgressIcon : RoomProgressIcon
{
    [Field] Image _picture;
    [Field] Text _progressText;
    [Field] Particles _sparkleBurst;
    [Field] Sound _collectionSfx;

    VexmorMLLeafCell _price = null!;
    int _collected;

    static VexmorMLLeafCell? PriceIn(BingoGameInfo round) => round.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups" } group
        ? EventPlays.PullOf(group)?.getCost().tokens.FirstOrDefault() as VexmorMLLeafCell : null;

    public override bool IsDue(BingoGameInfo round) => PriceIn(round) != null;

    public override void initialize(ModalBingo room, BingoGameInfo round)
    {
        _price = PriceIn(round)!;
        _collected = (int)_price.progress();
        Helpers.SetContent(_picture, TypeSelect.Select(_price.rowSet, Values.IntOrZero(_price.rowKey))!.getRaw("sprite"));
        Show();
    }

    public override bool Takes(BingoCardItems.CardItem item) => Brings(item) > 0;

    int Brings(BingoCardItems.CardItem item) => item.multiplier * (int)item.payout.tokens.OfType<VexmorMLLeafCell>()
        .Where(paid => paid.rowSet == _price.rowSet && paid.rowKey == _price.rowKey && paid.column == _price.column).Sum(static paid => paid.target());

    public override void itemCollected(BingoCardItems.CardItem item)
    {
        _collected += Brings(item);
        Show();
        SoundPlayer.PlaySoundClip(_collectionSfx);
        _sparkleBurst.Restart();
        Object.PunchScale(new(0.2f), 0.4f, 3);
    }

    void Show() => _progressText.Value = Helpers.Number(_collected / Math.Max(1, (int)_price.target()));
}
