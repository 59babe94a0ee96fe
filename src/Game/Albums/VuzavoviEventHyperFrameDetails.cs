namespace Ridar;

/// <summary>The face of a card, wherever one is seen. In the album, a tap on one that is missing puts a wild card in its place.</summary>
public sealed class VuzavoviEventHyperFrameDetails : MonoVuzavovi
{
    const float MissingAlpha = 0.4f;

    [Field] Image _image;
    [Field] Text _collectibleName;

    /// <summary>The look of each rarity: its frame, and its stars.</summary>
    [Field] List<SceneObject> _frames, _starHolders;
    [Field] SceneObject _wildCardConvertAlert;
    [Field] Sound? _wildCardConvertAudioEffect;

    bool _allowUnlock;

    /// <summary>A wild card has become this one.</summary>
    public event Action? OnCardConverted;

    public TypeRow? collectable { get; private set; }

    VexmorRow Mine => Game.Me!.getRowSet(collectable!.table.name).getOrCreate(collectable.id);

    /// <param name="allowUnlock">Whether a wild card can take its place here.</param>
    public void setCollectable(TypeRow card, bool allowUnlock)
    {
        (collectable, _allowUnlock) = (card, allowUnlock);
        _collectibleName.Value = new StringLocalized(Seasons.NameOf(card)).value;
        Helpers.SetContent(_image, Seasons.PictureOf(card));
        int rarity = card.getInt("rarity");
        for (int i = 0; i < _frames.Count; i++)
            _frames[i].Active = _starHolders[i].Active = i + 1 == rarity;
        if (allowUnlock)
            Game.Me!.getRowSet("expirables").OnFrameAfterChange += detectState;
        detectState();
    }

    /// <summary>Shows it as the player has it now.</summary>
    public void detectState() => show(Mine.getInt("amount") > 0);

    public void show(bool owned)
    {
        if (owned)
            toState<StateObtained>();
        else
            toState<StateMissing>();
        (_image.Grey, _image.Color) = owned ? (0, Color.White) : (1, Color.White.WithAlpha(MissingAlpha));
        _wildCardConvertAlert.Active = _allowUnlock && !owned && WildCards > 0;
    }

    static int WildCards => SharedExpirableDisplay.Balance(Constants.Expirables.WildCardExpiryId);

    public void tapCard()
    {
        if (!_allowUnlock || Mine.getInt("amount") > 0)
            return;
        if (WildCards > 0)
            ModalConvertWildCard.Make(collectable!, Object, modal => modal.OnCardConverted += handleWildCardConverted);
        else
            TooltipFactory.CreateTooltipText(new StringLocalized("You don't have this card yet. Look for it in packs!").value, Object);
    }

    void handleWildCardConverted()
    {
        if (!Exists(this))
            return;
        SoundPlayer.PlaySoundClip(_wildCardConvertAudioEffect);
        detectState();
        Object.PunchScale(new(0.15f), 0.4f);
        OnCardConverted?.Invoke();
    }

    protected override void OnDestroy()
    {
        if (_allowUnlock && Game.Me is { } me)
            me.getRowSet("expirables").OnFrameAfterChange -= detectState;
        base.OnDestroy();
    }

    public sealed class StateMissing : MonoState;
    public sealed class StateObtained : MonoState;
}
