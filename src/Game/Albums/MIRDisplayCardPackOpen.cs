/*
 * Runs the opening of card packs from the claim to the album. animateIn() starts OpenAll(), which
 * calls Open() for one pack after another until none is left, the server refuses or the object is
 * gone. Open() claims the pack while it lands, waits on _opened for the tap, deals and fans out
 * the cards, waits on _turned until they are face up, then runs Convert() and Collect(). Taps and
 * timers only complete those two sources. _turnsAll outlives a pack, so later ones open and turn
 * by themselves.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// Opens all packs of cards that the player has. Each one lands, is torn open with a tap, and deals its cards face down; the player turns
/// them, doubles become stars, and new ones fly into their sets. Whoever turns them all at once does so with all packs that still wait.
/// </summary>
public sealed class MIRDisplayCardPackOpen : Component, IMIRDisplay
{
    const float TitleTime = 0.4f, TearTime = 0.4f, FanTime = 0.35f, FanStep = 0.05f, LookTime = 0.7f, CardStep = 272, RowHeight = 350,
        LargestCard = 1.35f, Patience = 12, PromptTime = 0.25f;

    /// <summary>The name on a smaller one couldn't be read.</summary>
    const float SmallestCard = 0.74f;

    /// <summary>Of many packs those after the first ones come quicker, and all of them to who has so many cards already.</summary>
    const int Unhurried = 2, Practised = 40;
    const float Quick = 2;

    [Field] Group _rootCanvas;
    [Field] Group _screenFlash;
    [Field] AnimationSequenceSkeleton _cardPackAnimation;
    [Field] Text _title;
    [Field] SceneObject _titleParent, _tapContinueText, _tapCardTextTransform;

    /// <summary>Take taps all over the screen: to open the pack, and to hurry what follows.</summary>
    [Field] SceneObject _tapToContinueArea, _tapToContinueFastForward;

    /// <summary>Turn all cards, one after the other or at once.</summary>
    [Field] SceneObject _tapAllButton, _tapQuickFlip;
    [Field] MonoTray2 _tray, _collectionsTray;
    [Field] VuzavoviHyperMetaDuplicatesToast _inventoryToast;
    [Field] Particles _openEffect;
    [Field] Sound? _packLandSfx, _packOpenSfx, _prizeRevealSfx;
    [Field] float _collectionToastOffScreenOffset = -320;

    /// <summary>
    /// In the order dealt, by rising rarity; tapAll() relies on that when it walks the list
    /// backwards.
    /// </summary>
    readonly List<VuzavoviCardPackOpen> _cardVuzavovis = [];
    Sequence _comesIn;
    Action _onComplete = static () => { };
    /// <summary>
    /// The speed-up from a tap during the fan-out, released when the cards lie in place.
    /// </summary>
    Held? _haste;
    /// <summary>
    /// Set by tapAll() and kept for the packs that follow; it also lets Claim() take several packs
    /// in one go. The patience timer clears it again.
    /// </summary>
    bool _turnsAll;
    /// <summary>
    /// A source can be completed only once, so Prepare() makes new ones for the next pack.
    /// </summary>
    TaskCompletionSource _opened = new(), _turned = new();

    /// <summary>The next pack that the player can open.</summary>
    public static ExchangeNode? Next => Exchanges.Get(AlbumHelpers.Running.Packs)!.rootNodes.FirstOrDefault(static pack => pack.isClaimable());

    /// <summary>Lets the player open packs that they got some time before.</summary>
    public static Task OpenWaiting() => Next is { } pack ? ModalItemsReceived.Make(pack.getCost()) : Task.CompletedTask;

    public void initialize(VexmorML? payout, int dataId, Action onComplete) => (_onComplete, Object.Active) = (onComplete, false);

    public Sequence animateIn()
    {
        // Not awaited: the sequence returned below is empty, and the real end is reported through
        // _onComplete.
        OpenAll();
        return new Sequence().Owner(this);
    }

    async void OpenAll()
    {
        await Await.Callback(Game.WaitOneFrame); // what was bought is shown before the player has it
        if (!Exists(this))
            return;
        Object.Active = true;
        // Counts different cards, not copies: with 39 the first packs run at normal speed, with 40
        // everything is quick from the start.
        Held? rest = Game.Me!.getRowSet(AlbumHelpers.Running.Cards).Count(static card => card.getInt("amount") > 0) < Practised ? null : Held.By(this, TweenSpeed.Set(Quick));
        // Nobody can await an async void method, so an error is logged here, and _onComplete still
        // runs and lets the reward window go on.
        try
        {
            // The count is checked after a pack is done, so the speed-up begins with the third
            // one.
            for (int opened = 1; Exists(this) && Next is { } pack && await Open(pack); opened++)
                if (opened == Unhurried && rest == null)
                    rest = Held.By(this, TweenSpeed.Set(Quick));
        }
        catch (Exception error)
        {
            Log.Error(error, "A pack of cards");
        }
        rest?.Dispose();
        if (Exists(this))
            _onComplete();
    }

    /// <summary>False when the server refuses. The pack is still there then, for another time.</summary>
    async Task<bool> Open(ExchangeNode pack)
    {
        // Taken before the claim is sent; afterwards the new cards could count as owned and pass
        // for doubles.
        HashSet<string> owned = [.. Game.Me!.getRowSet(AlbumHelpers.Running.Cards).Where(static card => card.getInt("amount") > 0).Select(static card => card.storedKey!)];
        Prepare(pack);
        Task<List<VexmorMLLeafCell>?> claim = Claim(pack); // the answer is there before the player has tapped
        ComeIn();
        if (_turnsAll)
            tapToOpenCardPack();
        await _opened.Task;
        if (await claim is not { } paid || !Exists(this))
            return false;
        Deal(paid, owned);
        // Asked for before the pack tears and awaited only after the cards are turned, so the
        // server works during the animation.
        Task<ServerRequest>? converted = _cardVuzavovis.Exists(static card => card.isDuplicateCard)
            ? Ask(Seasons.IsNewStyleSeason ? new Server.SeasonsConvertDupes() : new Server.EventRoomsHyperBurn()) : null;
        await TearOpen();
        // Deal() has already completed _turned when the pack held no cards of the album.
        if (_turnsAll && !_turned.Task.IsCompleted)
            tapAll();
        await _turned.Task;
        using (Hurry.Through(this))
        {
            await Seen(new Sequence().Owner(this).AppendInterval(LookTime));
            if (converted != null)
                await Convert(await converted);
            await Collect();
        }
        return Exists(this);
    }

    /// <summary>The cards of a pack, or of all that still wait; null when the server refuses.</summary>
    async Task<List<VexmorMLLeafCell>?> Claim(ExchangeNode pack)
    {
        ServerRequest reply = await Ask(pack.claim());
        if (ModalMessage.TellsRefusal(reply))
            return null;
        List<VexmorMLLeafCell> cards = [.. Cards(reply)];
        // Takes further packs only while the cards stay readable. The size of the next pack isn't
        // known yet, so it is assumed to equal the last one: 12 cards so far and 6 in the last
        // reply are tested as 18. A refusal here just ends the loop, and the cards already claimed
        // are still dealt.
        while (_turnsAll && Next is { } next && Arrange(cards.Count + Cards(reply).Count()).Size >= SmallestCard && (reply = await Ask(next.claim())).wasSuccessful)
            cards.AddRange(Cards(reply));
        return cards;
    }

    /// <summary>
    /// Other things in the payout are left out, as only cards of the running album can be dealt.
    /// </summary>
    static IEnumerable<VexmorMLLeafCell> Cards(ServerRequest reply) =>
        Helpers.ServerRequestPayout(reply).tokens.OfType<VexmorMLLeafCell>().Where(static token => token.rowSet == AlbumHelpers.Running.Cards);

    /// <summary>
    /// Makes a Task of the command, which can be started now and awaited later.
    /// </summary>
    static async Task<ServerRequest> Ask(ServerBase.ServerCommand command) => await command;

    static Task Seen(Sequence sequence) => Await.Callback(done => sequence.Append(done));

    /// <summary>
    /// Has to run before ComeIn() and Deal(), which use the new sources and the emptied trays.
    /// </summary>
    void Prepare(ExchangeNode pack)
    {
        (_opened, _turned) = (new(), new());
        _cardVuzavovis.Clear();
        _tray.clear();
        _collectionsTray.clear();
        foreach (SceneObject hidden in (ReadOnlySpan<SceneObject>)[_tapToContinueArea, _tapToContinueFastForward, _tapAllButton, _tapQuickFlip])
            hidden.Active = false;
        _tapContinueText.Scale = _tapCardTextTransform.Scale = default;
        _screenFlash.Alpha = 0;
        _collectionsTray.Object.Offset = new(0, _collectionToastOffScreenOffset);
        _inventoryToast.initialize();
        _title.Value = new StringLocalized(pack.name).value;
        _cardPackAnimation.skeleton.Skin = Values.Text(pack.typeRow.getJsonDictionary("data")?.GetValueOrDefault("skin"));
    }

    void ComeIn()
    {
        const float HighUp = 400;
        _titleParent.Offset = new(0, HighUp);
        _tapToContinueArea.Active = true;
        _comesIn = new Sequence().Owner(this).AppendSound(_packLandSfx)
            .Append(_cardPackAnimation.play("intro1")).Append(() => _cardPackAnimation.skeleton.Play("idle1", loop: true))
            .Insert(0, _titleParent.OffsetYTo(0, TitleTime).Ease(Ease.OutBack)).Append(_tapContinueText.ScaleTo(1, PromptTime).Ease(Ease.OutBack));
        // The timer keeps the source of its own pack, so when it fires late it can't open the next
        // one.
        TaskCompletionSource opened = _opened;
        Helpers.DelayedCallback(this, () => opened.TrySetResult(), Helpers.settingFloat(Constants.SettingsTypeRowIds.PackAutoOpenTime));
    }

    /// <summary>
    /// The tap and the timer may both arrive; the second one has no effect.
    /// </summary>
    public void tapToOpenCardPack() => _opened.TrySetResult();

    void Deal(List<VexmorMLLeafCell> paid, HashSet<string> owned)
    {
        foreach (VexmorMLLeafCell token in paid.OrderBy(static token => Values.IntOrZero(token.typeValue("rarity"))))
            _cardVuzavovis.Add(_tray.addDefaultVuzavovi<VuzavoviCardPackOpen>(card =>
            {
                // Add returns false for a key that is already there, so a second copy within the
                // same deal is a double too: of two copies of a new card, the first is new and the
                // second is not.
                card.setToken(token, !owned.Add(token.rowKey));
                card.onTap += cardTapped;
                card.onFlipComplete += handleCardFlipComplete;
                card.Object.Scale = default;
            }));
        // Without cards no flip would ever complete, and Open() would wait forever.
        if (_cardVuzavovis.Count == 0)
            _turned.SetResult();
    }

    /// <summary>In as many rows as let them be largest.</summary>
    static (int Rows, int Columns, float Size) Arrange(int cards)
    {
        (int Rows, int Columns, float Size) best = default;
        // Tries the possible row counts. Six cards on a canvas of 1080 by 1920 get 0.61 in one
        // row, 1.22 in two, 1.32 in three and 0.99 in four, so three rows of two win.
        for (int rows = 1; rows <= Math.Max(1, cards); rows++)
        {
            // Division rounded up: five cards in two rows need three columns.
            int columns = Math.Max(1, (cards + rows - 1) / rows);
            float size = MathF.Min(LargestCard, MathF.Min(CanvasManager.SizeDelta.X * 0.92f / (CardStep * columns), CanvasManager.SizeDelta.Y * 0.72f / (RowHeight * rows)));
            // Strictly larger, so the fewer rows win a tie, as when two cards reach LargestCard in
            // one row as well as in two.
            if (size > best.Size)
                best = (rows, columns, size);
        }
        return best;
    }

    /// <summary>The pack tears, and its cards fan out.</summary>
    async Task TearOpen()
    {
        _comesIn.Complete(); // whoever knows packs taps before that
        _tapToContinueArea.Active = false;
        _tapToContinueFastForward.Active = true;
        Sequence sequence = new Sequence().Owner(this).AppendSound(_packOpenSfx).Append(() => _cardPackAnimation.skeleton.Play("outro1"))
            .Insert(0, _tapContinueText.ScaleTo(0, PromptTime)).Insert(0, _titleParent.OffsetYTo(400, TitleTime).Ease(Ease.InCubic))
            .Insert(TearTime, () =>
            {
                _screenFlash.Alpha = 0.5f;
                _ = _screenFlash.FadeTo(0, 0.25f).Owner(this);
                _openEffect.Restart();
                SoundPlayer.PlaySoundClip(_prizeRevealSfx);
            });
        (int rows, int columns, float size) = Arrange(_cardVuzavovis.Count);
        for (int i = 0; i < _cardVuzavovis.Count; i++)
        {
            SceneObject card = _cardVuzavovis[i].Object;
            // The last row is centred by its own number of cards. Of five cards in three columns,
            // the lower two stand half a step left and right of the middle.
            int row = i / columns, inRow = Math.Min(columns, _cardVuzavovis.Count - row * columns);
            float x = (i % columns - (inRow - 1) / 2f) * CardStep * size, y = ((rows - 1) / 2f - row) * RowHeight * size + (rows > 1 ? 60 : 20), start = TearTime + i * FanStep;
            card.Offset = new(0, -40);
            card.Angle = -x / 40;
            _ = sequence.Insert(start, card.ScaleTo(size, FanTime).Ease(Ease.OutBack)).Insert(start, card.OffsetTo(new(x, y), FanTime).Ease(Ease.OutCubic))
                .Insert(start, card.TurnTo(0, FanTime))
                .InsertSound(start, "kit/flip", 0.6f, 1 + i * 0.06f);
        }
        await Seen(sequence);
        _haste?.Dispose();
        _tapToContinueFastForward.Active = false;
        for (int i = 0; i < _cardVuzavovis.Count; i++)
            _cardVuzavovis[i].startFloatAnimation(i * 0.1f);
        // Either nothing is left to turn, or Open() calls tapAll() itself, so no button or timer
        // is needed.
        if (_turned.Task.IsCompleted || _turnsAll)
            return;
        _tapAllButton.Active = true;
        TaskCompletionSource turned = _turned;
        Helpers.DelayedCallback(this, () =>
        {
            // Comparing the sources tells whether the same pack is still open when the timer
            // fires.
            if (turned == _turned && _tapAllButton.Active) // or it is the next pack's
            {
                tapAll(); // nobody has to
                _turnsAll = false;
            }
        }, Patience);
        _ = _tapCardTextTransform.ScaleTo(1, PromptTime).Ease(Ease.OutBack).Owner(this);
    }

    public void tapAnywhereFastForward()
    {
        _tapToContinueFastForward.Active = false;
        _haste?.Dispose();
        // The setting can't slow things down, as anything below 1 counts as 1. An earlier hold is
        // released first, so that speeds don't pile up.
        _haste = Held.By(this, TweenSpeed.Set(MathF.Max(1, Helpers.settingFloat("card_pack_fast_forward_multiplier"))));
    }

    void cardTapped(VuzavoviCardPackOpen card) => card.flip(_rootCanvas.Object);

    /// <summary>The rarest first.</summary>
    public void tapAll()
    {
        const float All = 1.6f, MostBetween = 0.22f;
        // Ten cards follow each other by 0.16 seconds, so the whole takes about 1.6; with four the
        // cap of 0.22 applies. Cards that are already turned count in the division too.
        float beat = MathF.Min(MostBetween, All / _cardVuzavovis.Count);
        _turnsAll = true;
        _tapAllButton.Active = false;
        _tapQuickFlip.Active = true;
        float delay = 0;
        foreach (VuzavoviCardPackOpen card in _cardVuzavovis.Where(static card => card.flipState == VuzavoviCardPackOpen.FlipStates.Facedown).Reverse())
        {
            card.flip(_rootCanvas.Object, delay);
            delay += beat;
        }
    }

    public void tapQuickFlip()
    {
        _tapQuickFlip.Active = false;
        foreach (VuzavoviCardPackOpen card in _cardVuzavovis)
        {
            // Ends a flip that is running or still delayed by tapAll(), before the card is told to
            // flip anew.
            card.killFlipSequence();
            card.flip(null);
        }
    }

    void handleCardFlipComplete(VuzavoviCardPackOpen card)
    {
        // Runs for each card that finishes, and only the last one gets past this line.
        if (_cardVuzavovis.Exists(static one => one.flipState != VuzavoviCardPackOpen.FlipStates.FlipAnimationComplete))
            return;
        _tapAllButton.Active = _tapQuickFlip.Active = false;
        _ = _tapCardTextTransform.ScaleTo(0, PromptTime).Owner(this);
        _turned.TrySetResult();
    }

    /// <summary>Doubles burst into stars.</summary>
    async Task Convert(ServerRequest reply)
    {
        // After a failed conversion the doubles simply stay cards, and Open() goes on to
        // Collect().
        if (!Exists(this) || !reply.wasSuccessful)
            return;
        Map? totals = reply.parsed?.GetValueOrDefault("duplicateTotals") as Map;
        await Seen(new Sequence().Owner(this).Append(_inventoryToast.animateOnScreen()));
        await Await.Callback(done =>
        {
            // Shared by all doubles: the first call starts the toast's count and then ends the
            // wait, later ones do nothing. Open() asks for a conversion only when there is a
            // double, so there is a card to make that call.
            Action counted = Release.Once(() => _ = _inventoryToast.animateProgressUpdate().Append(done));
            foreach (VuzavoviCardPackOpen card in _cardVuzavovis.Where(static card => card.isDuplicateCard))
                card.convert(Values.IntOrZero(totals?.GetValueOrDefault(Values.Text(card.collectable.id))), _inventoryToast.tweenTarget, counted);
        });
    }

    /// <summary>New cards fly into their sets, and what is complete pays.</summary>
    async Task Collect()
    {
        const float SlideTime = 0.4f, SetStep = 360;
        List<VuzavoviCardPackOpen> news = _cardVuzavovis.FindAll(static card => !card.isDuplicateCard);
        CardAlbum album = AlbumHelpers.Running;
        if (news.Count == 0 || !Exists(this) || news[0].collectable.table.name != album.Cards)
            return; // or the season has ended meanwhile, with all its sets
        // One toast for each set, with the number of new cards that go into it.
        var sets = news.GroupBy(card => album.SetOf(card.collectable))
            .ToDictionary(static group => group.Key, group => _collectionsTray.addDefaultVuzavovi<VuzavoviSeasonsCollectionToast>(
            toast => toast.setNode(AlbumHelpers.Sets.getNode(group.Key)!, group.Count())));
        // Shrinks the row of toasts to the canvas: four sets need 1440, so a width of 1080 gives
        // 0.75.
        _collectionsTray.Object.Scale = new(MathF.Min(1, CanvasManager.SizeDelta.X / (SetStep * sets.Count)));
        await Seen(new Sequence().Owner(this).Append(_collectionsTray.Object.OffsetYTo(0, SlideTime).Ease(Ease.OutCubic)));
        List<Task> flights = [];
        foreach (VuzavoviCardPackOpen card in news)
        {
            // Flights start 0.12 seconds apart and overlap; they are awaited together below, so
            // that no reward shows before the last card has landed.
            flights.Add(card.doNewCardAnimation(sets[album.SetOf(card.collectable)]));
            await Seen(new Sequence().Owner(this).AppendSound("kit/whoosh").AppendInterval(0.12f));
        }
        await Task.WhenAll(flights);
        foreach (VuzavoviSeasonsCollectionToast toast in sets.Values)
            if (AlbumHelpers.Due(toast.set).Any())
                await AlbumHelpers.Claim(toast.set);
        // Comes after the claims of the sets, and does nothing unless the whole album is due.
        await AlbumHelpers.CompleteSeason();
        if (Exists(this))
            await Seen(new Sequence().Owner(this).Append(_collectionsTray.Object.OffsetYTo(_collectionToastOffScreenOffset, SlideTime).Ease(Ease.InCubic)));
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
