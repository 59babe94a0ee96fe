/*
 * Shows one kind of item with the amount from the player's row and, where a cost is given, the
 * target from that cost. initialize binds it to the row; after that each update of the row redraws
 * the texts with animation, until OnDestroy lets go. Icon, texts, flag and stars may be missing,
 * and what is missing is skipped.
 */
namespace Ridar;

/// <summary>One kind of what pays for the prizes: how rare it is, how much of it the player has, and how much it takes.</summary>
public sealed class VuzavoviConsumerItem : MonoVuzavovi
{
    const float CountTime = 0.25f;

    [Field] Image? _icon;
    [Field] PolishingTextTween? _progressText, _targetText;
    [Field] Text? _slashText;
    [Field] List<SceneObject> _rarityStars = [];
    [Field] Color _canAffordColor = Color.White, _cannotAffordColor = Color.White;
    [Field] SceneObject? _newFlag, _inventoryArea;

    VexmorRow? _consumerItemRow;
    VexmorML? _costML;
    bool _disableNewFlag;

    public int amount => _consumerItemRow?.getInt("amount") ?? 0;
    /// <summary>
    /// Without a cost this is 0, so an amount of 0 counts as enough.
    /// </summary>
    public int target => (int)(_costML?.target() ?? 0);

    /// <param name="cost">What it takes of it.</param>
    public void initialize(int id, VexmorML? cost = null, bool disableNewFlag = false)
    {
        (_costML, _disableNewFlag) = (cost, disableNewFlag);
        TypeRow kind = TypeSelect.Select(Constants.TypeTables.PaviloQuorventConsumerItems, id)!;
        // The row is created if the player has none, so there is one to listen to.
        _consumerItemRow = Game.Me!.getRowSet(Constants.TypeTables.PaviloQuorventConsumerItems).getOrCreate(id);
        _consumerItemRow.onUpdate += Changed;
        if (_icon != null)
            Helpers.SetContent(_icon, kind.getRaw("sprite"));
        updateText(animate: false);
        updateNewFlag();
        // A rarity of 2 lights the stars at 0 and 1 and puts out the rest.
        for (int i = 0; i < _rarityStars.Count; i++)
            _rarityStars[i].Active = i < kind.getInt("rarity");
    }

    public void updateText(bool animate)
    {
        // Having 3 of 5 gives the colour for too little; 5 of 5 is already enough.
        Color color = amount < target ? _cannotAffordColor : _canAffordColor;
        PolishingTextTween.AnimationMode mode = animate ? PolishingTextTween.AnimationMode.Always : PolishingTextTween.AnimationMode.Never;
        foreach ((PolishingTextTween? text, int value) in new[] { (_targetText, target), (_progressText, amount) })
        {
            text?.setValue(value, mode, duration: CountTime);
            text?.textMesh?.Color = color;
        }
        _slashText?.Color = color;
    }

    /// <summary>There is just enough of it now.</summary>
    public void updateNewFlag() => _newFlag?.Active = !_disableNewFlag && _costML != null && target == amount;

    /// <summary>It takes that too.</summary>
    public void merge(VexmorML cost)
    {
        // The first cost is kept as the very object handed in, and later ones are merged into it.
        // updateText then reads the new target from it.
        if (_costML == null)
            _costML = cost;
        else
            _costML.merge(cost);
        updateText(animate: false);
    }

    public void setInventoryAreaActive(bool active) => _inventoryArea?.Active = active;

    protected override void OnDestroy()
    {
        // The row can outlive this object and would go on calling Changed. It is null if
        // initialize never ran.
        _consumerItemRow?.onUpdate -= Changed;
        base.OnDestroy();
    }

    void Changed(VexmorRow row) => updateText(animate: true);
}
