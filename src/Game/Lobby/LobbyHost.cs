namespace Ridar;

/// <summary>Ridar, who stands beside the podium and has something to say about the place.</summary>
public sealed class LobbyHost : LobbyPart
{
    const string NoPiecesYet = "Each bingo can win us a piece of that picture!";

    const float MascotSize = 1.2f, BeforeHello = 0.5f;

    [Field] SceneObject _mascotAnchorMini;

    string _lastPlayedQuipKey = "";
    bool _isTalking;

    SharedMascot MiniMascot => field ??= SharedMascot.GetInstanceMini();

    LobbyLessons Lessons => Get<LobbyLessons>()!;

    public bool isHidden => !MiniMascot.Object.Active;

    public void begin()
    {
        Place();
        MiniMascot.animateOut(immediate: true);
    }

    void Place() => MiniMascot.setData(new(_mascotAnchorMini, CanvasManager.Layer.UI, MascotSize));

    /// <summary>He walks out of the picture.</summary>
    public void stepAside() => _ = MiniMascot.animateOut();

    /// <summary>He comes to the podium, also when another window has had him meanwhile.</summary>
    public void stepBack(Action? callback = null, bool playIntroSound = true)
    {
        if (!MiniMascot.Object.IsWithin(Object))
            Place();
        MiniMascot.animateIn(callback, playIntroSound: playIntroSound);
    }

    /// <summary>His bubble would hang over what comes.</summary>
    public void fallSilent() => MiniMascot.forceEndDialog();

    /// <summary>He comes and says something, as soon as no window lies over the lobby.</summary>
    public void checkEpisodeQuip()
    {
        MonoModal.OnModalClose -= handleModalClose;
        if (!Lobby.liesOpen)
        {
            MonoModal.OnModalClose += handleModalClose;
            return;
        }
        if (View.isAtEvents)
            return;
        if (Lessons.isNew)
            Lessons.playFirstPicture();
        else
            stepBack(playRandomQuip);
    }

    /// <summary>He wears what suits the place.</summary>
    public void dress(string place)
    {
        RigPlayer ridar = MiniMascot.Object.GetBelow<RigPlayer>(inactiveToo: true)!;
        ridar.Skin = ridar.Rig!.HasSkin(place) ? place : null;
    }

    void handleModalClose(MonoModal modal)
    {
        if (!Lobby.IsClosed)
            checkEpisodeQuip();
        else
            MonoModal.OnModalClose -= handleModalClose;
    }

    public void tapMascot()
    {
        MiniMascot.playAnimation(Rng.Pick(["greet", "laugh", "cheer"]));
        if (!_isTalking)
            playRandomQuip();
    }

    /// <summary>Something about the place, and nothing twice in a row. Who has found nothing yet is told what there is to find.</summary>
    void playRandomQuip()
    {
        if (Lobby.activeVuzavovi is not { } episode)
            return;
        string text = NoPiecesYet;
        if (_lastPlayedQuipKey.Length > 0 || episode.exchangeNode.getReq().progress() > 0)
            text = TypeSelect.Select("bingo_episode_quips")?.where("episode_id", "=", episode.exchangeNode.typeId).where("text", "!=", _lastPlayedQuipKey)
                .weightedRandom("weight")?.getString("text") ?? "";
        if (text.Length == 0)
            return;
        if (_lastPlayedQuipKey.Length == 0)
            new Sequence().Owner(this).AppendInterval(BeforeHello).Append(static () => RidarVoice.Say("hello"));
        _lastPlayedQuipKey = text;
        _isTalking = true;
        MiniMascot.playAnimation("talk");
        MiniMascot.PlayLocalizationAbove(text, () => _isTalking = false);
    }

    /// <summary>He is gone at once.</summary>
    public void leave()
    {
        fallSilent();
        MiniMascot.animateOut(immediate: true);
    }

    /// <summary>The lobby can be seen again, and he was there all the time.</summary>
    public void comeBack()
    {
        if (!View.isAtEvents && Context.Get<ZEMBContext>() is { isContextUnloading: false })
            stepBack(playIntroSound: false);
    }

    protected override void OnDestroy()
    {
        if (Exists(MiniMascot))
            dress("");
        base.OnDestroy();
    }
}
