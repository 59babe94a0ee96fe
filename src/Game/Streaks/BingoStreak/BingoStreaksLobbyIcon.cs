/*
 * Chooses what the lobby icon shows from the player's streak row and the requirement on it.
 * detectState first asks for the player's first streak if that is due, then picks the off, locked
 * or active state; the last two draw through setIcon. The answer to that request and the end of
 * the countdown both mark the state dirty, so the choice is made anew.
 */
namespace Ridar;

/// <summary>The way to the bingo streak: how long it is, and how long there is time for it. It begins the player's first one.</summary>
public sealed class BingoStreaksLobbyIcon : SharedFeatureIconBase
{
    [Field] Countdown _timeLeft;
    [Field] Image _lobbyIcon, _lobbyIconInactive;

    /// <summary>Without a streak; then by its length, from 0 on, and the same for the other look, whose end has a picture for each theme.</summary>
    [Field] Picture _streakIconDefault;
    [Field] List<Picture> _streakIcons, _streakIconsOther;
    [Field] Picture _streakIconOtherBee, _streakIconOtherFlower, _streakIconOtherHoney;

    /// <summary>
    /// Set before the request goes out and not reset, so this icon asks for the first streak at
    /// most once, however often detectState runs while IsFirstDue is still true.
    /// </summary>
    bool _beginsFirst;

    public override void detectState()
    {
        if (BingoStreaks.IsFirstDue && !_beginsFirst)
        {
            _beginsFirst = true;
            BingoStreaks.CheckForStreaksUnlock(() =>
            {
                // The answer comes later, when the icon may already be destroyed.
                if (Exists(this))
                    setStateDirty();
            });
        }
        VexmorMLNode? requirement = Requirement;
        Await(requirement);
        // The requirement goes before the row: an unmet one gives the locked state even with no
        // streak running, while a met one stays off until there is a row.
        toState(requirement == null ? typeof(StateOff) : !requirement.canAfford() ? typeof(StateLocked)
            : BingoStreaks.BingoStreaksPRow == null ? typeof(StateOff) : typeof(StateActive));
    }

    /// <summary>Of the streak that runs, or of the first one while it is still to come.</summary>
    static VexmorMLNode? Requirement => (BingoStreaks.BingoStreaksTRow ?? (BingoStreaks.HadFirst ? null : BingoStreaks.BingoStreaksFtueTRow))?.getVXM("req_ml");

    /// <summary>
    /// No requirement yields null, which is not equal to false, so the icon then doesn't count as
    /// locked.
    /// </summary>
    public override bool isIconLocked() => Requirement?.canAfford() == false;

    public override int getUnlockLevel() => (int)(Requirement?.targetHuman() ?? base.getUnlockLevel());

    public override bool isIconTutorialAvailable() => BingoStreaks.BingoStreaksPRow != null && state is not StateOff && base.isIconTutorialAvailable();

    public override void tapOpenModal() => ModalBingoStreaksTindrel.Make();

    protected override string LockedText => "Bingo streaks open at level {0}.";

    public void setIcon(Image image)
    {
        // With three default pictures, a streak of 5 shows the one at index 2. The other look
        // doesn't stop at its last listed picture but goes on to the theme's, with the bee for a
        // null or unlisted theme.
        int streak = BingoStreaks.getCurrentStreak();
        image.Picture = BingoStreaks.BingoStreaksPRow == null ? _streakIconDefault :
            !BingoStreaks.useAltPowerUps ? _streakIcons[Math.Min(streak, _streakIcons.Count - 1)] :
            streak < _streakIconsOther.Count ? _streakIconsOther[streak] :
            BingoStreaks.AlternativeTheme switch { "honey" => _streakIconOtherHoney, "flower" => _streakIconOtherFlower, _ => _streakIconOtherBee };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet(StreakBonuses.RowSet));
        BingoStreaks.CheckFTUEStreakEnd();
        setStateDirty();
    }

    sealed class StateOff : MonoState<BingoStreaksLobbyIcon>
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(false);

        /// <summary>
        /// Leaving this state is what makes the icon visible again; the other states don't do it
        /// themselves.
        /// </summary>
        public override void exit()
        {
            base.exit();
            _m.ShowIn(true);
        }
    }

    sealed class StateActive : MonoState<BingoStreaksLobbyIcon>
    {
        public override void enter(Map? parameters = null)
        {
            _m.setIcon(_m._lobbyIcon);
            // At zero the first streak's end is checked before the state is chosen again.
            _m._timeLeft.countTo(BingoStreaks.BingoStreaksPRow?.getInt("end_time") ?? 0, () =>
            {
                BingoStreaks.CheckFTUEStreakEnd();
                _m.setStateDirty();
            });
        }
    }

    sealed class StateLocked : MonoState<BingoStreaksLobbyIcon>
    {
        public override void enter(Map? parameters = null) => _m.setIcon(_m._lobbyIconInactive);
    }
}
