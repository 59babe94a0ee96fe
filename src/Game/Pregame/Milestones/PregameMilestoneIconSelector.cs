namespace Ridar;

/// <summary>Gives whatever stands for the milestones' currency the looks of what is collected this time.</summary>
public sealed class PregameMilestoneIconSelector : Component
{
    [Field] Image? _icon;
    [Field] AnimationSequenceSkeleton? _animatedIcon;

    /// <summary>The item on a card that it belongs to. It keeps what it got when it was made.</summary>
    [Field] AnimatedBingoCardItem? _cardItem;

    /// <summary>What is heard when it is collected, by the name of the animation.</summary>
    [Field] Dictionary<string, Sound> _milestoneSfx = [];

    VexmorRow? _row;

    static VexmorRow Track => Game.Me!.getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.PregameMilestones);

    static TypeRow Theme => TypeSelect.Select("pregame_milestone_themes", Math.Max(1, Track.getInt("theme")))!;

    /// <summary>What data says of the picture.</summary>
    public static string getCurrentIconString() => Theme.getString("currency_sprite");

    void Show()
    {
        TypeRow theme = Theme;
        if (_animatedIcon != null)
        {
            _animatedIcon.play(theme.getString("idle_animation"), AnimationSequenceSkeleton.PlayType.PlayLoop);
            _icon?.Object.Active = false;
        }
        else if (_icon != null)
            Helpers.SetContent(_icon, theme.getRaw("currency_sprite"));
    }

    void RowChanged(VexmorRow row) => Show();

    protected override void OnCreate()
    {
        if (Game.Me == null)
            return;
        _row = Track;
        _row.OnFrameAfterChange += RowChanged;
        Show();
        if (_cardItem == null)
            return;
        string daub = Theme.getString("daub_animation");
        _cardItem.setAnimation(daub);
        if (_milestoneSfx.TryGetValue(daub, out Sound? sound))
            _cardItem.setCollectionSfx(sound);
    }

    protected override void OnDestroy()
    {
        if (_row != null)
            _row.OnFrameAfterChange -= RowChanged;
    }
}
