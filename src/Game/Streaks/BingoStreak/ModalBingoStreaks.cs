/*
 * Plays the difference between the current streak and the one last confirmed to the server. make
 * lays the banners out by the confirmed length, Start blocks the buttons and schedules Animate,
 * and Confirm tells the server and frees the buttons. If both lengths agree, nothing is animated
 * or confirmed.
 */
namespace Ridar;

/// <summary>What a round has made of the streak: the next banner rolls down, or all roll up.</summary>
public sealed class ModalBingoStreaks : MonoModalAnimated
{
    const float LossInterval = 0.05f;

    /// <summary>One for each game, in their order.</summary>
    [Field] List<VuzavoviBingoStreak> _chicklets;
    [Field] float _introDelay = 1;
    [Field] List<Button> _buttons;
    [Field] Sound _gainStreakSFX, _loseStreakSFX;
    [Field] Text _message;

    bool _animate;

    public static Task Make(Action<ModalBingoStreaks>? initialization = null, string prefabKey = "modal_bingo_streaks_progress") =>
        Make<ModalBingoStreaks>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // Locked by the confirmed length, not the current one: with 2 confirmed and a streak of 3,
        // the third banner is still up, for Animate to roll down.
        StreakItems.Fill(_chicklets, static (item, bonus, order) => item.initialize(order, order > BingoStreaks.getStreaksConfirmed(), bonus));
        _animate = BingoStreaks.getCurrentStreak() != BingoStreaks.getStreaksConfirmed();
        _message.Value = new StringLocalized(BingoStreaks.getCurrentStreak() == 0
            ? "No bingo this time: your streak starts over." : "Your next round starts with a bonus. Keep it up!").value;
        // Without a streak row the comparison is null with 0, which is false, so nothing is sent.
        if (BingoStreaks.BingoStreaksPRow?.getInt("launch_seen") == 0)
            _ = new Server.BingoStreaksSeen();
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_bingo_streaks");

    public void enableButtons(bool enabled)
    {
        foreach (Button button in _buttons)
            button.Interactable = enabled;
    }

    protected override void Start()
    {
        base.Start();
        if (!_animate)
            return;
        // The buttons stay off until Confirm has its answer or Animate finds neither a gain nor a
        // full loss.
        enableButtons(false);
        new Sequence().Owner(this).AppendInterval(_introDelay).Append(Animate);
    }

    protected override void afterIntroAnimation()
    {
        base.afterIntroAnimation();
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.BingoStreaks.Key, TutorialEnding.Known);
    }

    void Animate()
    {
        int streak = BingoStreaks.getCurrentStreak(), confirmed = BingoStreaks.getStreaksConfirmed();
        if (confirmed < streak)
        {
            SoundPlayer.PlaySoundClip(_gainStreakSFX);
            // The confirmed length is also the index of the next banner: 2 confirmed means index
            // 2, the third. A single banner rolls down, even if the streak is ahead by more.
            _chicklets[confirmed].streakActivateAnimation();
            Confirm();
        }
        else if (streak == 0 && confirmed > 0)
        {
            SoundPlayer.PlaySoundClip(_loseStreakSFX);
            // The last banner won goes up first. With 5 banners and 3 confirmed, indexes 2, 1 and
            // 0 wait 0.15, 0.2 and 0.25 seconds.
            for (int i = confirmed - 1; i >= 0; i--)
                _chicklets[i].streakLossAnimation((_chicklets.Count - i) * LossInterval);
            Confirm();
        }
        else
            enableButtons(true);
    }

    async void Confirm()
    {
        await new Server.BingoStreaksConfirm();
        // The window may have been closed during the request.
        if (Exists(this))
            enableButtons(true);
    }
}
