using System.Numerics;

namespace Ridar;

/// <summary>
/// The lobby: the place where the player is, with its podium in the light, the picture whose pieces they look for, and Ridar, who has
/// something to say. Around it stands what else there is to do. What happens here is a <see cref="LobbyPart"/> each; the places that features
/// have fill themselves, see <see cref="LobbySlot"/>.
/// </summary>
public sealed class ModalLobby : MonoModal, IPregameStage, ITeachesWildPieces, IShowsCardSettings
{
    const float DropHeight = 1000, DropTime = 1, TooltipTime = 3, LookAround = 10;

    [Field] MusicPlayListDefinition? _defaultLobbyMusic;

    /// <summary>Everything but the place itself.</summary>
    [Field] Group _contentGroup;
    [Field] Scenery _lobbyBackground;

    [Field] SceneObject _episodeAnchor, _episodeShadow;

    /// <summary>Leads to the rooms of the last episode, once all are finished.</summary>
    [Field] SceneObject _playOn;
    [Field] AnimationSequenceSkeleton _spotLights;
    [Field] Sound? _spotLightsDown, _spotLightsUp, _podiumFallSound;
    [Field] SceneObject _settingsButtonTransform;
    [Field] FeatureIconTutorialController _iconUnlockTutorialController;

    Exchanges _bingoEpisodeExchange = null!;
    Vector3 _episodeAnchorStartPos;

    /// <summary>Where the lobby is, and for which episode.</summary>
    string _place = "";
    ExchangeNode _placeOf = null!;
    TickingTimer? _days;

    /// <summary>What stands on the podium.</summary>
    VuzavoviBingoEpisode? _vuzavovi;

    /// <summary>The windows that were open when the lobby was made, itself included.</summary>
    int _openModalsCount;

    /// <summary>The episode that can be played; null when there is none left.</summary>
    public VuzavoviBingoEpisode? activeVuzavovi { get; private set; }
    public FeatureIconTutorialController iconUnlockTutorialController => _iconUnlockTutorialController;

    /// <summary>No window lies over it.</summary>
    public bool liesOpen => OpenModals.Count == _openModalsCount;

    /// <summary>An episode is on its way out.</summary>
    public bool isCompleting => EpisodeEnd.isCompleting;

    /// <summary>The player hasn't looked around here yet.</summary>
    public bool isNew => Lessons.isNew;

    public bool hasNewEventRooms => View.eventRooms?.isNew == true;

    LobbyView View => Get<LobbyView>()!;
    LobbyHost Host => Get<LobbyHost>()!;
    LobbyPieces Pieces => Get<LobbyPieces>()!;
    LobbyLessons Lessons => Get<LobbyLessons>()!;
    LobbyEpisodeEnd EpisodeEnd => Get<LobbyEpisodeEnd>()!;

    public static Task Make(Action<ModalLobby>? initialization = null, string prefabKey = "modal_lobby") =>
        Make<ModalLobby>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _openModalsCount = OpenModals.Count;
        _bingoEpisodeExchange = Exchanges.Get(Constants.ExchangeIds.Episodes);
        _episodeAnchorStartPos = _episodeAnchor.Position;
        _episodeShadow.Scale = default;
        if ((Theme?.Music ?? _defaultLobbyMusic) is { } music)
            Context.Get<ContextMusic>()?.pushContextOverride(music);
        Lessons.begin();
        Host.begin();
        createVuzavovi(null);
        View.begin();
        if (ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key))
            ModalMainFTUEIntro.Make();
        OnModalClose += handleWindowClosed;
        _days = new(LookAround, followDay);
        if (Context.Get<ContextQueue>() is { completed: false } queue)
            queue.onQueueComplete += handleQueueComplete;
        else
            handleQueueComplete();
    }

    /// <summary>Makes room for what takes the whole screen, and comes back.</summary>
    public Tween fadeUI(bool visible, float duration) => _contentGroup.FadeTo(visible ? 1 : 0, duration);

    public void playFourCardSettingsToolTip() => TooltipFactory.CreateTooltipText(new StringLocalized("tooltip_4_card_layout_settings").value, _settingsButtonTransform,
        TooltipBase.Orientation.SouthWest, duration: TooltipTime);

    void IPregameStage.playEpisodeCompleteAnimation() => EpisodeEnd.playEpisodeCompleteAnimation();

    void ITeachesWildPieces.playWildPuzzlePieceTutorial() => Lessons.playWildPuzzlePieceTutorial();

    /// <summary>The lights go on.</summary>
    public Sequence spotLightEnter(Action? complete)
    {
        _spotLights.Object.Active = true;
        return new Sequence().Owner(this)
            .AppendSound(_spotLightsDown)
            .Append(_spotLights.play("enter"))
            .Append(() => _spotLights.skeleton.Play("idle", loop: true))
            .Append(complete);
    }

    /// <summary>The lights go out while another screen comes.</summary>
    public Sequence spotLightExit(Action? complete = null) => new Sequence().Owner(this)
        .InsertSound(0, _spotLightsUp)
        .Append(_spotLights.play("exit"))
        .Append(() => _spotLights.skeleton.Play("exit_idle", loop: true))
        .Append(complete);

    static ILobbyTheme? Theme => Features.Of<ILobbyTheme>()
        .Where(static theme => theme is { Background: not null } or { Music: not null }).MaxBy(static theme => theme.IsForHolidays);

    void handleQueueComplete()
    {
        if (!IsClosed)
            ShowWhatCame();
    }

    void ShowWhatCame()
    {
        Pieces.showNewPieces();
        if (ZEMBTutorials.ActiveTutorial == null)
            Lessons.tryPlayWildPuzzlePieceTutorial();
    }

    /// <summary>The lobby lies open again. The lights go on, and what was found meanwhile comes.</summary>
    void handleWindowClosed(MonoModal window)
    {
        if (IsClosed || isCompleting || !liesOpen)
            return;
        if (window is ModalPregame1)
        {
            _spotLights.skeleton.Play("enter");
            _spotLights.skeleton.Queue("idle", loop: true);
            if (ZEMBTutorials.IsActive(Constants.Tutorial.WildPuzzlePiece.Key))
                Lessons.playWildPuzzlePieceTutorial();
        }
        if (Context.Get<ContextQueue>() is not { completed: false })
            ShowWhatCame();
    }

    /// <summary>Puts the player's episode onto the podium. One that follows another falls from above.</summary>
    /// <param name="landed">The podium stands.</param>
    public void createVuzavovi(Action? landed)
    {
        bool falls = _vuzavovi != null;
        _vuzavovi?.Object.Destroy();
        _vuzavovi = activeVuzavovi = null;
        ExchangeNode? node = Helpers.GetCurrentEpisode();
        if (node != null && Helpers.CreatePrefab<VuzavoviBingoEpisode>(node.typeRow.getString("prefab_lobby"), _episodeAnchor) is { } item)
        {
            item.interactableAfterComplete = node == _bingoEpisodeExchange.rootNodes[^1];
            item.initialize(node, EpisodeEnd.playEpisodeCompleteAnimation);
            item.onTap += handleVuzavoviSelected;
            _vuzavovi = activeVuzavovi = item;
            showPlace(node);
        }
        else
        {
            Helpers.CreatePrefab(Constants.PrefabKeys.VuzavoviComingSoon, _episodeAnchor);
            showPlace(_bingoEpisodeExchange.rootNodes[^1]);
        }
        _playOn.Active = activeVuzavovi == null;
        if (falls)
            Drop(landed);
        else
            landed?.Invoke();
    }

    void Drop(Action? landed)
    {
        _episodeAnchor.Position = _episodeAnchorStartPos with { Y = DropHeight };
        SoundPlayer.PlaySoundClip(_podiumFallSound);
        _ = _episodeShadow.ScaleTo(1, DropTime).Ease(Ease.OutBounce).OnComplete(() => _episodeShadow.Scale = default);
        _episodeAnchor.MoveTo(_episodeAnchorStartPos, DropTime).Ease(Ease.OutBounce).OnComplete(landed);
    }

    /// <summary>The whole lobby is where the episode is.</summary>
    void showPlace(ExchangeNode episode)
    {
        (_placeOf, _place) = (episode, PlaceOf(episode));
        _lobbyBackground.Show(_place);
        Host.dress(_place[(_place.LastIndexOf('/') + 1)..]);
    }

    static string PlaceOf(ExchangeNode episode) => Theme?.Background ?? episode.typeRow.getString("background_sprite");

    /// <summary>Whoever stays past midnight is somewhere else then, too.</summary>
    void followDay()
    {
        if (!isCompleting && PlaceOf(_placeOf) != _place)
            showPlace(_placeOf);
    }

    void handleVuzavoviSelected(VuzavoviBingoEpisode item)
    {
        if (item != activeVuzavovi || item.exchangeNode.children.Count == 0 || !canReplay(item.exchangeNode))
            return;
        openRooms(item.exchangeNode);
    }

    /// <summary>Who has finished an episode goes on in the next one, if that has rooms.</summary>
    static bool canReplay(ExchangeNode episode) => !episode.claimed || episode.siblingNext is not { } next || next.children.Count == 0 && next.siblingNext == null;

    public void tapPlayOn() => openRooms(_bingoEpisodeExchange.rootNodes[^1]);

    public async void openRooms(ExchangeNode episode)
    {
        LobbyMainQueue.setPopPreGame(false, null); // who goes there by themselves need not be brought there the next time
        using (Hold())
            await ModalPregame1.Make(episode);
    }

    /// <summary>Out of a lesson, and from the rooms of events to the podium. There is nothing behind that but the desktop.</summary>
    protected override void processInput()
    {
        if (Lessons.leave())
            return;
        if (View.isAtEvents)
            View.zoomInEvents(false);
        else
            Helpers.AskToQuit();
    }

    public override void disableModal()
    {
        base.disableModal();
        Host.leave();
    }

    public override void enableModal()
    {
        base.enableModal();
        if (_openModalsCount > 0)
            Host.comeBack();
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        _days?.dispose();
        OnModalClose -= handleWindowClosed;
        if (Context.Get<ContextQueue>() is { } queue)
            queue.onQueueComplete -= handleQueueComplete;
        SharedTapigator.ClearInstance();
        base.OnDestroy();
    }
}
