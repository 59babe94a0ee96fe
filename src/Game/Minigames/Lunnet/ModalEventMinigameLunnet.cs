/*
 * Plays the price game on top of the shared minigame board, with a column of tags for each digit.
 * Prepare makes sure that the server has written the layout, and Fill then builds the tags of all
 * columns but offers just the column of the current round as cells. Open sends the pick to the
 * server, and PlayPick and PlayPrize answer with a flicker for a right digit and a feast for the
 * whole price. _tags holds the tags of the last Fill, for the entry and exit animations.
 */
namespace Ridar;

/// <summary>The flea market: what does the clock cost? Each round has a column of tags, one of which is the next digit of its price.</summary>
public sealed class ModalEventMinigameLunnet : ModalEventMinigameBoard
{
    const float FeastTime = 0.8f, FlickerTime = 0.075f, RowInterval = 0.15f;
    const int Flickers = 3;

    [Field] Template _tag;

    /// <summary>The digits of the price, and a glow behind the one that is looked for.</summary>
    [Field] List<Text> _prices;

    /// <summary>What each of them wins.</summary>
    [Field] List<MLDisplay> _roundRewardDisplays;
    [Field] SceneObject _frame, _bigPrizeTransform, _confettiParticles;
    [Field] Particles _hitParticles;
    [Field] Sound _finalPrizeAudio, _flickerAudio;

    readonly List<VuzavoviLunnetPrice> _tags = [];

    /// <summary>The digits of each column; null until they are written.</summary>
    Map? Layout => Json.ParseMap(_bingoRoomExchangeNode!.vexmorRow.getString("cached_layout"));

    protected override int Pulls => Constants.ExchangeIds.EventLunnetPulls;
    protected override string Cells => "event_lunnet_tags";

    protected override ServerBase.ServerCommand Reset() => new Server.EventRoomsLunnetReset();

    protected override ServerBase.ServerCommand Open(int cell, ExchangeNode pull) => new Server.EventRoomsLunnetReveal(cell, Pulls, pull.typeId);

    protected override bool IsStar(VexmorML paid) => Pays(paid, Constants.Currencies.EventLunnetMilestoneCurrency);

    /// <summary>
    /// The layout is requested only while there is none; false means that the request brought no
    /// reply. Fill reads the layout without a null check and so depends on this step.
    /// </summary>
    protected override async Task<bool> Prepare() => Layout != null || await Ask(static () => new Server.EventRoomsLunnetCacheLayout()) != null;

    protected override void Fill()
    {
        _confettiParticles.Active = false;
        ShowPrice();
        Map layout = Layout!;
        // Tiers count from 1 and columns from 0, so column 0 holds the tags of tier 1.
        TypeRow[][] columns = [.. Enumerable.Range(1, _prices.Count).Select(tier => TypeSelect.Select(Cells)!.where("tier", "=", tier).rows.ToArray())];
        _tags.Clear();
        // The tray is filled row by row, and the longest column sets the number of rows.
        for (int row = 0; row < columns.Max(static column => column.Length); row++)
            for (int column = 0; column < columns.Length; column++)
            {
                if (row >= columns[column].Length)
                {
                    // A default item takes the place of a missing tag, so that the tags after it
                    // stay in their columns. With columns of 3 and 2 tags, the last row gets one
                    // tag and one default item.
                    _tray.addDefaultVuzavovi();
                    continue;
                }
                // The layout is keyed by the column number as text, and its digits stand in the
                // same order as the rows of that tier.
                int id = columns[column][row].id, digit = Values.Int(((List<object?>)layout[Values.Text(column)]!)[row]);
                _tray.addVuzavoviObject<VuzavoviLunnetPrice>(_tag.Create(_tray.Object), tag =>
                {
                    tag.initialize(Game.Me!.getRowSet(Cells).getOrCreate(id), id, rotationRange: 3);
                    tag.setCellDigit(digit, column == Round, _prices[column]);
                    // Tags of other columns are kept for the animations but do not become cells.
                    _tags.Add(tag);
                    if (column == Round)
                        _cells.Add(tag);
                });
            }
    }

    void ShowPrice()
    {
        List<object?> price = Json.ParseList(_bingoRoomExchangeNode!.vexmorRow.getString("cached_price"))!;
        for (int i = 0; i < _prices.Count; i++)
        {
            // A digit not yet known is stored as 0 and shows as a question mark.
            _prices[i].Value = Values.Int(price[i]) is > 0 and var digit ? Values.Text(digit) : "?";
            _roundRewardDisplays[i].fillDisplay(PrizeOf(i));
        }
        // The glow marks the digit of the current round, so Round has to be an index into _prices
        // here.
        _frame.WorldPosition = _prices[Round].Object.WorldPosition;
    }

    /// <summary>For the next price, new tags come from above, the lowest row first.</summary>
    protected override Sequence Enter(bool isNext)
    {
        Sequence entry = base.Enter(isNext);
        // Runs only when a new price begins, at round 0. It counts from the last tag backwards,
        // and integer division gives a row one delay: with 5 full columns, the last 5 tags start
        // at 0 s and the next 5 at 0.15 s.
        for (int i = 0; isNext && Round == 0 && i < _tags.Count; i++)
            entry.Insert(0, _tags[^(i + 1)].slideIn(i / _prices.Count * RowInterval));
        return entry;
    }

    /// <summary>The glow flickers around a digit that was found.</summary>
    protected override Sequence PlayPick(VuzavoviEventMinigameCell cell, VexmorML paid)
    {
        Sequence flicker = new Sequence().Owner(this);
        // A wrong digit gets an empty sequence.
        if (!IsStar(paid))
            return flicker;
        _hitParticles.Object.WorldPosition = _frame.WorldPosition;
        flicker.AppendSound(_flickerAudio).Append(_hitParticles.Restart);
        // Three times off and on at 0.075 s each make 0.45 s, and the glow ends switched on.
        for (int i = 0; i < Flickers; i++)
            flicker.Append(() => _frame.Active = false).AppendInterval(FlickerTime).Append(() => _frame.Active = true).AppendInterval(FlickerTime);
        return flicker;
    }

    /// <summary>With the last digit, the price is complete.</summary>
    protected override Sequence PlayPrize()
    {
        // Until Round has moved past the last digit, there is nothing to celebrate.
        if (Round < _prices.Count)
            return new();
        Sequence feast = new Sequence().Owner(this)
            .AppendSound(_finalPrizeAudio)
            .Append(() => _confettiParticles.Active = true)
            .Append(_bigPrizeTransform.PunchScale(new(0.25f), FeastTime, 4));
        foreach (Text digit in _prices)
            _ = feast.Insert(0, digit.Object.PunchScale(new(0.4f), FeastTime, 4));
        // Inserted at 0, the tags fall while the digits jump.
        foreach (VuzavoviLunnetPrice tag in _tags)
            _ = feast.Insert(0, tag.playExit());
        return feast;
    }

    /// <summary>The other columns stay.</summary>
    protected override Sequence Leave() => new();
}
