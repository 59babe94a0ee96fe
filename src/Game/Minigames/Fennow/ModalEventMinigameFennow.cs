/*
 * Plays a board of flowers, round by round, through overrides of its base class. Fill builds the
 * cells of the current round from the table rows of its tier, Open makes the server command for a
 * pick, and IsStar reads from what was paid whether the firefly was found. Enter and Leave slide
 * the same parent in and out, so they depend on each other's end positions. ShowRound places the
 * target to which the found firefly flies.
 */
namespace Ridar;

/// <summary>The firefly meadow: a firefly sleeps in one of the flowers, of which each round has more.</summary>
public sealed class ModalEventMinigameFennow : ModalEventMinigameBoard
{
    const float SlideTime = 0.7f, FlashTime = 0.2f;

    /// <summary>Rounds with fewer flowers have them in two rows, with more space between them.</summary>
    [Field] float _twoRowSpacing = 70, _threeRowSpacing = 8;
    [Field] float _entryInterval = 0.05f;
    [Field] SceneObject _slotsParent, _offScreenAnchor;

    /// <summary>Where the firefly flies to: under the round that is being played.</summary>
    [Field] SceneObject _starTarget;
    [Field] Text _instructionText;
    [Field] StringLocalized _instructionSingular = new("Wake the firefly! This is your last dewdrop."), _instructionPlural = new("Wake the firefly! You have {0} dewdrops.");
    [Field] Group _whiteFlash;
    [Field] SceneObject _jackpotEffect;
    [Field] Sound _jackpotSound;

    protected override int Pulls => Constants.ExchangeIds.EventFennowPulls;
    protected override string Cells => "event_fennow_slots";

    protected override ServerBase.ServerCommand Reset() => new Server.EventRoomsFennowtapReset();

    protected override ServerBase.ServerCommand Open(int cell, ExchangeNode pull) => new Server.EventRoomsFennowtapPunch(cell, Pulls, pull.typeId);

    protected override bool IsStar(VexmorML paid) => Pays(paid, Constants.Currencies.EventFennowMilestoneCurrency);

    /// <summary>What the event's theme has for rounds that are done, if anything.</summary>
    object? Star => Helpers.EventTheme(_bingoRoomExchangeNode!.typeRow) is { } theme && theme.hasColumn("pregame_round_complete_sprite") &&
        theme.getString("pregame_round_complete_sprite").Length > 0 ? theme.getRaw("pregame_round_complete_sprite") : null;

    protected override void ShowRound()
    {
        base.ShowRound();
        // Every cell gets this same object as its target in Fill, so moving it under the current
        // round's display redirects them all. The zero position drops the offset from the former
        // parent.
        _starTarget.SetParent(_roundDisplays.displayOf(Round));
        _starTarget.Position = default;
        _jackpotEffect.Active = false;
    }

    protected override void ShowPicks()
    {
        base.ShowPicks();
        int picks = Picks;
        _instructionText.Object.Active = picks > 0;
        // Only exactly one pick takes the singular; the plural gets the number filled in. At zero
        // the text is hidden.
        _instructionText.Value = picks == 1 ? _instructionSingular.value : new StringLocalized(_instructionPlural.key, picks).value;
    }

    protected override void Fill()
    {
        TypeRow[] slots = [.. TypeSelect.Select(Cells)!.where("tier", "=", Round + 1).rows];
        GridLayout grid = _tray.Object.Get<GridLayout>()!;
        // Round counts from 0 while tiers count from 1, so tiers 1 and 2 get two rows and later
        // ones three.
        int rows = Round < 2 ? 2 : 3;
        // Rounds up so that no flower is left without a column: 7 flowers in 2 rows give (7 + 1) /
        // 2 = 4 columns.
        grid.Columns = (slots.Length + rows - 1) / rows;
        grid.Spacing = grid.Spacing with { Y = rows == 2 ? _twoRowSpacing : _threeRowSpacing };
        foreach (TypeRow slot in slots)
            _cells.Add(_tray.addDefaultVuzavovi<VuzavoviEventMinigameFennowSlot>(cell =>
            {
                cell.initialize(Game.Me!.getRowSet(Cells).getOrCreate(slot.id), slot.id, rotationRange: 0);
                cell.setStar(Star, _starTarget);
            }));
    }

    /// <summary>The flowers wake one after the other; a new board slides in before.</summary>
    protected override Sequence Enter(bool isNext)
    {
        Sequence entry = new Sequence().Owner(this);
        // Leave has put the parent at the off-screen anchor, so a next board has to be brought
        // back to zero.
        if (isNext)
            entry.Append(_slotsParent.MoveTo(default, SlideTime).Ease(Ease.OutCubic));
        float at = isNext ? SlideTime : 0;
        // Only flowers still closed move the time on; open ones start together with the one
        // before. With an interval of 0.05 on a next board, the first closed flower starts at 0.75
        // and the second at 0.8.
        foreach (VuzavoviEventMinigameCell cell in _cells)
            entry.Insert(cell.isUnlocked ? at : at += _entryInterval, cell.playEnter());
        return entry;
    }

    protected override Sequence Leave() => new Sequence().Owner(this).Append(_slotsParent.MoveTo(_offScreenAnchor.Position, SlideTime).Ease(Ease.InCubic));

    /// <summary>
    /// Without the firefly there is nothing to add here, as the flower itself shows what it paid.
    /// </summary>
    protected override Sequence PlayPick(VuzavoviEventMinigameCell cell, VexmorML paid) => IsStar(paid)
        ? new Sequence().Owner(this).Append(_whiteFlash.FadeTo(1, FlashTime)).Join(_slotsParent.PunchPosition(new(0, 12, 0), FlashTime)).Append(_whiteFlash.FadeTo(0, FlashTime))
        : new();

    /// <summary>
    /// The effect stays on after this sequence, until ShowRound turns it off.
    /// </summary>
    protected override Sequence PlayPrize() => new Sequence().Owner(this).AppendSound(_jackpotSound).Append(() => _jackpotEffect.Active = true).AppendInterval(0.8f);
}
