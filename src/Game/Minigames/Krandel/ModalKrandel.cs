/*
 * Runs one waiting game from the intro to the payout. make fills the displays from the oldest
 * waiting row, and Begin asks the server for the outcome and turns it into the symbol order in
 * _tileIds. From then on taps drive it: handleTileTapped takes the next symbol, plays its reveal
 * and, when enough of one symbol are found, calls Win. Win uncovers the remaining tiles, plays the
 * match, reports the end to the server, shows the prize and leaves. Since the player can close the
 * modal during an await, IsClosed is checked before going on.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// Nine tiles after a round, each with a symbol below. The first that is there three times wins its prize. The server has drawn which one;
/// the player's taps decide where the symbols are.
/// </summary>
public sealed partial class ModalKrandel : MonoModal
{
    const float ShowTime = 0.7f, NumbersFrom = 0.5f, NumberDelay = 0.05f, IdleTime = 0.5f, DimLight = 0.25f, OffStage = 1400, Large = 1.5f;

    [Field] List<VuzavoviKrandelTile> _allBoardTiles;
    [Field] KrandelPayoutDisplay _highPayoutDisplay, _lowPayoutDisplay;
    [Field] SceneObject _cardAnimationParent, _offscreenCardAnimationTarget, _instructionTextTransform, _podiumTransform, _standTransform;

    /// <summary>Each some lamps; they light up in turn.</summary>
    [Field] List<Group> _backgroundLights;
    [Field] Group _backgroundImage, _jackpotMatchGlow;
    [Field] Text _jackpotPayoutText;

    /// <summary>A symbol that was found shows in the first free one.</summary>
    [Field] List<Image> _jackpotSlots;
    [Field] SceneObject _jackpotArea;
    [Field] Particles _jackpotMatchRevealParticles;
    [Field] Sound _introSfx, _outroSfx, _matchSfx, _jackpotMatchSfx;

    /// <summary>
    /// Tiles by symbol id, in the order they were uncovered. The length of a list decides whether
    /// that symbol has won.
    /// </summary>
    readonly Dictionary<int, List<VuzavoviKrandelTile>> _revealedTilesMap = [];
    List<int> _tileIds = [];
    int _reveals, _currentLightSet;
    bool _isOver;

    /// <summary>The games that wait for the player, the oldest first.</summary>
    static VexmorRowSet Waiting => Game.Me!.getRowSet("krandel");

    public static int Left => Waiting.Count();

    public static bool isWaiting => Left > 0;

    public static Task Make(Action<ModalKrandel>? initialization = null, string prefabKey = "modal_krandel") => Make<ModalKrandel>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        Held.By(this, TweenSpeed.Set(1)); // who has the results run faster plays in peace
        Hurry.BetweenTurns(this);
        // With no game waiting, the modal closes before Begin, so no request is sent.
        if (Waiting.FirstOrDefault() is not { } game)
        {
            close();
            return;
        }
        int reward = game.getInt("reward");
        bool isEvent = game.getInt("event") == 1;
        _highPayoutDisplay.initialize(reward, isEvent);
        _lowPayoutDisplay.initialize(reward, isEvent);
        // The jackpot pays the full share of 1; the two other displays read their share from
        // krandel_outcomes.
        _jackpotPayoutText.Value = Helpers.Number(GyrvaneResult.Worth(MoneyTiles.Payout(RuleWorld.Instance, reward, 1, isEvent)));
        (_backgroundImage.Alpha, _jackpotMatchGlow.Alpha) = (0, 0);
        // Shuffling 1 to 99 gives the tiles distinct numbers. They are decoration and have no
        // bearing on the symbols.
        List<int> numbers = [.. Enumerable.Range(1, 99)];
        Rng.Shuffle(numbers);
        for (int i = 0; i < _allBoardTiles.Count; i++)
        {
            _allBoardTiles[i].initialize(numbers[i], _cardAnimationParent);
            _allBoardTiles[i].OnTileRevealed += handleTileTapped;
        }
        Begin();
    }

    /// <summary>
    /// The hold lasts until this method returns, so it spans both the request and the intro. A tap
    /// handled before _tileIds is filled would find no symbol to take.
    /// </summary>
    async void Begin()
    {
        using Held taps = Hold();
        // Podium and stand start 1400 to the left and right. Enter moves them back by the same
        // relative distance, so they end where the layout put them.
        _podiumTransform.Offset += new Vector2(-OffStage, 0);
        _standTransform.Offset += new Vector2(OffStage, 0);
        if (await AskAgain.For(this, static () => new Server.KrandelStart()) is not { parsed: { } reply })
            return;
        // The server fixes the outcome; the order of the symbols is shuffled here.
        _tileIds = MoneyTiles.Order(RuleWorld.Instance, TypeSelect.Select("krandel_outcomes", reply.GetValueForKey("outcome_id", 0))!, static tiles => Rng.Shuffle(tiles));
        await Enter();
        Idle();
    }

    Sequence Enter()
    {
        Sequence intro = new Sequence().Owner(this).AppendSound(_introSfx).Append(_backgroundImage.FadeTo(1, ShowTime))
            .Insert(0, _podiumTransform.OffsetTo(new(OffStage, 0), ShowTime).Relative().Ease(Ease.OutBack))
            .Insert(0, _standTransform.OffsetTo(new(-OffStage, 0), ShowTime).Relative().Ease(Ease.OutBack));
        // Numbers pop up one by one while the stage is still sliding in: tile 0 at 0.5 s, tile 4
        // at 0.7 s.
        for (int i = 0; i < _allBoardTiles.Count; i++)
            intro = intro.Insert(NumbersFrom + i * NumberDelay, _allBoardTiles[i].showNumber());
        return intro;
    }

    /// <summary>Something always asks to be tapped.</summary>
    void Idle()
    {
        if (IsClosed || _isOver)
            return;
        // A tile that still pulses is left out, so its running animation is not replaced by a
        // second one.
        List<VuzavoviKrandelTile> hidden = _allBoardTiles.FindAll(static tile => !tile.isRevealed && !tile.isPulsing);
        if (hidden.Count > 0)
            Rng.Pick(hidden).pulse();
        for (int i = 0; i < _backgroundLights.Count; i++)
            _backgroundLights[i].Alpha = i == _currentLightSet ? 1 : DimLight;
        // Wraps around: with three sets the lit one goes 0, 1, 2, 0.
        _currentLightSet = (_currentLightSet + 1) % _backgroundLights.Count;
        // The sequence ends by calling Idle again, which makes a loop of one second per turn. It
        // stops at the check above once the modal is closed or the game is won.
        _ = new Sequence().Owner(this).Append(_instructionTextTransform.ScaleTo(1.1f, IdleTime)).Append(_instructionTextTransform.ScaleTo(1, IdleTime)).Append(Idle);
    }

    async void handleTileTapped(VuzavoviKrandelTile tile)
    {
        if (_isOver)
            return;
        // The symbol is taken before the first await, so symbols and counts follow the order of
        // taps even when several reveals play at once.
        int id = Take(tile);
        List<VuzavoviKrandelTile> same = _revealedTilesMap[id];
        // Set before the reveal plays, so that further taps during the winning animation do
        // nothing and the idle loop ends.
        bool wins = _isOver = same.Count == MoneyTiles.Needed(RuleWorld.Instance, id);
        using Held? taps = wins ? Hold() : null;
        if (id == MoneyTiles.Jackpot)
        {
            // The count already includes this tile: the first jackpot goes to slot 0, the second
            // to slot 1. Finds beyond the number of slots share the last one.
            Image slot = _jackpotSlots[Math.Min(same.Count, _jackpotSlots.Count) - 1];
            await tile.revealJackpot(id, slot.Object);
            if (IsClosed)
                return;
            slot.Color = Color.White;
            _ = slot.Object.PunchScale(new(0.3f), 0.4f, 3);
        }
        else
            await tile.reveal(id, _offscreenCardAnimationTarget).Insert(0, (id == MoneyTiles.High ? _highPayoutDisplay : _lowPayoutDisplay).reveal());
        // Only the winning tap goes on to the payout; the other handlers end with their own
        // reveal.
        if (!wins || IsClosed)
            return;
        await Win(id);
    }

    /// <summary>The next symbol, whichever tile it is.</summary>
    int Take(VuzavoviKrandelTile tile)
    {
        // Symbols are dealt by turn and not by position, so the first tile tapped gets _tileIds[0]
        // wherever it lies.
        int id = _tileIds[_reveals++];
        tile.setSymbol(id);
        if (!_revealedTilesMap.TryGetValue(id, out List<VuzavoviKrandelTile>? same))
            _revealedTilesMap[id] = same = [];
        same.Add(tile);
        return id;
    }

    async Task Win(int id)
    {
        // A copy, because Take below adds the untapped tiles to the same lists. Without it, a
        // leftover tile with the winning symbol would join the feast.
        List<VuzavoviKrandelTile> winners = [.. _revealedTilesMap[id]];
        Sequence rest = new Sequence().Owner(this);
        foreach (VuzavoviKrandelTile tile in _allBoardTiles.FindAll(static tile => !tile.isRevealed))
        {
            // Leftover tiles take the remaining symbols, so the player sees what lay under them as
            // the covers fall.
            Take(tile);
            rest = rest.Insert(0, tile.outro(_offscreenCardAnimationTarget));
        }
        await rest;
        if (IsClosed)
            return;
        await Match(id, winners);
        // Taken in the callback, and only if the request succeeded, then passed on to the prize
        // modal. It stays null otherwise.
        Held? numbers = null;
        if (IsClosed || await AskAgain.For(this, () => new Server.KrandelEnd(request =>
        {
            if (request.wasSuccessful)
                numbers = Held.By(this, MonoShared.PauseUpdates(120));
        })) is not { } reply)
            return;
        string prefab = id == MoneyTiles.Jackpot ? "modal_super_items_received" : ModalItemsReceived.DefaultPrefab;
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), numbers?.HandOver(), null, prefab);
        if (!IsClosed)
            await Leave();
    }

    Sequence Match(int id, List<VuzavoviKrandelTile> winners)
    {
        // Prize display and winning tiles start together, since the tiles are inserted at 0.
        Sequence feast = new Sequence().Owner(this).AppendSound(id == MoneyTiles.Jackpot ? _jackpotMatchSfx : _matchSfx);
        feast = id == MoneyTiles.Jackpot
            ? feast.Append(_jackpotMatchRevealParticles.Restart).Append(_jackpotMatchGlow.FadeTo(1, 0.1f))
                .Join(_jackpotArea.ScaleTo(1.3f, 0.4f)).Insert(0, _jackpotArea.ShakePosition(new(30), 0.5f))
                .Append(_jackpotMatchGlow.FadeTo(0, 0.4f)).Join(_jackpotArea.ScaleTo(1, 0.4f))
            : feast.Append((id == MoneyTiles.High ? _highPayoutDisplay : _lowPayoutDisplay).match());
        foreach (VuzavoviKrandelTile tile in winners)
            feast = feast.Insert(0, tile.match());
        return feast;
    }

    async Task Leave()
    {
        await new Sequence().Owner(this).AppendSound(_outroSfx).Append(_backgroundImage.FadeTo(0, ShowTime))
            .Insert(0, _podiumTransform.OffsetTo(new(-OffStage, 0), ShowTime).Relative().Ease(Ease.InBack))
            .Insert(0, _standTransform.OffsetTo(new(OffStage, 0), ShowTime).Relative().Ease(Ease.InBack));
        close();
    }

    /// <summary>The game is the player's; the lobby has it again when they leave.</summary>
    protected override void processInput()
    {
        // Leaving early sends no KrandelEnd, which only Win does. After a win the input is
        // ignored, and Leave closes the modal once the prize has been shown.
        if (!_isOver)
            close();
    }

    protected override void OnDestroy()
    {
        // Stops sequences owned by the modal, among them the idle loop, which would otherwise call
        // back into a destroyed object.
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
