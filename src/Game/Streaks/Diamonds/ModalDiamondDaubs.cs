/*
 * Shows how far the player is on the way to diamond daubs, or, once they are on, a show in which
 * diamonds turn power-ups into better ones. make reads the running streak and closes the window at
 * once if there is none; otherwise it picks the filled or unfilled state, and ShowProgress lays
 * out the bar for the latter. If the bonus is on and its show hasn't been recorded as played, make
 * also schedules Activate, which ends by enabling the continue button for tapContinue. Whether
 * _animContent is active and the button interactable tells processInput which phase the window is
 * in.
 */
using System.Numerics;

namespace Ridar;

/// <summary>How many more rounds it takes to diamond daubs, with what there is on the way; once they are on, how free daubs become diamonds.</summary>
public sealed class ModalDiamondDaubs : MonoModalAnimated
{
    public const string Key = "modal_diamond_daubs";

    /// <summary>
    /// Dark and Shadow are the alphas that the backdrop and the window fade to for the show; the
    /// others are times. Upgrade is shorter than one icon's upgrade, so those overlap.
    /// </summary>
    const float Dark = 0.7f, Rise = 0.45f, Pop = 0.3f, Upgrade = 0.15f, Fall = 0.33f, BeforeShow = 1, Shadow = 0.25f;

    [Field] Countdown _timer;
    [Field] Text _diamondDaubsProgressText, _descriptionText;
    [Field] Image _progressBarFill;

    /// <summary>What there is at each round, in a cell as wide as the round's part of the bar.</summary>
    [Field] List<VuzavoviMLToken> _miniRewardVuzavovis;
    [Field] Template _tick;
    [Field] List<SceneObject> _tickHolders;

    /// <summary>The show over the window, when they are new.</summary>
    [Field] SceneObject _animContent, _animateAbove, _animateAboveOnScreenAnchor, _animateAboveOffScreenAnchor, _diamondDaubIconHolder;
    [Field] Graphic _backFill;
    [Field] List<DiamondIcon> _diamondDaubIcons;
    [Field] Group _continueText;
    [Field] Button _continueButton;
    [Field] Sound _modalActivatedSfx;

    VexmorRow? _diamondDaubPRow;
    /// <summary>
    /// Read once in make, so that the text, the bar and the ticks agree with each other. The goal
    /// is -1 if the streak has no timeline.
    /// </summary>
    int _diamondDaubsProgress, _diamondDaubsGoal;

    /// <summary>
    /// Fades the window as a whole: Activate lowers it to Shadow, tapContinue brings it back to 1.
    /// </summary>
    Group Window => _modal!.GetOrAdd<Group>();

    /// <summary>One of the power-ups, and the diamond that makes it better.</summary>
    public sealed class DiamondIcon
    {
        [Field] public Image powerUp { get; private set; }
        [Field] public Picture upgradeIcon { get; private set; }
        [Field] public SceneObject incomingDiamond { get; private set; }
        [Field] public Vector2 handleMap1 { get; private set; }
        [Field] public Vector2 handleMap2 { get; private set; } = Vector2.One;
        [Field] public Image godRay { get; private set; }
        [Field] public Particles burst { get; private set; }
        [Field] public SceneObject blueGlow { get; private set; }
    }

    public static Task Make(Action<ModalDiamondDaubs>? initialization = null, string prefabKey = Key) => Make<ModalDiamondDaubs>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // Comes before the early return and the delay, because processInput closes the window
        // directly only while the show is inactive.
        _animContent.Active = false;
        _diamondDaubPRow = ProgressStreaks.ProgressStreaksPRow;
        if (_diamondDaubPRow == null)
        {
            close();
            return;
        }
        closeAt(_diamondDaubPRow.getInt("end_time"), _timer);
        (_diamondDaubsProgress, _diamondDaubsGoal) = (ProgressStreaks.getProgressStreak(), ProgressStreaks.getProgressStreakGoal());
        _descriptionText.Value = new StringLocalized("modal_diamond_daubs_description_1", _diamondDaubsGoal).value;
        if (ProgressStreaks.isBonusActive())
            toState<StateFilled>();
        else
        {
            toState<StateUnfilled>();
            ShowProgress();
        }
        // Tells the server only when there is news: a launch not seen yet, or a count that differs
        // from the confirmed one, such as 3 against 2. Opening the window again without a change
        // in the row's count sends nothing.
        if (_diamondDaubPRow.getInt("launch_seen") == 0 || _diamondDaubPRow.getInt("progress_confirmed") != _diamondDaubsProgress)
            _ = new Server.ProgressStreaksSeen();
        if (ProgressStreaks.isBonusActive() && !ProgressStreaks.hasSeenBoostAnimation())
        {
            // Off until Activate has faded in the text. Before the show starts the back key still
            // closes the window; while it builds up, the key does nothing.
            _continueButton.Interactable = false;
            Helpers.DelayedCallback(this, Activate, BeforeShow);
            onClose += SeeBoost; // who is faster than the show doesn't need it
        }
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_diamond_daubs");

    public async void tapContinue()
    {
        // Keeps a second tap or the back key from starting the closing animation again.
        _continueButton.Interactable = false;
        // Activate left the text growing and shrinking; that is stopped before the text fades out.
        Tweens.Kill(_continueText.Object);
        // Recorded before the animation is awaited, so it doesn't depend on the window living
        // until the end of it.
        SeeBoost();
        await new Sequence().Owner(this).Append(_animateAbove.FlyYTo(_animateAboveOffScreenAnchor.WorldPosition.Y, Fall).Ease(Ease.OutCubic))
            .Join(_diamondDaubIconHolder.ScaleTo(0, Fall)).Join(_continueText.FadeTo(0, Fall)).Join(_backFill.FadeTo(0, Fall)).Join(Window.FadeTo(1, Fall));
        // The window may have been destroyed during the await, and its objects must not be touched
        // then.
        if (Exists(this))
            _animContent.Active = false;
    }

    /// <summary>
    /// Reached from tapContinue and again from onClose; once the row shows the animation as played,
    /// nothing more is sent.
    /// </summary>
    static void SeeBoost()
    {
        if (!ProgressStreaks.hasSeenBoostAnimation())
            _ = new Server.ProgressStreaksBoostAnimationPlayed();
    }

    /// <summary>The back key ends the show first.</summary>
    protected override void processInput()
    {
        if (!_animContent.Active)
            close();
        else if (_continueButton.Interactable)
            tapContinue();
    }

    protected override void afterIntroAnimation()
    {
        base.afterIntroAnimation();
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.ProgressStreaks.Key, TutorialEnding.Known);
    }

    /// <summary>
    /// Needs a running streak with a timeline, and _diamondDaubsGoal already read by make.
    /// </summary>
    void ShowProgress()
    {
        TypeRow timeline = ProgressStreaks.ProgressStreaksTimelineTRow!;
        for (int i = 0; i < _miniRewardVuzavovis.Count; i++)
        {
            SceneObject item = _miniRewardVuzavovis[i].Object;
            // Cell i stands for round i + 1. With a goal of 5, cells 0 to 4 are on and later ones
            // go off with their parent; a round without a prize hides just the item inside its
            // cell.
            item.Parent!.Active = i < _diamondDaubsGoal;
            // The item is on only if the round has a prize whose payout begins with a leaf token.
            // Show sits last in the chain, so it sets the token only after those checks have
            // passed.
            item.Active = DiamondDaubs.Prize(RuleWorld.Instance, timeline, i + 1) is TypeRow prize &&
                prize.getVXM("payout_ml").tokens is [VexmorMLLeaf first, ..] && Show(_miniRewardVuzavovis[i], first);
        }
        // The cast avoids whole-number division, and Max keeps a goal of 0 or -1 from dividing by
        // zero or turning the bar negative: 2 of 5 gives 0.4.
        _progressBarFill.Filled = _diamondDaubsProgress / (float)Math.Max(1, _diamondDaubsGoal);
        _diamondDaubsProgressText.Value = string.Format(Localizations2.Numbers, Constants.FractionFormat, _diamondDaubsProgress, _diamondDaubsGoal);
        foreach (SceneObject holder in _tickHolders)
            for (int i = 0; i < _diamondDaubsGoal; i++)
                _tick.Create(holder);

        // Returns true only so that setting the token can be part of the condition above.
        static bool Show(VuzavoviMLToken item, VexmorMLLeaf token)
        {
            item.setToken(token);
            return true;
        }
    }

    /// <summary>
    /// Puts everything at its starting point first, then plays one sequence: backdrop and icons
    /// come in, the icons are upgraded one after another, and the continue text follows.
    /// </summary>
    void Activate()
    {
        _animContent.Active = true;
        _continueText.Alpha = 0;
        _backFill.Color = _backFill.Color.WithAlpha(0);
        _animateAbove.WorldPosition = _animateAbove.WorldPosition with { Y = _animateAboveOffScreenAnchor.WorldPosition.Y };
        Sequence all = new Sequence().Owner(this).AppendSound(_modalActivatedSfx).Append(_backFill.FadeTo(Dark, Rise)).Join(Window.FadeTo(Shadow, Rise))
            .Join(_animateAbove.FlyYTo(_animateAboveOnScreenAnchor.WorldPosition.Y, Rise).Ease(Ease.OutCubic));
        foreach (DiamondIcon icon in _diamondDaubIcons)
        {
            // The default scale is zero, so that the power-up can pop up and the glow can grow
            // from nothing.
            icon.powerUp.Object.Scale = icon.blueGlow.Scale = default;
            icon.godRay.Color = icon.godRay.Color.WithAlpha(0);
            icon.incomingDiamond.Active = false;
            all.Insert(0, icon.powerUp.Object.ScaleTo(1, Pop).Ease(Ease.OutCubic));
        }
        // Upgrades wait for the backdrop, then start 0.15 apart: the first at 0.45, the second at
        // 0.6, the third at 0.75.
        for (int i = 0; i < _diamondDaubIcons.Count; i++)
            all.Insert(Rise + i * Upgrade, UpgradeIcon(_diamondDaubIcons[i]));
        // The button is enabled only here, so the show can't be continued before the text is in.
        all.Append(_continueText.FadeTo(1, Rise)).Append(() =>
        {
            _continueText.Object.DOGrowAndShrink(1.2f, 0.5f);
            _continueButton.Interactable = true;
        });
    }

    /// <summary>
    /// The diamond flies to its power-up along a curve shaped by the two handles, and on landing
    /// the picture is swapped.
    /// </summary>
    static Sequence UpgradeIcon(DiamondIcon icon)
    {
        SceneObject diamond = icon.incomingDiamond, powerUp = icon.powerUp.Object;
        // Tweens started inside the callbacks run beside this sequence and don't lengthen it, so
        // the intervals stand for their time: 0.45 for the flight and 0.75 for the effects.
        return new Sequence().Append(() =>
        {
            diamond.Active = true;
            diamond.Scale = new(1.3f, 1.3f, 1);
            diamond.ScaleTo(0.5f, Rise);
            ABAnimation.bezierTweenTransform(diamond, Rise, powerUp, icon.handleMap1, icon.handleMap2);
        }).AppendInterval(Rise).Append(() =>
        {
            diamond.Active = false;
            icon.powerUp.Picture = icon.upgradeIcon;
            icon.burst.Restart();
            // Starts small again, so that the new picture pops up in place of the old one.
            powerUp.Scale = new(0.3f);
            powerUp.ScaleTo(1, 0.25f).Ease(Ease.OutCubic);
            icon.powerUp.DOFlashWhite(0.75f);
            icon.godRay.Color = icon.godRay.Color.WithAlpha(1);
            icon.godRay.FadeTo(0, 0.66f);
            icon.blueGlow.ScaleTo(0.7f, 0.75f).Ease(Ease.OutCubic);
        }).AppendInterval(0.75f);
    }

    /// <summary>
    /// The states have no code of their own; make chooses between them by the bonus.
    /// </summary>
    abstract class ParentState : MonoState<ModalDiamondDaubs>;

    sealed class StateFilled : ParentState;

    sealed class StateUnfilled : ParentState;
}
