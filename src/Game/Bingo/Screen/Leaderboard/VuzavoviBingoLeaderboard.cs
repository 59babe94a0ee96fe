/*
 * Fills and animates a single entry of the leaderboard. The board calls initialize before the
 * entry comes in, then starts the idle particles, and for the top ranks also plays
 * animateTop3Effects. Entries are used again, so initialize must undo what the last showing left
 * behind.
 */
namespace Ridar;

/// <summary>Somebody who called a bingo, and when.</summary>
public sealed class VuzavoviBingoLeaderboard : MonoVuzavovi
{
    [Field] SharedAvatar _avatar;
    [Field] SharedNameTag _nameTag;
    [Field] Text _rankText;
    [Field] Image _daisyIcon;
    [Field] SceneObject? _glintSparkle;
    [Field] List<Particles> _introParticles = [];
    [Field] Particles? _fireBingoIdleParticles, _fireBingoBurstParticles;

    bool _fireBingo;

    /// <summary>
    /// Added to the object at first use if the template has none.
    /// </summary>
    public Group Group => Object.GetOrAdd<Group>();

    public void initialize(AnimatedBingoLeaderboard.BingoLeaderboardItem item)
    {
        (_fireBingo, Group.Alpha) = (item.isFireBingo, 1);
        // Hidden until animateTop3Effects lets it flash.
        _glintSparkle?.Scale = default;
        _rankText.Value = Helpers.Ordinal(item.rank);
        // The player's own entry has a look of its own.
        if (item.userId == Game.Me!.id)
            toState<StateMe>();
        else
            toState<StateOther>();
        _avatar.make(item.userId);
        _nameTag.initialize(VexmorAuthorityServer.Singleton.get<User>(item.userId)!);
        if (item.userId != Game.Me.id)
            _ = new ServerBase.GetPlayerCard(item.userId, 0, null, preloadImage: false); // both follow what it brings
    }

    public Sequence animateTop3Effects()
    {
        // The effects start in a callback, so they wait until the sequence gets here, after the
        // entry has moved in.
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            Helpers.PlayParticles(_introParticles);
            if (_fireBingo)
                _fireBingoBurstParticles?.Restart();
            // Starts at one and a half times its size and settles to 1 in a quarter of a second.
            _daisyIcon.Object.Scale = new(1.5f);
            _daisyIcon.DOFlashWhite(0.25f);
        }).Append(_daisyIcon.Object.ScaleTo(1, 0.25f));
        return _glintSparkle == null ? sequence : sequence.AppendInterval(0.2f).Append(_glintSparkle.ScaleTo(1, 0.1f)).Append(_glintSparkle.ScaleTo(0, 0.1f));
    }

    public void startFireCardIdleParticles()
    {
        if (_fireBingo)
            _fireBingoIdleParticles?.Play();
    }

    /// <summary>
    /// Doesn't ask for _fireBingo, so an entry can be cleared whatever it showed.
    /// </summary>
    public void stopFireCardIdleParticles() => _fireBingoIdleParticles?.Stop();

    public sealed class StateMe : MonoState<VuzavoviBingoLeaderboard>;
    public sealed class StateOther : MonoState<VuzavoviBingoLeaderboard>;
}
