namespace Ridar;

/// <summary>Tells of an achievement for a moment, at the edge of the screen. What it pays flies to its counter.</summary>
public sealed class AchievementNotice : Component, IAchevementClaimed
{
    const float SlideTime = 0.5f, Shown = 2.5f, Away = 200;

    [Field] SceneObject _frame;
    [Field] Image _icon;
    [Field] Text _name;
    [Field] MLDisplay _payout;
    [Field] Sound? _sfx;

    Action? _afterAnimation;

    public void make(int typeId, Action? afterAnimationCallback)
    {
        _afterAnimation = afterAnimationCallback;
        ToastQueue.WaitFor(Object);
        TypeRow achievement = TypeSelect.Select("achievements", typeId)!;
        VexmorMLNode payout = achievement.getVXM("payout_ml");
        Helpers.SetContent(_icon, achievement.getRaw("sprite"));
        _name.Value = achievement.getStringLocalized("name");
        _payout.fillDisplay(payout);
        Helpers.AnimatePayout(payout, from: _payout.Object);
        System.Numerics.Vector2 place = _frame.Offset, away = place with { Y = place.Y + Away };
        _frame.Offset = away;
        new Sequence().Owner(this)
            .Append(_frame.OffsetTo(place, SlideTime).Ease(Ease.OutBack))
            .AppendSound(_sfx)
            .AppendInterval(Shown)
            .Append(_frame.OffsetTo(away, SlideTime).Ease(Ease.InBack))
            .Append(Object.Destroy);
    }

    /// <summary>It is over, or the player has left the screen.</summary>
    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        if (_afterAnimation != null)
            Game.WaitOneFrame(_afterAnimation);
    }
}
