/*
 * Plays the player's progress on the road, step by step, and claims the prizes on the way. make
 * reads the road's row, sets out the avatars at the step last confirmed and starts Walk, which
 * runs the intro while Confirm asks the server who has dropped out. Walk then repeats Step until
 * _lastClaimedStreak has caught up with _currentStreak or the player's fall has been shown. Step
 * moves _currentNode and _previousNode on, lets UpdateAvatars choose who leaves, and awaits
 * AnimateTransition before it shows a prize.
 */
namespace Ridar;

/// <summary>
/// The road of prizes. It walks the player from the step that was last seen to the one that was reached, with a prize here and
/// there, while others fall; or it is the player who falls.
/// </summary>
public sealed class ModalMirrendo : MonoModal
{
    public const string Key = "modal_mirrendo";

    const float GroundScale = 1.5f, ContentScale = 1.25f, GroundTime = 0.5f, FadeTime = 0.2f, ContentAt = 0.25f, ContentTime = 0.25f, PlaneWay = 1000, PlaneFloat = 20;
    const float LandsAt = 0.4f, LeaveTime = 0.5f, LeaveFade = 0.4f, BeforeFail = 1;
    const int Hops = 5;

    /// <summary>
    /// The player and the run whose users have been fetched. Being static, it outlives the window,
    /// so a second opening needs no new request; another player or another run doesn't match it.
    /// </summary>
    static (string Player, int Road)? _known;

    /// <summary>Before the first step, and at each; the last is the final one.</summary>
    [Field] VuzavoviMirrendoNode _startNode;
    [Field] List<VuzavoviMirrendoNode> _nodes;
    [Field] VuzavoviMirrendoNodeFinal _finalNode;
    [Field] Template _avatarPrefab;
    [Field] Group _contentCanvas, _backgroundGroup;
    [Field] Countdown _timer;
    [Field] SceneObject _planeTransform, _avatarAnimationParent, _avatarOffscreenTarget;
    [Field] Button _closeButton;
    [Field] Sound _introSfx, _avatarIntroSfx, _avatarJumpSfx, _avatarFallSfx;
    [Field] float _avatarJumpInterval = 0.15f, _avatarFallInterval = 0.15f, _afterPlayerJumpDelay = 0.3f;

    readonly OrderedDictionary<string, VuzavoviMirrendoAvatar> _avatarMap = [];
    readonly List<VuzavoviMirrendoAvatar> _removedAvatars = [];
    List<string> _removedIds = [];
    VexmorRow _mirrendoPRow = null!;
    VuzavoviMirrendoAvatar _playerAvatar = null!;
    VuzavoviMirrendoNode _currentNode = null!, _previousNode = null!;
    /// <summary>
    /// _lastClaimedStreak is the step on which the avatars stand on screen. It starts at
    /// streak_confirmed and grows by one in Step, while the other two streaks mirror the row.
    /// </summary>
    int _currentStreak, _previousStreak, _lastClaimedStreak, _currentNodeDisplayCount;
    bool _animatedPlayerFall;

    static ModalMirrendo() => Statics.OnReset(static () => _known = null);

    /// <summary>The server has told who has fallen.</summary>
    public event Action? onConfirmComplete;

    /// <summary>The others on the player's road are known by name and picture.</summary>
    public static bool GotUserInfo => Mirrendo.GetActiveMirrendo(skipCompleted: false) is { } road && _known == (Game.Me!.id, road.getInt("scheduler_id"));

    /// <summary>The player is out of it, and is still to see that.</summary>
    bool HasEnded => _currentStreak < _previousStreak;

    public static Task Make(Action<ModalMirrendo>? initialization = null, string prefabKey = Key) => Make<ModalMirrendo>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // Without an unfinished road the fields below would stay null, so nothing after this may
        // run.
        if (Mirrendo.GetActiveMirrendo(skipCompleted: true) is not { } road)
        {
            close();
            return;
        }
        _mirrendoPRow = road;
        ReadStreaks();
        _lastClaimedStreak = road.getInt("streak_confirmed");
        SetUpAvatars();
        _finalNode.setUpInfo(road);
        // Comes after setUpInfo, which gives the final node the row that the handler reads.
        onConfirmComplete += _finalNode.updateInfoAfterConfirm;
        HideWayBehind();
        if (!GotUserInfo)
            MeetOthers();
        if (road.getInt("launch_seen") == 0)
            _ = new Server.MirrendoLaunchSeen(road.type!.id);
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.Mirrendo.Key, TutorialEnding.Known);
        closeAt(road.getInt("end_time"), _timer);
        Walk();
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_mirrendo");

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    void ReadStreaks() => (_currentStreak, _previousStreak) = (_mirrendoPRow.getInt("current_streak"), _mirrendoPRow.getInt("previous_streak"));

    async void MeetOthers()
    {
        (string, int) road = (Game.Me!.id, _mirrendoPRow.getInt("scheduler_id"));
        await new Server.MirrendoUserDataSync(_mirrendoPRow.type!.id);
        // Stores the key taken before the wait, so a change of player or run in the meantime isn't
        // marked as known. This is done even if the window has closed, as the next one can use it.
        _known = road;
        if (Exists(this))
            foreach (VuzavoviMirrendoAvatar avatar in _avatarMap.Values)
                avatar.gotUserInfo();
    }

    void SetUpAvatars()
    {
        _currentNodeDisplayCount = DisplayCount(_lastClaimedStreak);
        // Steps count from 1 and the list from 0: streak 3 stands on _nodes[2], and streak 0 on
        // the start node.
        _currentNode = _lastClaimedStreak < 1 ? _startNode : _nodes[_lastClaimedStreak - 1];
        _playerAvatar = MakeAvatar(Game.Me!.id, isKnown: true);
        List<string> walkers = Mirrendo.Walkers(_mirrendoPRow);
        foreach (string id in walkers.Take(_currentNodeDisplayCount))
            _avatarMap[id] = MakeAvatar(id, GotUserInfo);
        // Only as many avatars are made as the step displays, but the node gets the full number of
        // walkers for its tooltip. They are placed at once, since nobody jumps yet.
        _currentNode.initialize([.. _avatarMap.Values], _playerAvatar, placeAvatars: true, isCurrent: true, walkers.Count);
        (_currentNode as VuzavoviMirrendoNodePinata)?.hidePinata();
    }

    VuzavoviMirrendoAvatar MakeAvatar(string id, bool isKnown)
    {
        VuzavoviMirrendoAvatar avatar = _avatarPrefab.Create(_avatarAnimationParent).Get<VuzavoviMirrendoAvatar>()!;
        avatar.initialize(id, showLoadingSpinner: !isKnown);
        avatar.setAnimationParents(_avatarAnimationParent, _avatarOffscreenTarget);
        return avatar;
    }

    /// <summary>
    /// Streak 0 has no row of its own here and uses that of step 1. If no row matches, nobody but
    /// the player is shown.
    /// </summary>
    static int DisplayCount(int streak) =>
        TypeSelect.Select("mirrendo_nodes")!.FirstOrDefault(node => node.getInt("streak_number") == Math.Max(1, streak))?.getInt("avatar_display") ?? 0;

    void HideWayBehind()
    {
        if (_lastClaimedStreak > 0)
            _startNode.nodeGroup.Alpha = 0;
        // Stops short of the node on which the player stands: at streak 3, _nodes[0] and _nodes[1]
        // are hidden and _nodes[2] stays.
        for (int i = 0; i < _lastClaimedStreak - 1; i++)
            _nodes[i].nodeGroup.Alpha = 0;
    }

    /// <summary>One step after the other, until the player stands where the rounds have led.</summary>
    async void Walk()
    {
        bool goesOn;
        using (Hurry.Through(this))
        using (Hold())
        {
            _closeButton.Interactable = false;
            // Starts before the intro and is awaited after it, so the wait for the server is
            // covered by the animation. With no step to make and no fall to show, nothing is asked
            // and the walk is skipped.
            Task<bool> confirmed = _lastClaimedStreak < _currentStreak || HasEnded ? Confirm() : Task.FromResult(false);
            await Intro();
            goesOn = await confirmed;
            // With 2 confirmed and a current streak of 4, this runs for steps 3 and 4. After a
            // loss it goes on until the fall has been played, which Leave records in
            // _animatedPlayerFall.
            while (goesOn && !IsClosed && (_lastClaimedStreak < _currentStreak || HasEnded && !_animatedPlayerFall))
                goesOn = await Step();
        }
        if (IsClosed)
            return;
        _closeButton.Interactable = true;
        if (_animatedPlayerFall)
        {
            await ModalMirrendoFail.Make();
            close();
        }
        else if (goesOn && _lastClaimedStreak == Mirrendo.GetMirrendoGrandPrizeTypeRow(_mirrendoPRow)?.getInt("streak_number"))
            close();
    }

    /// <summary>Asks who has fallen meanwhile.</summary>
    async Task<bool> Confirm()
    {
        ServerRequest reply = await new Server.MirrendoConfirmProgress(_mirrendoPRow.type!.id);
        if (!reply.wasSuccessful || !Exists(this))
            return false;
        _removedIds = (reply.parsed!.GetValueOrDefault("removed_avatars") as List<object?> ?? []).ConvertAll(Values.Text);
        // The streaks are read again after the reply, so that the loop in Walk goes by the row as
        // it stands now. A failed reply leaves them alone and ends the walk before its first step.
        ReadStreaks();
        onConfirmComplete?.Invoke();
        return true;
    }

    async Task Intro()
    {
        SceneObject ground = _backgroundGroup.Object, content = _contentCanvas.Object;
        (_backgroundGroup.Alpha, _contentCanvas.Alpha, ground.Scale, content.Scale) = (0, 0, new(GroundScale), new(ContentScale));
        float place = _planeTransform.Offset.X;
        // The plane begins 1000 to the left of its place and flies back to it in the intro.
        _planeTransform.Offset = _planeTransform.Offset with { X = place - PlaneWay };
        await new Sequence().Owner(this).AppendSound(_introSfx).AppendSound(_avatarIntroSfx)
            .Append(ground.ScaleTo(1, GroundTime).Ease(Ease.OutCubic)).Join(_backgroundGroup.FadeTo(1, FadeTime).Ease(Ease.Linear))
            .Insert(ContentAt, content.ScaleTo(1, ContentTime).Ease(Ease.OutCubic)).Insert(ContentAt, _contentCanvas.FadeTo(1, ContentTime).Ease(Ease.Linear))
            .Insert(ContentAt, _planeTransform.OffsetXTo(place, GroundTime).Ease(Ease.OutCubic));
        // This loop has no end, so awaiting it would hang the intro. The window owns it, and
        // OnDestroy kills it.
        _ = _planeTransform.OffsetYTo(PlaneFloat, 1).Relative().Ease(Ease.InOutCirc).Loops(-1, LoopKind.YoYo).Owner(this);
        Rest();
    }

    void Rest()
    {
        _playerAvatar.animateIdleBounce();
        foreach (VuzavoviMirrendoAvatar avatar in _avatarMap.Values)
            avatar.animateIdleBounce();
    }

    /// <summary>Takes what the next step has while everybody goes there. False when the server has refused it.</summary>
    async Task<bool> Step()
    {
        int step = _lastClaimedStreak + 1;
        // A step that was won before the loss is still walked and claimed. With 2 confirmed, a
        // previous streak of 3 and a current one of 0, step 3 is claimed, and step 4 is the one
        // where the player falls.
        bool falls = HasEnded && _previousStreak < step;
        using Held numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        // The claim is made before the animation and awaited after it, so both run side by side.
        // Until then updates are paused through numbers, which is handed over to the prize window
        // if there is a prize.
        Server.MirrendoClaim? claim = falls ? null : new(_mirrendoPRow.type!.id, step);
        (_previousNode, _currentNode, _lastClaimedStreak) = (_currentNode, _nodes[step - 1], step);
        UpdateAvatars();
        await AnimateTransition(falls);
        ServerRequest? reply = claim == null ? null : await claim;
        // A fall has no reply and counts as going on, as does a claim that succeeds without a
        // payout. Only a reply that failed gives false.
        if (IsClosed || reply is not { wasSuccessful: true } || Helpers.ServerRequestPayout(reply) is not { tokens.Count: > 0 } prize)
            return reply?.wasSuccessful != false;
        await ModalItemsReceived.Make(prize, numbers.HandOver(), prefabKey: "modal_items_received_mirrendo");
        return true;
    }

    /// <summary>Fewer are seen from step to step: of those who stand here the ones go whom the server has named.</summary>
    void UpdateAvatars()
    {
        // The old count is read before the new one is assigned: from 12 shown to 8 gives 4
        // leaving. While the player is still in, the count goes straight to that of
        // _currentStreak, so over several steps the others leave at the first one.
        int leaving = _currentNodeDisplayCount - (_currentNodeDisplayCount = DisplayCount(HasEnded ? _lastClaimedStreak : _currentStreak));
        _removedAvatars.Clear();
        // An id that isn't on display removes nothing and uses up no place, so the order of the
        // server's list decides which of the visible ones go.
        foreach (string id in _removedIds)
            if (_removedAvatars.Count < leaving && _avatarMap.Remove(id, out VuzavoviMirrendoAvatar? gone))
                _removedAvatars.Add(gone);
        // Comes after the removal, so that those who stay move up into the first slots, while
        // those who go keep the drift ranges of the step behind. Nobody is placed, because the
        // jump brings them there.
        _currentNode.initialize([.. _avatarMap.Values], _playerAvatar, placeAvatars: false, isCurrent: true, _currentNodeDisplayCount);
    }

    async Task AnimateTransition(bool falls)
    {
        _playerAvatar.stopIdleBounce();
        foreach (VuzavoviMirrendoAvatar avatar in _avatarMap.Values.Concat(_removedAvatars))
            avatar.stopIdleBounce();
        Sequence all = new Sequence().Owner(this).Insert(LandsAt, _currentNode.avatarHopReaction(Hops));
        if (!falls)
            _ = all.InsertSound(0, _avatarJumpSfx).Insert(0, _playerAvatar.animateToNodeJump()).Insert(LandsAt, _currentNode.animateCollection());
        // The others jump one by one after the player: with the default delays at 0.3, 0.45 and
        // 0.6 seconds.
        float at = _afterPlayerJumpDelay;
        foreach (VuzavoviMirrendoAvatar avatar in _avatarMap.Values)
        {
            _ = all.Insert(at, avatar.animateToNodeJump());
            at += _avatarJumpInterval;
        }
        Leave(all, falls, at);
        await all.AppendInterval(_afterPlayerJumpDelay);
        if (IsClosed)
            return;
        if (!falls)
            _playerAvatar.setAvatarParentToNode();
        // The jump leaves the avatars under the shared animation parent. They are moved under
        // their slots so that they go along with the node from here on.
        foreach (VuzavoviMirrendoAvatar avatar in _avatarMap.Values)
            avatar.setAvatarParentToNode();
        Rest();
    }

    /// <summary>Who doesn't come along falls, and the step behind goes when nobody stands there any more.</summary>
    void Leave(Sequence all, bool falls, float isEmptyAt)
    {
        // The player falls first, if at all, and the others follow at intervals: with the defaults
        // at 0.15 and 0.3 seconds, or from 0 if the player stays in.
        float at = 0;
        if (falls)
        {
            _animatedPlayerFall = true;
            RidarVoice.Say("oh-no");
            all.InsertSound(0, _avatarFallSfx).Insert(0, _playerAvatar.animateFall());
            at = _avatarFallInterval;
        }
        foreach (VuzavoviMirrendoAvatar avatar in _removedAvatars)
        {
            all.Insert(at, avatar.animateFall());
            at += _avatarFallInterval;
        }
        // Takes the later of the two times, so the step behind doesn't leave before the last jump
        // and the last fall have begun.
        at = MathF.Max(at, isEmptyAt);
        SceneObject left = _previousNode.Object;
        // The start node slides out to the left by its own width; other nodes use their own
        // animateOut.
        all.Insert(at, _previousNode != _startNode ? _previousNode.animateOut()
            : new Sequence().Append(left.OffsetXTo(-left.Size.X, LeaveTime).Relative().Ease(Ease.InCubic)).Join(_previousNode.nodeGroup.FadeTo(0, LeaveFade).Ease(Ease.Linear)));
        // The empty callback only stretches the sequence to at least a second after the step
        // behind starts to leave, so the fall can be seen before the fail window opens.
        if (falls)
            all.Insert(at + BeforeFail, static () => { });
    }
}
