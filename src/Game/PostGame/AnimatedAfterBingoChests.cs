using System.Numerics;

namespace Ridar;

/// <summary>
/// Opens the chests of the round one after the other. What comes out lines up, equal things on each other, and flies to its counters in
/// the end; puzzle pieces go to the puzzle. Coins that lay on the cards without a chest come first.
/// </summary>
public sealed partial class AnimatedAfterBingoChests : AnimatedAfterBingo
{
    const string Intro = "intro";
    const float FadeTime = 0.25f, AfterPop = 0.1f, MoveTime = 0.25f, AfterLanding = 0.1f, LandedScale = 1, MergedScale = 0.15f;

    /// <summary>How much faster than life chests open, and how many things may come at that pace; the more there are, the faster they come.</summary>
    const float Pace = 1.4f, Calm = 2;

    [Field] SceneObject _chestParent;
    [Field] Text _chestsRemainingText;

    /// <summary>Makes what comes out, which then hangs on the parent.</summary>
    [Field] MLDisplay _chestItemPayout;
    [Field] SceneObject _chestItemParent;

    /// <summary>A place for each kind of thing.</summary>
    [Field] MonoTray2 _chestItemAnchors;
    [Field] Particles _specialRewardConfettiEffect;
    [Field] Sound? _chestIntroSfx, _chestItemPop, _chestItemPlaced, _openSuperJackpotSfx;
    [Field] AnimationEase _scaleEase = AnimationEase.EaseOutElasticSoft;

    /// <summary>When a thing pops out of the first chest, out of later ones, and out of the one with the great prize.</summary>
    [Field] float _newPopInsertPoint = 0.45f, _followUpPopInsertPoint = 0.15f, _superJackpotChestPopInsertPoint = 0.6f;

    readonly Queue<ChestAnimation> _queue = [];
    List<VexmorMLLeaf> _loose = [];

    /// <summary>What stands in its place, one for each kind.</summary>
    readonly List<VuzavoviMLToken> _mlTokensPopped = [];
    readonly HashSet<object> _kinds = [];
    ChestAnimation? _activeChest;
    AnimationSequenceSkeleton? _chest;
    int _chestPopped;
    bool _firstBurst;

    public override bool IsDue(BingoGameInfo round) => round.cardItemPayoutUnmerged.Count > 0;

    protected override void OnCreate()
    {
        _puzzlesCanvas.Alpha = 0;
        _puzzlesCanvas.Object.Active = false;
        _chestsRemainingText.Color = _chestsRemainingText.Color.WithAlpha(0);
    }

    protected override async Task Show()
    {
        FillQueue();
        if (_queue.Count + _loose.Count == 0)
            return;
        float haste = MathF.Max(1, _queue.Sum(static chest => chest.itemPayouts.Count) / Calm);
        using (Held.By(this, TweenSpeed.Set(Tweens.Speed * Pace * haste)))
        {
            foreach (VexmorMLLeaf item in _loose)
                await Pop(item);
            while (_queue.TryDequeue(out ChestAnimation? chest))
                await Open(chest);
        }
        await FlyOut();
    }

    void FillQueue()
    {
        const int superJackpotChest = Constants.CardItems.SuperJackpotChest;
        _elsewhere = VexmorML.Make("[]");
        VexmorMLNode loose = VexmorML.Make("[]");
        Dictionary<int, string> templates = [];
        foreach ((string key, object? items) in _modalPostGame.ChestData)
            foreach (object? item in items as List<object?> ?? [])
                templates.TryAdd(Values.Int(item), key);
        foreach ((int item, List<VexmorMLNode> payouts) in _bingoGameInfo.cardItemPayoutUnmerged.OrderBy(static one => one.Key == superJackpotChest))
            if (templates.TryGetValue(item, out string? template))
                foreach (VexmorMLNode payout in payouts)
                    _queue.Enqueue(new(template, payout) { IsSuperJackpot = item == superJackpotChest });
            else
                foreach (VexmorML token in payouts.SelectMany(static payout => payout.tokens))
                    if (token is VexmorMLLeaf leaf && Helpers.GetReceiver(leaf) is Coins or PowerUps)
                        loose.merge(token);
        _loose = [.. loose.tokens.Cast<VexmorMLLeaf>()];
        _chestPopped = _queue.Count(static chest => !chest.IsSuperJackpot);
        foreach (VexmorMLLeaf item in _loose.Concat(_queue.SelectMany(static chest => chest.itemPayouts)))
        {
            Count(item);
            if (_kinds.Add(Kind(item)))
                _chestItemAnchors.addDefaultVuzavovi();
        }
    }

    /// <summary>Equal things have the same.</summary>
    static object Kind(VexmorMLLeaf item) => (object?)Helpers.TypeRowOf(item) ?? Helpers.GetReceiver(item);

    async Task Open(ChestAnimation chest)
    {
        bool isAnother = _activeChest?.prefabKey != chest.prefabKey;
        _activeChest = chest;
        if (isAnother)
            await BringIn(chest);
        CountDown();
        foreach (VexmorMLLeaf item in chest.itemPayouts)
            await Pop(item);
        if (chest.puzzlePiecesEarned.Count > 0)
            await AddPieces(chest.puzzlePiecesEarned);
    }

    /// <summary>The chest lands on the stage, in place of another one.</summary>
    async Task BringIn(ChestAnimation chest)
    {
        if (_chest != null)
        {
            await Seen(new Sequence().Owner(this).Append(_chest.Object.ScaleTo(0, FadeTime)).Join(_chestsRemainingText.FadeTo(0, FadeTime)));
            _chest.Object.Destroy();
        }
        _chest = Helpers.CreatePrefab(chest.prefabKey, _chestParent)?.GetBelow<AnimationSequenceSkeleton>() ??
            throw new InvalidOperationException($"'{chest.prefabKey}' is no chest: its template has no AnimationSequenceSkeleton.");
        _chest.skeleton.Skin = Values.Text(Helpers.GetPrefabData(chest.prefabKey)?.GetValueOrDefault("skin"));
        _chestsRemainingText.Value = Values.Text(_chestPopped);
        Sequence sequence = new Sequence().Owner(this).AppendSound(_chestIntroSfx).Append(_chest.play(Intro));
        if (_chestPopped > 0)
            _ = sequence.Join(_chestsRemainingText.FadeTo(1, FadeTime));
        await Seen(sequence);
    }

    void CountDown()
    {
        if (--_chestPopped < 0)
            return; // the great prize isn't counted
        SceneObject o = _chestsRemainingText.Object;
        Sequence sequence = new Sequence().Owner(this).Append(o.ScaleTo(1.25f, 0.15f));
        if (_chestPopped < 1)
            sequence.Append(_chestsRemainingText.FadeTo(0, 0.15f));
        else
            sequence.Append(() => _chestsRemainingText.Value = Values.Text(_chestPopped)).Append(o.ScaleTo(1, 0.15f));
    }

    async Task Pop(VexmorMLLeaf token)
    {
        _chestItemPayout.show(token, clearChildren: false);
        if (_chestItemPayout.chicklets is not [.., var made])
            return;
        _chestItemPayout.removeVuzavovi(made);
        VuzavoviMLToken item = made.Get<VuzavoviMLToken>()!;
        made.Scale = default;
        Sequence pop = new Sequence().AppendSound(_chestItemPop).Append(made.ScaleTo(1, 0.5f).Ease(_scaleEase)).Insert(0, () => Celebrate(token));
        await Seen(_activeChest == null ? pop.Owner(this) : Opening(token, isForced: false, pop));
        made.SetParent(_chestItemParent, keepPlace: true);
        await Seen(new Sequence().Owner(this).AppendInterval(AfterPop).AppendSound(_chestItemPlaced).Append(() => Land(item)).AppendInterval(AfterLanding));
    }

    /// <summary>To its place, or onto what it has in common with.</summary>
    void Land(VuzavoviMLToken item)
    {
        SceneObject o = item.Object;
        if (_mlTokensPopped.Find(other => Kind(other.token).Equals(Kind(item.token))) is { } first)
        {
            _ = new Sequence().Owner(this).Append(MoveOnto(o, first.Object)).Join(o.ScaleTo(MergedScale, MoveTime)).Append(() =>
            {
                o.Active = false;
                first.addToAmount(item.amount);
                first.Object.PunchScale(new(0.15f), 0.25f);
            });
            return;
        }
        if (_mlTokensPopped.Count < _chestItemAnchors.Object.Children.Count)
            _ = new Sequence().Owner(this).Append(MoveOnto(o, _chestItemAnchors.Object.Children[_mlTokensPopped.Count])).Join(o.ScaleTo(LandedScale, MoveTime));
        _mlTokensPopped.Add(item);
    }

    /// <summary>Within the line, which may move itself meanwhile.</summary>
    static Tween MoveOnto(SceneObject item, SceneObject place)
    {
        Vector3 there = place.WorldPosition;
        return item.MoveTo(new(item.Parent!.ToLocal(new(there.X, there.Y)), item.Position.Z), MoveTime);
    }
}
