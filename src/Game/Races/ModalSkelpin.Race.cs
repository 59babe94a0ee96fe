/*
 * Shows the race the player has joined, from the queue to the result and its reward.
 * StateRaceProgress.with fills the lanes from the record, then either waits for the start or runs
 * the player's racer from the score seen last to the present one. ShowResult follows once the
 * racer has finished or the race is over, and keeps the rank in _place for the claim. The window
 * can close or the state end during an await, so IsClosed or exited is asked before the state or
 * the lanes are changed.
 */
namespace Ridar;

public sealed partial class ModalSkelpin
{
    const float RunTime = 1.5f, PassTime = 0.8f, LaneHeight = 94, QueueTime = 5;
    const int Podium = 3;

    [Field] SceneObject _lanes;
    [Field] Template _lane;
    [Field] Text _finishText, _cupName;
    [Field] Image _cupImage;
    [Field] SharedSkelpinPlacement _placement;
    [Field] SceneObject _hint, _queue, _result, _claimButton, _continueButton;
    [Field] Countdown _start;
    [Field] TextLocalized _queueText;
    [Field] Button _refundButton;

    /// <summary>The prizes on the way to the finish of the grand final, there and along its lanes.</summary>
    [Field] SceneObject _finalMilestones, _laneMilestones;
    [Field] Template _milestone;
    [Field] TextLocalized _resultText;
    [Field] Template _confetti;
    [Field] Sound? _runSfx, _finishSfx;

    /// <summary>In which the player's racer came to the finish.</summary>
    int _place;

    public async void tapClaimForConcludedCup()
    {
        // Hidden at once, so that a second tap can't claim again while the first is under way; it
        // comes back only if the claim fails.
        _claimButton.Active = false;
        ServerRequest reply;
        using (Hold(atMost: 10))
        {
            reply = await new Server.SkelpinRewardClaim(Scheduler);
            if (reply.wasSuccessful && !IsClosed)
                await _placement.playRewardSequence(_cup, _place);
        }
        // Comes before the test for a closed window, so what was claimed is shown even if the
        // player has closed it meanwhile.
        if (reply.wasSuccessful)
            await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply));
        if (IsClosed)
            return;
        if (reply.wasSuccessful)
            tapPostCupContinue();
        else
            _claimButton.Active = true;
    }

    public async void tapPostCupContinue()
    {
        _continueButton.Active = false;
        ServerRequest reply = await new Server.SkelpinRemoveFromCup();
        if (IsClosed)
            return;
        // On success the player is out of the cup. If end_time still lies ahead the window loads
        // anew, otherwise it closes.
        if (!reply.wasSuccessful)
            _continueButton.Active = true;
        else if (Skelpin.SkelpinRow!.getInt("end_time") > ServerTime.Now)
            toState<StateLoading>();
        else
            close();
    }

    /// <summary>Out of the queue, before the race begins.</summary>
    public async void tapRefund()
    {
        _refundButton.Interactable = false;
        ServerRequest reply = await new Server.SkelpinGetRefund(Scheduler);
        if (!ModalMessage.TellsRefusal(reply) && Helpers.ServerRequestPayout(reply) is { tokens.Count: > 0 } paid)
            await ModalItemsReceived.Make(paid);
        // Loads anew after a refusal too; if the queue is still there, Wait enables the button
        // again.
        if (!IsClosed)
            toState<StateLoading>();
    }

    void ShowMilestones(SceneObject place)
    {
        // The old ones go first, because the same place is filled again after a claim.
        place.DestroyChildren();
        foreach (PayoutsMilestones.PayoutsMilestone each in PayoutsMilestones.Get(Constants.PayoutsMilestones.GrandFinal).milestones)
        {
            VuzavoviSkelpinMilestone shown = _milestone.Create(place).Get<VuzavoviSkelpinMilestone>()!;
            shown.setMilestone(each, namesTarget: place == _finalMilestones);
            // Placed by its share of the final's max_score: a target of 50 out of 200 on a width
            // of 800 lies at 800 * 50 / 200 = 200.
            shown.Object.Offset = new(place.Size.X * each.target / Skelpin.SkelpinGrandBrieTypeRow!.getInt("max_score"), 0);
        }
    }

    /// <summary>What the racer has passed on its way, until nothing is left.</summary>
    async Task ClaimMilestones()
    {
        PayoutsMilestones track = PayoutsMilestones.Get(Constants.PayoutsMilestones.GrandFinal);
        track.updateMilestoneTargets();
        if (!track.claimable)
            return;
        ServerRequest reply = await track.claim();
        if (!reply.wasSuccessful)
            return;
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply));
        if (!IsClosed)
            ShowMilestones(_laneMilestones);
    }

    sealed class StateRaceProgress : MonoState<ModalSkelpin>
    {
        /// <summary>
        /// Refreshes the queue or watches for the end of the race, never both, since with returns
        /// after Wait. exit stops it either way.
        /// </summary>
        TickingTimer? _timer;

        public async void with(TournamentInfoData record)
        {
            bool isFinal = _m._cup.getBool("premium_cup"), waits = Skelpin.SkelpinRow!.getInt("active_tournament_start") > ServerTime.Now;
            (_m._hint.Active, _m._queue.Active, _m._result.Active, _m._laneMilestones.Active) = (!waits && !Skelpin.IsOver, waits, false, isFinal);
            _m._tickets.Active = false;
            (_m._cupName.Value, _m._finishText.Value) = (_m._cup.getStringLocalized("name"), Helpers.Number(_m._cup.getInt("max_score")));
            Helpers.SetContent(_m._cupImage, _m._cup.getRaw("sprite"));
            if (isFinal)
                _m.ShowMilestones(_m._laneMilestones);
            List<SharedSkelpinContestent> lanes = Fill(record);
            if (waits)
            {
                // Nothing has been run yet, so the rest is left out; Begin loads the window anew
                // when the start has come.
                Wait(record);
                return;
            }
            int before = Skelpin.SkelpinRow.getInt("previous_score");
            // The record must contain the player, as First throws when no lane is theirs.
            SharedSkelpinContestent mine = lanes.First(static lane => lane.isMe);
            mine.Object.MoveToFront();
            foreach (SharedSkelpinContestent lane in lanes)
                lane.leavePrize();
            // The order as the player left it: their lane counts with the earlier score, the
            // others with the present one. With 10 before and 40 now against 30 and 20, it starts
            // third, and Run moves it to its place in the record. Equal scores keep the record's
            // order.
            SharedSkelpinContestent[] standing = [.. lanes.OrderByDescending(lane => lane.isMe ? before : lane.score)];
            for (int i = 0; i < standing.Length; i++)
                standing[i].Object.Offset = new(0, -i * LaneHeight);
            mine.setProgress(before);
            // Sent without waiting for the reply, on which nothing here depends.
            _ = new Server.SkelpinCacheRank(Scheduler, mine.rank);

            // The hold lasts just as long as the run; Append(done) ends the await when the
            // sequence gets there.
            using (_m.Hold())
                await Await.Callback(done => Run(lanes, mine, before).Append(done));
            if (exited)
                return;
            foreach (SharedSkelpinContestent lane in lanes.Take(Podium))
                if (lane.hasCompleted)
                    lane.setPrize(null);
            if (isFinal)
                await _m.ClaimMilestones();
            if (exited)
                return;
            // Otherwise the race is still on, and the timer below looks for its end.
            if (mine.hasCompleted || Skelpin.IsOver)
            {
                ShowResult(mine);
                return;
            }
            _timer = new(1, () =>
            {
                if (!Skelpin.IsOver)
                    return;
                // Stops itself first, so that the result is shown once and not at each further
                // tick.
                _timer!.dispose();
                ShowResult(mine);
            });
            await IPlaceReached.Tell(Constants.RollCallLocations.SkelpinModal);
        }

        List<SharedSkelpinContestent> Fill(TournamentInfoData record)
        {
            // Wait calls this again for a longer queue, so the old lanes must go. The new list
            // keeps the order of the leaders, and Run takes the index in it as the final place.
            _m._lanes.DestroyChildren();
            return [.. record.leaders.Select((who, i) =>
            {
                SharedSkelpinContestent lane = _m._lane.Create(_m._lanes).Get<SharedSkelpinContestent>()!;
                lane.setContestentInfo(who, _m._cup);
                lane.setPrize(Vellicorn.getTieredReward(who.absoluteRank, record.tournamentRewardsId));
                lane.Object.Offset = new(0, -i * LaneHeight);
                return lane;
            })];
        }

        /// <summary>The others come one by one, until it begins.</summary>
        void Wait(TournamentInfoData record)
        {
            _m._refundButton.Interactable = true;
            _m._start.countTo(Skelpin.SkelpinRow!.getInt("active_tournament_start"), Begin);
            Tell(record);
            _timer = new(QueueTime, async () =>
            {
                ServerRequest info = await _m.Info();
                // A failed request, or a record without the player, leaves the lanes as they are
                // until the next tick. They are rebuilt only when the number of racers has
                // changed.
                if (exited || !info.wasSuccessful || TournamentInfoData.Make(info.parsed!) is not { hasMe: true } now || now.leaders.Count == record.leaders.Count)
                    return;
                // Replaced, so that the next tick compares with what is shown now and not with the
                // first record.
                record = now;
                Fill(now);
                Tell(now);
            });
        }

        void Begin()
        {
            // From the start on there is no refund. The window loads anew after a delay, 3 unless
            // set otherwise, but not if the state has been left by then.
            _m._refundButton.Interactable = false;
            Helpers.DelayedCallback(_m, () =>
            {
                if (!exited)
                    _m.toState<StateLoading>();
            }, Helpers.settingFloat("skelpin_start_delay", 3));
        }

        void Tell(TournamentInfoData record)
        {
            _m._queueText.setKey(record.leaders.Count == 1 ? "You're the first at the start." : "{0} racers are at the start.", false);
            _m._queueText.apply(record.leaders.Count);
        }

        public override void exit()
        {
            _timer?.dispose();
            base.exit();
        }

        /// <summary>From where the player saw it last to where it is now.</summary>
        Sequence Run(List<SharedSkelpinContestent> lanes, SharedSkelpinContestent mine, int before)
        {
            var run = new Sequence().Owner(_m).AppendInterval(0.6f);
            if (mine.score > before)
            {
                run.Append(mine.showGain(before)).AppendSound(_m._runSfx).Append(mine.doProgress(RunTime));
                // Joined to the racer's run and delayed by 1.5 - 0.8 = 0.7, so the lanes change
                // places in its last part and are in place when RunTime is up. PassTime must
                // therefore not exceed RunTime.
                for (int i = 0; i < lanes.Count; i++)
                    run.Join(lanes[i].Object.OffsetTo(new(0, -i * LaneHeight), PassTime).Ease(Ease.InOutQuad).Delay(RunTime - PassTime));
            }
            else
                run.Append(mine.startRunSequence(3));
            // Depends on the finish and not on a gain, so it plays again when the window is opened
            // again before the player has gone on.
            if (mine.hasCompleted)
                run.AppendSound(_m._finishSfx).Append(() => _m._confetti.Create(_m.Object)).AppendInterval(0.8f);
            return run;
        }

        void ShowResult(SharedSkelpinContestent mine)
        {
            _m._place = mine.rank;
            (_m._hint.Active, _m._result.Active, _m._tabs.Active) = (false, true, false);
            (_m._claimButton.Active, _m._continueButton.Active) = (mine.hasCompleted, !mine.hasCompleted);
            // The arm with the condition must stand before the plain 1, or the grand final's
            // winner would get the common text. Second and third place read the same in all cups.
            _m._resultText.setKey(!mine.hasCompleted ? "The race is over. Next time!"
                : mine.rank switch
                {
                    1 when _m._cup.getBool("premium_cup") => "modal_skelpin_results_first_brix",
                    1 => "You won!",
                    2 => "Second place!",
                    3 => "Third place!",
                    _ => "You made it to the finish!",
                }, true);
        }
    }
}
