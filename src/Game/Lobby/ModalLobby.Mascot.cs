namespace Ridar;

// Ridar, who stands beside the podium.
public sealed partial class ModalLobby
{
    const string NoPiecesYet = "Each bingo can win us a piece of that picture!";

    const float MascotSize = 1.2f, BeforeHello = 0.5f;

    /// <summary>Where he walks in to tell something, where he stands, and where he presents the rooms of events.</summary>
    [Field] SceneObject _mascotAnchor, _mascotAnchorMini, _mascotAnchorFTUE;

    string _lastPlayedQuipKey = "";
    bool _isTalking, _hasShownPicture;

    public SceneObject mascotAnchorFTUE => _mascotAnchorFTUE;

    SharedMascot MiniMascot => field ??= SharedMascot.GetInstanceMini();

    void placeMascot() => MiniMascot.setData(new(_mascotAnchorMini, CanvasManager.Layer.UI, MascotSize));

    /// <summary>He comes to the podium, also when another window has had him meanwhile.</summary>
    void bringMascot(Action? callback = null, bool playIntroSound = true)
    {
        if (!MiniMascot.Object.IsWithin(Object))
            placeMascot();
        MiniMascot.animateIn(callback, playIntroSound: playIntroSound);
    }

    /// <summary>He comes and says something, as soon as no window lies over the lobby.</summary>
    public void checkEpisodeQuip()
    {
        OnModalClose -= handleModalClose;
        if (OpenModals.Count != _openModalsCount)
        {
            OnModalClose += handleModalClose;
            return;
        }
        if (_eventsZoomed)
            return;
        if (isNew)
        {
            _hasShownPicture = true;
            playFirstPicture();
        }
        else
            bringMascot(playRandomQuip);
    }

    /// <summary>He wears what suits the place.</summary>
    void Dress(string place)
    {
        RigPlayer ridar = MiniMascot.Object.GetBelow<RigPlayer>(inactiveToo: true)!;
        ridar.Skin = ridar.Rig!.HasSkin(place) ? place : null;
    }

    void handleModalClose(MonoModal modal)
    {
        if (!IsClosed)
            checkEpisodeQuip();
        else
            OnModalClose -= handleModalClose;
    }

    public void tapMascot()
    {
        if (_isTalking)
            MiniMascot.playAnimation(Rng.Pick(["greet", "laugh", "cheer"]));
        else
            playRandomQuip();
    }

    /// <summary>Something about the place, and nothing twice in a row. Who has found nothing yet is told what there is to find.</summary>
    void playRandomQuip()
    {
        if (activeVuzavovi is not { } episode)
            return;
        string text = NoPiecesYet;
        if (_lastPlayedQuipKey.Length > 0 || episode.exchangeNode.getReq().progress() > 0)
            text = TypeSelect.Select("bingo_episode_quips")?.where("episode_id", "=", episode.exchangeNode.typeId).where("text", "!=", _lastPlayedQuipKey).weightedRandom("weight")?.getString("text") ?? "";
        if (text.Length == 0)
            return;
        if (_lastPlayedQuipKey.Length == 0)
            new Sequence().Owner(this).AppendInterval(BeforeHello).Append(static () => RidarVoice.Say("hello"));
        _lastPlayedQuipKey = text;
        _isTalking = true;
        MiniMascot.playAnimation("talk");
        MiniMascot.PlayLocalizationAbove(text, () => _isTalking = false);
    }

    public override void disableModal()
    {
        base.disableModal();
        MiniMascot.forceEndDialog();
        MiniMascot.animateOut(immediate: true);
    }

    public override void enableModal()
    {
        base.enableModal();
        if (_openModalsCount > 0 && !_eventsZoomed && Context.Get<ZEMBContext>() is { isContextUnloading: false })
            bringMascot(playIntroSound: false);
    }
}
