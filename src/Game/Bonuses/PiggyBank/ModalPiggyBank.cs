namespace Ridar;

/// <summary>
/// The piggy bank: what it has saved, and what it takes to break it. When it was paid for it breaks at once, also when the game had
/// been closed in between.
/// </summary>
public sealed class ModalPiggyBank : AbstractModalLTO
{
    public const string Key = "modal_piggy_bank";

    [Field] OfferPrice _price;

    /// <summary>Breaks one that is paid for, should that not have worked at once.</summary>
    [Field] SceneObject _smashAgain;
    [Field] List<Text> _progressTexts;
    [Field] List<Image> _progressBars;
    [Field] Image _savings;
    [Field] AnimationSequenceSkeleton _pigAnimation;
    [Field] Sound _emptyPiggySfx, _fullPiggySfx, _bonusPiggySfx, _breakPiggySfx;

    /// <summary>They make room for the pig, one after another.</summary>
    [Field] SceneObject _godrays, _banner, _ornaments, _curtainLeft, _curtainRight, _blurbAnchor;
    [Field] Group _bannerCanvas;
    [Field] List<Glint> _glints;
    [Field] float _bannerAnimDuration = 0.5f, _curtainAnimDuration = 0.5f, _ornamentsDuration = 0.5f, _blurbAnimDuration = 0.5f;

    VexmorRow _row = null!;
    ExchangeNode _node = null!;

    /// <summary>How often it came up by itself since the game was started, and when it last did.</summary>
    public static int NumPops { get; set; }
    public static int LastPopTime { get; set; }

    static ModalPiggyBank() => Statics.OnReset(static () => NumPops = LastPopTime = 0);

    /// <summary>The player's latest bank, whether its time is over or not; null before the first one.</summary>
    public static VexmorRow? GetLastActiveRow() => (VexmorRow?)PiggyBank.Last(RuleWorld.Instance);

    /// <summary>Whether a full bank may come up by itself once more.</summary>
    public static bool CanPopInLobbyQueue() =>
        NumPops < Helpers.settingInt("piggy_bank_main_queue_max_pops_session") && LastPopTime + Helpers.settingInt("piggy_bank_main_queue_pop_cooldown") < ServerTime.Now;

    public static Task Make(Action<ModalPiggyBank>? initialization = null, string prefabKey = Key) => Make<ModalPiggyBank>(initialization, prefabKey);

    /// <summary>Puts the skin on that such a bank has, and shows what it saves.</summary>
    public static void Dress(RigPlayer pig, Image? savings, VexmorRow bank)
    {
        if (bank.type is not { } kind || !kind.hasColumn("skin"))
            return;
        pig.Skin = kind.getString("skin");
        if (savings != null)
            Helpers.SetContent(savings, kind.getRaw("progress_sprite"));
    }

    public override void make()
    {
        base.make();
        onClose += static () => ZEMBTutorials.TutorialEnd(Constants.Tutorial.PiggyBank.Key, TutorialEnding.Known);
        if (GetLastActiveRow() is not { type: { } kind } row || PiggyBank.IsOver(row, ServerTime.Now) || PiggyBank.Phase(row) == PiggyBankPhase.Broken)
        {
            close();
            return;
        }
        (_row, _node) = (row, Exchanges.Get(PiggyBank.Banks).getNode(kind.id)!);
        if (!row.getBool("seen_start"))
            _ = new Server.PiggyBankSeenStart(kind.id);
        SetCloseButtonInactive();
        Dress(_pigAnimation.skeleton, _savings, row);
        _price.Show(_node);
        ShowPhase();
        setEndTime(PiggyBank.Phase(row) == PiggyBankPhase.Paid ? 0 : row.getInt("end_time"), close);
        ShopDelayX();
        if (PiggyBank.Phase(row) == PiggyBankPhase.Paid)
            Break(null);
    }

    void ShowPhase()
    {
        PiggyBankPhase phase = PiggyBank.Phase(_row);
        (Type state, string pose, Sound sound) = phase switch
        {
            PiggyBankPhase.Filling => (typeof(StateFilling), "idle_empty", _emptyPiggySfx),
            PiggyBankPhase.Bonus => (typeof(StateBonus), "idle_bonus", _bonusPiggySfx),
            _ => (typeof(StateFull), "idle_full", _fullPiggySfx),
        };
        toState(state);
        _pigAnimation.skeleton.Play(pose, loop: true);
        SoundPlayer.PlaySoundClip(sound);
        _godrays.Active = phase != PiggyBankPhase.Filling;
        _price.Object.Active = phase is PiggyBankPhase.Full or PiggyBankPhase.Bonus;
        _smashAgain.Active = false;
        int most = PiggyBank.Capacity(_row);
        foreach (Image bar in _progressBars)
            bar.Filled = most > 0 ? PiggyBank.Saved(_row) / (float)most : 0;
        foreach (Text text in _progressTexts)
            text.Value = $"{Helpers.Number(PiggyBank.Prize(_row))} / {Helpers.Number(most * PiggyBank.Factor(_row))}";
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_piggy_bank");

    /// <summary>Buys the bank and breaks it.</summary>
    public async void tapSmash()
    {
        if (PiggyBank.Phase(_row) == PiggyBankPhase.Paid)
        {
            Break(null);
            return;
        }
        if (!_node.getReq().canAfford())
            return;
        setEndTime(_row.getInt("end_time")); // who pays in the last second gets it all the same
        VexmorMLNode? bought;
        using (Hold())
            bought = await _node.Buy(Helpers.CreatePurchaseLogData(type!.getString("key"), _node));
        if (IsClosed)
            return;
        if (bought != null)
            Break(bought);
        else
            setEndTime(_row.getInt("end_time"), close);
    }

    /// <param name="bought">What the purchase itself has brought.</param>
    async void Break(VexmorMLNode? bought)
    {
        _price.Object.Active = _smashAgain.Active = false;
        using Held taps = Hold();
        ServerRequest reply = await new Server.PiggyBankBreak(_node.typeId);
        if (!reply.wasSuccessful)
        {
            if (!IsClosed)
                _smashAgain.Active = true;
            return;
        }
        using Held numbers = Held.By(this, MonoShared.PauseUpdates());
        VexmorMLNode paid = Helpers.ServerRequestPayout(reply);
        if (bought != null)
            paid.merge(bought);
        _breakPiggySfx.Play();
        await _pigAnimation.play("break");
        await ModalItemsReceived.Make(paid, numbers.HandOver());
        await Helpers.AfterPurchase(_node);
        close();
    }

    /// <summary>The banner comes in from the side while the curtains open, the ornaments drop, the sign pops up, and all of it shines.</summary>
    protected override Sequence intro()
    {
        (_banner.Offset, _bannerCanvas.Alpha) = (_banner.Offset with { X = -700 }, 0);
        (_curtainLeft.Scale, _curtainRight.Scale) = (new(1, 0.5f, 1), new(-1, 0.5f, 1));
        float hang = _ornaments.Offset.Y;
        _ornaments.Offset += new System.Numerics.Vector2(0, 600);
        _blurbAnchor.Scale = default;
        return base.intro()
            .Append(_banner.OffsetXTo(0, _bannerAnimDuration).Ease(Ease.OutBack)).Join(_bannerCanvas.FadeTo(1, _bannerAnimDuration).Ease(Ease.Linear))
            .Join(_curtainLeft.ScaleYTo(1, _curtainAnimDuration).Ease(Ease.OutBack)).Join(_curtainRight.ScaleYTo(1, _curtainAnimDuration).Ease(Ease.OutBack))
            .Append(_ornaments.OffsetYTo(hang, _ornamentsDuration).Ease(Ease.OutBounce))
            .Append(_blurbAnchor.ScaleTo(1, _blurbAnimDuration))
            .Append(() =>
            {
                foreach (Glint glint in _glints)
                    glint.Sweep();
            });
    }

    sealed class StateFilling : MonoState;

    /// <summary>It can be bought.</summary>
    sealed class StateFull : MonoState;

    /// <summary>It was full for so long that there is more in it.</summary>
    sealed class StateBonus : MonoState;
}
