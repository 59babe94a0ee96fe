namespace Ridar;

/// <summary>Somebody who called a bingo, and when.</summary>
public sealed class VuzavoviBingoLeaderboard : MonoVuzavovi
{
    const int LongestName = 20, KeptOfName = 16;

    [Field] Image _avatar;
    [Field] Text _rankText, _name;
    [Field] Image _daisyIcon;
    [Field] SceneObject? _glintSparkle;
    [Field] List<Particles> _introParticles = [];
    [Field] Particles? _fireBingoIdleParticles, _fireBingoBurstParticles;

    string _who = "";
    bool _fireBingo;

    public Group Group => Object.GetOrAdd<Group>();

    public void initialize(AnimatedBingoLeaderboard.BingoLeaderboardItem item)
    {
        (_who, _fireBingo, Group.Alpha) = (item.userId, item.isFireBingo, 1);
        _glintSparkle?.Scale = default;
        _rankText.Value = Helpers.Ordinal(item.rank);
        if (item.userId == Game.Me!.id)
            toState<StateMe>();
        else
            toState<StateOther>();
        ShowPlayer();
        if (item.userId != Game.Me.id && item.userId.Length > 0)
            _ = new ServerBase.GetPlayerCard(item.userId, 0, reply =>
            {
                if (reply.wasSuccessful && Exists(this) && _who == item.userId)
                    ShowPlayer();
            }, preloadImage: false);
    }

    void ShowPlayer()
    {
        User? user = _who.Length == 0 ? null : VexmorAuthorityServer.Singleton.get<User>(_who);
        _name.Value = truncateName(user?.name ?? "");
        Helpers.SetContent(_avatar, Helpers.imageURL(user));
    }

    public static string truncateName(string text) => text.Length < LongestName ? text : $"{text[..KeptOfName].Trim()}...";

    public Sequence animateTop3Effects()
    {
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            Helpers.PlayParticles(_introParticles);
            if (_fireBingo)
                _fireBingoBurstParticles?.Restart();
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

    public void stopFireCardIdleParticles() => _fireBingoIdleParticles?.Stop();

    public sealed class StateMe : MonoState<VuzavoviBingoLeaderboard>;
    public sealed class StateOther : MonoState<VuzavoviBingoLeaderboard>;
}
