namespace Ridar;

/// <summary>A prize of the level road: locked until the player has its level, and taken when they walk up to it.</summary>
public partial class VuzavoviRaceToPavilo : MonoVuzavovi
{
    /// <summary>A picture by that name is the logo of the season.</summary>
    const string OfSeason = "seasons";

    static readonly Color _dim = new(0.74f, 0.69f, 0.93f);

    /// <summary>Its picture, which the design may replace by a scene of its own. That needs no podium.</summary>
    [Field] Image? _rewardIcon;
    [Field] RaceToPaviloIconImage? _iconImage;
    [Field] SceneObject? _podium;
    [Field] protected Text? _rewardNameText;

    /// <summary>All that is written about it.</summary>
    [Field] Group? _details;

    /// <summary>The level that it waits for, and how far that is.</summary>
    [Field] Group? _playerLevelArea;
    [Field] Text? _playerLevelText;
    [Field] Image? _progressBar;

    [Field] AnimationSequenceSkeleton? _lock;
    [Field] Group? _checkmark;
    [Field] StringLocalized _lockedText = new("Reach level {0} for this: {1}");

    /// <summary>Where players stand.</summary>
    [Field] SceneObject? _avatarAnchor;

    public ExchangeNode? exchangeNode { get; private set; }
    public SceneObject avatarPosition => _avatarAnchor ?? Object;

    /// <summary>The player's level at which they come here.</summary>
    public virtual int targetLevel => exchangeNode == null ? 0 : LevelRoad.LevelOf(exchangeNode);

    bool IsPassed => exchangeNode is { } prize && (prize.claimed || ModalRaceToPavilo.LastClaimedLevel >= targetLevel && prize.siblingNext != null);

    public void setExchangeNode(ExchangeNode prize)
    {
        exchangeNode = prize;
        setupNodeDisplay(prize.typeRow);
        determineState();
    }

    protected virtual void setupNodeDisplay(TypeRow row)
    {
        _rewardNameText?.Value = new StringLocalized(row.getString("name")).value;
        _playerLevelText?.Value = Helpers.Number(targetLevel);
        if (_rewardIcon == null)
            return;
        if (row.getRaw("sprite_prefab") is not { } scene)
        {
            Helpers.SetContent(_rewardIcon, row.getRaw("sprite") is OfSeason ? Seasons.SeasonsTheme?.getString("logo") : row.getRaw("sprite"));
            return;
        }
        _podium?.Active = false;
        Helpers.SetContent(_rewardIcon, scene, callback: () =>
        {
            _iconImage = _rewardIcon.Object.GetBelow<RaceToPaviloIconImage>();
            determineState();
        });
    }

    /// <summary>Looks like what the player has done about it.</summary>
    public virtual void determineState()
    {
        if (IsPassed)
            toState<StateComplete>();
        else if (exchangeNode?.isExchangeable() == true)
            toState<StateActive>();
        else
            toState<StateLocked>();
    }

    /// <summary>As it was for a player with that experience.</summary>
    public void showLocked(int experience)
    {
        toState<StateLocked>();
        updateXpProgressBar(experience);
    }

    /// <summary>Fills the bar to where that experience leads. True when the prize is reached.</summary>
    public bool updateXpProgressBar(int experience, bool tween = false)
    {
        float progress = LevelRoad.Progress(exchangeNode!, experience);
        if (tween)
            _progressBar?.FillTo(progress, FillTime);
        else
            _progressBar?.Filled = progress;
        return progress >= 1;
    }

    /// <summary>Where several are seen at once, only one of them is written about.</summary>
    public void showDetails(bool shown, float seconds) => _details?.FadeTo(shown ? 1 : 0, seconds);

    public void tapTooltip() => TooltipFactory.CreateTooltipText(new StringLocalized(_lockedText.key, targetLevel, new StringLocalized(exchangeNode!.name).value).value,
        _rewardIcon!.Object, TooltipBase.Orientation.North);

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
