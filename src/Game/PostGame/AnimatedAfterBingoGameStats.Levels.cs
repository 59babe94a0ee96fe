/*
 * Brings the round's experience to the player's level bar. init calls InitializeLevels to find the
 * starting point, and Show ends by calling FillLevels, which waits for the first flying icon and
 * then starts RaiseLevels. Both loops go on while Reached gives a milestone, and move _levelIndex
 * and _currentLevel up together, so that the level shown fits the milestone being filled.
 */
namespace Ridar;

public sealed partial class AnimatedAfterBingoGameStats
{
    const int MostXpIcons = 10;
    const float NextLevel = 0.5f, Swell = 1.25f, SwellTime = 0.15f;

    /// <summary>What flies to the level.</summary>
    [Field] Image _xpImage;
    [Field] Sound? _iconBurstSfx, _iconTweenSfx;

    PayoutsMilestones _levels = null!;

    /// <summary>The milestone that is filled now, and the level that the player has come to with those before.</summary>
    int _levelIndex, _currentLevel;

    SharedPlayerLevel Level => _modalPostGame.playerLevel;
    Image LevelIcon => _modalPostGame.levelIcon;

    void InitializeLevels()
    {
        _levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        _levels.updateMilestoneTargets();
        // With nothing left to claim it starts at the last claimed milestone, and at 0 when there
        // is neither.
        _levelIndex = (_levels.nextUnclaimedMilestone ?? _levels.lastClaimedMilestone)?.index ?? 0;
        _currentLevel = Game.Me!.playerLevel;
        // Skips what the balance covers already: if targets 100, 200 and 300 are all claimable and
        // the balance is 250, the level rises by 2 and the third is left for RaiseLevels.
        for (; Reached is { } milestone && milestone.target <= _modalPostGame.playerBalance.xpBalance; _levelIndex++)
            _currentLevel++; // it was celebrated, but not paid yet
    }

    /// <summary>In the corner, while other lines come in.</summary>
    async void FillLevels()
    {
        await Await.Callback(landed => animateCurrencies(_xpImage, _xpImage, LevelIcon, Math.Min(_xpWithBooster, MostXpIcons), _iconBurstSfx, _iconTweenSfx,
            OnFirstAction: landed));
        Pop();
        RaiseLevels();
    }

    async void RaiseLevels()
    {
        // The first level plays at speed 1, the second at 1.3, the third at 1.69.
        for (float haste = 1; Reached is { } milestone; haste *= 1.3f) // many levels at once come faster and faster
        {
            await Seen(RaiseLevel(milestone).AppendInterval(NextLevel).Speed(haste));
            _levelIndex++;
        }
        // Past the last milestone there is no progress to read, so the bar is left as it is.
        if (_levelIndex < _levels.milestones.Count)
            _ = new Sequence().Owner(this).Append(Level.setProgressCustom(_currentLevel, _levels.milestones[_levelIndex].progressPercent));
    }

    /// <summary>
    /// The range is checked before the list is read, so running off its end gives null and stops
    /// the loops.
    /// </summary>
    PayoutsMilestones.PayoutsMilestone? Reached => _levelIndex < _levels.milestones.Count && _levels.milestones[_levelIndex] is { claimable: true } reached ? reached : null;

    void Pop() => new Sequence().Owner(this).Append(LevelIcon.Object.ScaleTo(1.1f, 0.4f)).Append(LevelIcon.Object.ScaleTo(1, 0.25f));

    Sequence RaiseLevel(PayoutsMilestones.PayoutsMilestone milestone)
    {
        _currentLevel++;
        return new Sequence().Owner(this).Append(Level.setProgressCustom(_currentLevel, 1)).Join(Level.flashBarWhite())
            .Append(LevelIcon.Object.ScaleTo(Swell, SwellTime))
            .Append(LevelIcon.DOFlashWhite(0.5f))
            .Append(LevelIcon.Object.ScaleTo(1, SwellTime));
    }
}
