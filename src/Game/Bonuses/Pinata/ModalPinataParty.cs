/*
 * Shows the daily piñata with its countdown and its progress bar, and lets it be broken when its
 * requirement is met. make hangs it and picks StateTap or StateFilling, which decides through
 * CanBreak whether taps count. After the break, Meanwhile starts the next piñata on the server and
 * keeps its id in _nextPinataId. Opened then closes the window, and the loop in the static Make
 * reads that id to open another one.
 */
namespace Ridar;

/// <summary>
/// The piñata of the day: it fills while its player plays, and can be broken once it is full. The next one of the day follows in
/// a window of its own.
/// </summary>
public sealed class ModalPinataParty : ModalPinata
{
    const string Tutorial = "ftue_pinata_party";
    const int None = -1;

    [Field] SceneObject _closeButton;
    [Field] AnimationSequenceSkeleton _figure;
    [Field] SharedProgressBar _bar;
    [Field] Countdown _timeLeft;
    [Field] Sound _fillSound, _completeFillSound;
    [Field] float _fillTimer = 1, _startFillAmount = 0.2f, _endFillAmount = 0.8f;

    int _pinataId, _nextPinataId = None;

    protected override AnimationSequenceSkeleton Figure => _figure;

    /// <summary>
    /// make hangs the piñata before it enters a state, so taps count only from StateTap on.
    /// </summary>
    protected override bool CanBreak => state is StateTap;

    /// <summary>Ends with the last of the piñatas that follow each other; the callback comes then.</summary>
    public static async Task Make(int pinataId, Action? queueCallback = null, Action<ModalPinataParty>? initialization = null, string prefabKey = "modal_pinata_party")
    {
        while (pinataId != None)
        {
            ModalPinataParty? party = null;
            await Make<ModalPinataParty>(modal =>
            {
                // Kept so that the next id can be read after the window has closed.
                party = modal;
                initialization?.Invoke(modal);
                modal.setPinataId(pinataId);
            }, prefabKey);
            // Stays None when no next piñata was started, which ends the loop.
            pinataId = party?._nextPinataId ?? None;
        }
        queueCallback?.Invoke();
    }

    public void setPinataId(int pinataId) => _pinataId = pinataId;

    public override void make()
    {
        base.make();
        Hang(TypeSelect.Select("pinatas", _pinataId)!);
        updateEndTime();
        VexmorMLNode required = _pinata.getVXM("req_ml");
        // The bar follows the first token alone, while the choice of state below asks for the
        // whole requirement.
        Fill(required.tokens[0]);
        if (required.canAfford())
            toState<StateTap>();
        else
            toState<StateFilling>();
        onClose += static () => ZEMBTutorials.TutorialEnd(Tutorial, TutorialEnding.Known);
    }

    /// <summary>
    /// The clock stops short of the real end by the grace period: an expire_time of 10000 with a
    /// grace of 300 counts down to 9700.
    /// </summary>
    public void updateEndTime() =>
        _timeLeft.countTo(Game.Me!.getRowSet("pinatas").getOrCreate(_pinataId).getInt("expire_time") - Helpers.settingInt("daily_pinata_grace_period"));

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_pinata");

    /// <summary>Hangs up the next one of the day.</summary>
    protected override async Task Meanwhile()
    {
        // The id is kept only if the server agreed, so no window opens for a piñata that was not
        // started.
        if (DailyPinata.Next(RuleWorld.Instance) is { } next && (await new Server.PinataStart(next.Id)).wasSuccessful)
            _nextPinataId = next.Id;
    }

    protected override void Opened()
    {
        interactabilityPause(0);
        // Closes without delay when another follows, and otherwise leaves the player a moment with
        // the opened one.
        Game.DelayedCallback(close, _nextPinataId == None ? Helpers.settingFloat("pinata_pause_before_close_time") : 0);
    }

    void Fill(VexmorML cards)
    {
        float share = (float)cards.progressPercentHuman();
        SoundPlayer.PlaySoundClip(share >= 1 ? _completeFillSound : _fillSound);
        // Maps the share onto the visible part of the bar: with the default ends of 0.2 and 0.8, a
        // share of 0.25 fills it to 0.35.
        _bar.DOFillAmount(_startFillAmount + share * (_endFillAmount - _startFillAmount), _fillTimer).Ease(Ease.OutCubic);
        double target = cards.targetHuman();
        // Progress beyond the target is cut, so 12 of 10 reads as 10 of 10.
        _bar.setText(string.Format(Localizations2.Numbers, Constants.FractionFormat, Math.Min(cards.progressHuman(), target), target));
    }

    abstract class ParentState : MonoState<ModalPinataParty>;

    sealed class StateFilling : ParentState
    {
        public override void enter(Map? parameters = null) => _m._bottomText.Value = _m._pinata.getStringLocalized("name");
    }

    /// <summary>It is full, and waits for the player.</summary>
    sealed class StateTap : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            // A full piñata is there to be broken, so the player gets no close button in this
            // state.
            _m._closeButton.Active = false;
            _m.Invite();
        }

        public override void exit()
        {
            base.exit();
            _m._closeButton.Active = true;
            _m.StopInviting();
        }
    }
}
