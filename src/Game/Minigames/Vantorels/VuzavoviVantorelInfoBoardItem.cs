/*
 * Shows one jackpot on the board, first dimmed under a lock, then open. init has to come first, as
 * it sets the count for the text and the content of the chest. After that, unlock plays the
 * opening, while staticUnlock shows the jackpot open at once.
 */
namespace Ridar;

public sealed class VuzavoviVantorelInfoBoardItem : MonoVuzavovi, ILocalized
{
    const float FlashTime = 0.4f;

    [Field] List<Image> _dimmedImages;

    /// <summary>Lies over all of it while it is locked.</summary>
    [Field] Group _dim;
    [Field] AnimationSequenceSkeleton _lock;
    /// <summary>Says how many bingos it takes. Then the name of the jackpot takes its place.</summary>
    [Field] SceneObject _textTab, _title;
    [Field] SceneObject _chest;
    [Field] Text _bingoCountText;
    [Field] VuzavoviMLToken _tokenDisplay;
    [Field] Color _dimColor, _undimColor = Color.White;

    VexmorMLNode _chestOutput = null!;
    int _bingoCount;

    public void init(int bingoCount, VexmorMLNode jackpot)
    {
        _bingoCount = bingoCount;
        // The text is built from _bingoCount, so this has to follow its assignment.
        updateLanguage();
        _chestOutput = VexmorML.Make("[]");
        // The first token has its own display, so only the others go into the chest. A jackpot of
        // a single token leaves it empty, and the chest is hidden.
        foreach (VexmorML token in jackpot.tokens.Skip(1))
            _chestOutput.merge(token);
        _chest.Active = _chestOutput.tokens.Count > 0;
        foreach (Image image in _dimmedImages)
            image.Color = _dimColor;
        if (jackpot.tokens is [VexmorMLLeaf first, ..])
            _tokenDisplay.setToken(first);
    }

    public void updateLanguage() =>
        _bingoCountText.Value = new StringLocalized("{0} bingos", _bingoCount).value;

    void Name() => (_textTab.Active, _title.Active) = (false, true);

    public Sequence unlock()
    {
        Sequence opening = new Sequence().Owner(this).Append(() =>
        {
            Name();
            foreach (Image image in _dimmedImages)
            {
                image.Color = _undimColor;
                image.DOFlashWhite(FlashTime);
            }
        });
        // Join opens the lock, at double speed, while the dimming fades; both wait for the
        // callback that brings back the colours.
        return opening.Append(_dim.FadeTo(0, FlashTime)).Join(_lock.play("open").Speed(2));
    }

    public void staticUnlock()
    {
        Name();
        _lock.Object.Active = false;
        foreach (Image image in _dimmedImages)
            image.Color = _undimColor;
        _dim.Alpha = 0;
    }

    public void tapChest() => TooltipFactory.CreateTooltipML(_chestOutput, _chest, TooltipBase.Orientation.EastNorth);
}
