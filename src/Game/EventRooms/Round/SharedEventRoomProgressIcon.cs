/*
 * Shows how many plays the collected currency buys, with a bar for the part of the next one. IsDue
 * has to hold before initialize, which takes the price and the player's progress from the event's
 * pull. From then on itemCollected and updateValues both feed Add, which raises a local count and
 * animates number and bar.
 */
namespace Ridar;

/// <summary>Counts in the rooms of an event what its game is played with: what bingos bring, and things that are found on the cards.</summary>
public sealed class SharedEventRoomProgressIcon : RoomProgressIcon
{
    const float FillTime = 0.2f, Look = 0.5f;

    /// <summary>How much there is of the price of the next play.</summary>
    [Field] Image _progressBarFill;
    [Field] Image _picture;
    [Field] Text _progressText;
    [Field] SceneObject _dotIcon;
    [Field] Group _filledRays;
    [Field] Particles _sparkleBurst;
    [Field] Sound _collectionSfx;

    BingoGameInfo _round = null!;
    VexmorMLLeafCell _price = null!;
    int _collected, _ofBingos;
    Sequence _filling;

    /// <summary>
    /// At least 1, as Plays and Rest divide by it.
    /// </summary>
    int Price => Math.Max(1, (int)_price.target());

    int Plays => _collected / Price;

    /// <summary>
    /// With a price of 10 and 23 collected, Plays is 2 and Rest 0.3.
    /// </summary>
    float Rest => _collected % Price / (float)Price;

    /// <summary>
    /// Null if the room's parent is no event group, it has no pull, or the first cost token is no
    /// leaf cell.
    /// </summary>
    static VexmorMLLeafCell? PriceIn(BingoGameInfo round) => round.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups" } group
        ? EventPlays.PullOf(group)?.getCost().tokens.FirstOrDefault() as VexmorMLLeafCell : null;

    public override bool IsDue(BingoGameInfo round) => PriceIn(round) != null;

    public override void initialize(ModalBingo room, BingoGameInfo round)
    {
        (_round, _price) = (round, PriceIn(round)!);
        _collected = (int)_price.progress();
        Helpers.SetContent(_picture, TypeSelect.Select(_price.rowSet, Values.IntOrZero(_price.rowKey))!.getRaw("sprite"));
        _progressText.Value = Helpers.Number(Plays);
        _progressBarFill.Filled = Rest;
    }

    public override bool Takes(BingoCardItems.CardItem item) => Brings(item) > 0;

    /// <summary>
    /// Only payouts in the price's own cell count: a multiplier of 2 on 3 such tokens brings 6.
    /// </summary>
    int Brings(BingoCardItems.CardItem item) => item.multiplier * (int)item.payout.tokens.OfType<VexmorMLLeafCell>()
        .Where(paid => paid.rowSet == _price.rowSet && paid.rowKey == _price.rowKey && paid.column == _price.column).Sum(static paid => paid.target());

    public override void itemCollected(BingoCardItems.CardItem item) => Add(Brings(item));

    public override void updateValues()
    {
        int before = _ofBingos;
        // This is the total for the round's bingos, so only its growth is added: from 3 to 5 adds
        // 2.
        _ofBingos = BingoPlays.Of(RuleWorld.Instance, _round.bingoRoomExchange.parent!.typeId, _round.bingosClaimed.Count);
        if (_ofBingos > before)
            Add(_ofBingos - before);
    }

    void Add(int more)
    {
        int before = Plays;
        _collected += more;
        SoundPlayer.PlaySoundClip(_collectionSfx);
        _sparkleBurst.Restart();
        Object.PunchScale(new(0.2f), 0.4f, 3);
        _filling.Kill(); // the next one may come before it has ended
        _filling = new Sequence().Owner(this);
        // A gained play fills the bar before it starts over: at a price of 10, going from 8 to 13
        // fills it to 1, shows 1 play and ends at 0.3.
        if (Plays > before)
            _filling.Append(_progressBarFill.FillTo(1, FillTime))
                .Append(() => _progressText.Value = Helpers.Number(Plays))
                .Append(_dotIcon.PunchScale(new(0.5f), Look, 2)).Join(_filledRays.FadeTo(1, FillTime))
                .Append(_filledRays.FadeTo(0, Look));
        _filling.Append(_progressBarFill.FillTo(Rest, FillTime));
    }
}
