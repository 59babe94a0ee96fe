/*
 * Draws what the modals for a rise, a fall and an unchanged league share: icon, name and farm
 * bonus of the league, and the turn from the old icon to the new. Their Make methods set _new, and
 * _old if there is one, before make runs. Overrides of make call the base first, because it sets
 * League.
 */
namespace Ridar;

/// <summary>Where the player plays on after a week of the league.</summary>
public abstract class ModalVellicornLeagueChange : MonoModal
{
    const float TurnTime = 0.5f, ReadTime = 0.6f;

    [Field] Image _newIcon;
    [Field] Image? _oldIcon;
    [Field] TextLocalized _message, _farmBonus;

    protected TypeRow _new = null!;
    protected TypeRow? _old;

    protected VellicornLeagueContentData League { get; private set; } = null!;

    public override void make()
    {
        base.make();
        League = VellicornLeagueContentData.MakeWithLeagueRow(_new);
        Helpers.SetContent(_newIcon, League.iconPath);
        _message.apply(League.displayName?.value);
        _farmBonus.apply(Percent(League));
        // Without an old league, or a place for its icon, the new icon simply stands there at full
        // size.
        if (_oldIcon == null || _old == null)
            return;
        Helpers.SetContent(_oldIcon, VellicornLeagueContentData.MakeWithLeagueRow(_old).iconPath);
        // The new icon starts at size 0 and stays unseen for 0.6 seconds of reading and 0.5 of
        // shrinking the old one, then grows for 0.5.
        _newIcon.Object.Scale = default;
        new Sequence().Owner(this).AppendInterval(ReadTime).Append(_oldIcon.Object.ScaleTo(0, TurnTime).Ease(Ease.InBack))
            .AppendSound(Turn).Append(_newIcon.Object.ScaleTo(1, TurnTime).Ease(Ease.OutBack));
    }

    protected virtual string Turn => "kit/pop";

    /// <summary>
    /// A boost of 0.15 gives 15. Math.Round takes halves to the even number, so 0.125 gives 12.
    /// </summary>
    protected static double Percent(VellicornLeagueContentData league) => Math.Round(league.farmingBoost * 100);

    /// <summary>Something that helps next week.</summary>
    protected static string Tip()
    {
        List<string> tips = Helpers.settingListString("demotion_tips_list");
        return tips.Count == 0 ? "" : new StringLocalized(Rng.Pick(tips)).value;
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
