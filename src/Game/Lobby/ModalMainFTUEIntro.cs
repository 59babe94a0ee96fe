using static Common.Constants.Tutorial;

namespace Ridar;

/// <summary>The first thing that new players see of the carnival: its curtain opens, and Ridar invites them to a round.</summary>
public sealed class ModalMainFTUEIntro : MonoModal
{
    [Field] SharedMascot _mascot;
    [Field] SceneObject _mascotAnchor;
    [Field] AnimationSequenceSkeleton _doorTransition, _entranceBG;

    /// <summary>From back to front: the ground, Ridar with what he says, and the curtain.</summary>
    [Field] Group _entranceBGCanvas, _mascotBlurbCanvas, _doorCanvas;
    [Field] int _canvasOffset = 6;
    [Field] float _startDelay = 0.5f;
    [Field] Sound? _ftueDoorSlideSfx, _ftueIntroSfx;

    public static Task Make(Action<ModalMainFTUEIntro>? initialization = null, string prefabkey = "modal_main_ftue_intro") => Make<ModalMainFTUEIntro>(initialization, prefabkey);

    public override void make()
    {
        base.make();
        int order = CanvasManager.GetSortOrderForLayer(layer) + _canvasOffset;
        (_entranceBGCanvas.Order, _doorCanvas.Order) = (order, order + 2);
        _mascot.setData(new(_mascotAnchor, layer, facing: SharedMascot.Facing.Left));
        _mascotBlurbCanvas.Order = order + 1;
        _doorTransition.skeleton.Play("idle", loop: true);
        ZEMBTutorials.LogStart(MainFtue.Key);
        OpenDoor();
    }

    /// <summary>Nobody should miss it behind the loading screen.</summary>
    async void OpenDoor()
    {
        while (SharedLoadingScreenController.hasOpenScreen)
            await Await.Callback(static done => Game.WaitOneFrame(done));
        if (IsClosed)
            return;
        _ = new Sequence().Owner(this).AppendInterval(_startDelay).AppendSound(_ftueDoorSlideSfx).Append(_doorTransition.play("open")).AppendSound(_ftueIntroSfx)
            .Append(_mascot.playAnimation("cheer")).Join(_entranceBG.play("intro"))
            .Append(() => _entranceBG.skeleton.Play("idle", loop: true)).Append(Invite);
    }

    void Invite() => _mascot.playLocalizationButton(MainFtue.LocalizationIntro, MainFtue.LocalizationIntroButton, () =>
    {
        ZEMBTutorials.LogStep(MainFtue.Key, MainFtue.StepIntroButtonPressed);
        if (Features.Of<IBeforeFirstRound>().FirstOrDefault(static game => game.IsReady) is { } game)
            PlayBefore(game);
        else
            BeginRound();
    });

    void BeginRound() => Helpers.StartBingoGame(BingoGameTypes.Episodic, MainFtue.FTUEBingoGameId, 1, refused: () => _mascot.forceEndDialog(Invite));

    /// <summary>The curtain falls, and rises again for another game.</summary>
    async void PlayBefore(IBeforeFirstRound game)
    {
        await _mascot.animateOut();
        await _doorTransition.play("close");
        if (IsClosed)
            return;
        _entranceBGCanvas.Object.Active = false;
        Task played = game.Play();
        await _doorTransition.play("open");
        if (IsClosed)
            return;
        _doorTransition.Object.Active = false;
        await played;
        if (IsClosed)
            return;
        _entranceBGCanvas.Object.Active = true;
        _ = _mascot.animateIn(playIntroSound: false);
        BeginRound();
    }

    /// <summary>There is no way around the first round but out of the game.</summary>
    protected override void processInput() => Helpers.AskToQuit(CanvasManager.Layer.TopMost);

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
