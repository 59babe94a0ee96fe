namespace Ridar;

/// <summary>One choice of how many cards to play: what it looks like, what it brings, and whether the player may have so many yet.</summary>
public sealed class VuzavoviPregameCardCount1 : MonoVuzavovi
{
    public delegate void VuzavoviSelected(VuzavoviPregameCardCount1 selected);

    [Field] Text _name;

    /// <summary>Points for the season that a bingo is worth, and what shows only where there are any.</summary>
    [Field] Text _seasonPayoutText;
    [Field] Image _seasonLogo;
    [Field] List<SceneObject> _eventDisplayObjects;
    [Field] SceneObject _tutorialTransform;

    /// <summary>For one card, two, and so on.</summary>
    [Field] List<SceneObject> _cardCountSprites;

    /// <summary>One for each piece of the puzzle that can be found; how many more there are is said beside.</summary>
    [Field] List<SceneObject> _puzzleImages;
    [Field] SceneObject _extraPuzzlePieceArea;
    [Field] Text _extraPuzzlePieceText;
    [Field] Color _lockedColor;

    /// <summary>Frames the chosen one.</summary>
    [Field] SceneObject _selected;
    [Field] AnimationSequenceSkeleton _lockedAnimation;
    [Field] Sound _unlockSfx;

    TypeRow _typeRow = null!;

    public event VuzavoviSelected? onVuzavoviSelected;

    public int CardNum { get; private set; }
    public SceneObject tutorialTransform => _tutorialTransform;
    public bool IsOpen => _typeRow.Rule("req_ml", RuleWorld.Instance).canAfford();

    public void initialize(int cardCount, int cardCountSelected)
    {
        CardNum = cardCount;
        _typeRow = TypeSelect.Select("bingo_card_counts", cardCount)!;
        _name.Value = new StringLocalized("{0} cards", cardCount).value;
        for (int i = 0; i < _cardCountSprites.Count; i++)
            _cardCountSprites[i].Active = i == cardCount - 1;
        _selected.Active = cardCount == cardCountSelected;
        if (IsOpen)
            toState<StateIdle>();
        else
            toState<StateLocked>();
    }

    /// <summary>Another boost level changes what a bingo brings, and may be locked itself.</summary>
    public void bingoRoomUpdated(ExchangeNode bingoRoomNode)
    {
        TypeRow boost = TypeSelect.Select("bingo_room_boosts", RoundBoost.Of(bingoRoomNode.typeRow))!;
        int? points = Seasons.PointsOfBingo(RuleWorld.Instance, bingoRoomNode, CardNum, RoundBoost.ForItems(RuleWorld.Instance, bingoRoomNode.typeRow, CardNum));
        foreach (SceneObject shown in _eventDisplayObjects)
            shown.Active = points != null;
        _seasonPayoutText.Value = Helpers.Number(points ?? 0);
        if (points != null)
            Helpers.SetContent(_seasonLogo, Seasons.SeasonsTheme?.getString("logo"));
        ShowPuzzlePieces(bingoRoomNode);
        Tint(!IsOpen || !boost.Rule("req_ml", RuleWorld.Instance).canAfford());
    }

    public void tapSelect()
    {
        if (!IsOpen)
        {
            SoundPlayer.PlaySound("kit/locked");
            TooltipFactory.CreateTooltipText(PregameLock.Reason(_typeRow.getVXM("req_ml")).value, _tutorialTransform, TooltipBase.Orientation.North);
            return;
        }
        onVuzavoviSelected?.Invoke(this);
        _selected.Active = true;
    }

    public void resetSelection() => _selected.Active = false;

    void ShowPuzzlePieces(ExchangeNode room)
    {
        int pieces = PuzzleData.PiecesIn(room, CardNum);
        for (int i = 0; i < _puzzleImages.Count; i++)
            _puzzleImages[i].Active = i < pieces;
        int extra = pieces - _puzzleImages.Count;
        _extraPuzzlePieceArea.Active = extra > 0 && state is not StateLocked && Helpers.settingVXM("legendary_four_card_extra_puzzle_piece_req_ml")?.canAfford() == true;
        _extraPuzzlePieceText.Value = $"+{extra}";
    }

    void Tint(bool locked)
    {
        foreach (SceneObject cards in _cardCountSprites)
            cards.Get<Image>()!.Color = locked ? _lockedColor : Color.White;
    }

    sealed class StateIdle : MonoState<VuzavoviPregameCardCount1>;

    /// <summary>Opens before the player's eyes when the level is reached.</summary>
    sealed class StateLocked : MonoState<VuzavoviPregameCardCount1>
    {
        VexmorMLNode _lockedML = null!;

        public override void enter(Map? parameters = null)
        {
            _m.Tint(locked: true);
            _lockedML = _m._typeRow.getVXM("req_ml");
            _lockedML.activateEvents(0);
            _lockedML.onProgress += Unlock;
        }

        void Unlock(VexmorML rule)
        {
            if (exited || !rule.canAfford())
                return;
            rule.onProgress -= Unlock;
            if (MonoModal.OpenModals.LastOrDefault() is ModalPregame1) // else the celebration of the level is heard
                SoundPlayer.PlaySoundClip(_m._unlockSfx);
            _m.Tint(locked: false);
            _m._lockedAnimation.play("open").Append(() =>
            {
                if (!exited)
                    toState<StateIdle>();
            });
        }

        public override void exit()
        {
            base.exit();
            _lockedML.onProgress -= Unlock;
            _lockedML.dispose();
        }
    }
}
