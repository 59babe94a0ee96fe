namespace Ridar;

public sealed partial class ModalSkelpin
{
    const float RunTime = 1.5f, PassTime = 0.8f, LaneHeight = 112;

    [Field] SceneObject _lanes;
    [Field] Template _lane;
    [Field] Text _finishText;
    [Field] SceneObject _hint, _result, _claimButton, _continueButton;
    [Field] TextLocalized _resultText;
    [Field] Template _confetti;
    [Field] Sound? _runSfx, _finishSfx;

    public async void tapClaimForConcludedCup()
    {
        _claimButton.Active = false;
        ServerRequest reply = await new Server.SkelpinRewardClaim(Scheduler);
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
        if (!reply.wasSuccessful)
            _continueButton.Active = true;
        else if (Skelpin.SkelpinRow!.getInt("end_time") > ServerTime.Now)
            toState<StateLoading>();
        else
            close();
    }

    sealed class StateRaceProgress : MonoState<ModalSkelpin>
    {
        public async void with(TournamentInfoData record)
        {
            (_m._hint.Active, _m._result.Active) = (true, false);
            _m._lanes.DestroyChildren();
            _m._finishText.Value = Helpers.Number(_m._cup.getInt("max_score"));
            int before = Skelpin.SkelpinRow!.getInt("previous_score");
            List<SharedSkelpinContestent> lanes = [.. record.leaders.Select(who =>
            {
                SharedSkelpinContestent lane = _m._lane.Create(_m._lanes).Get<SharedSkelpinContestent>()!;
                lane.setContestentInfo(who, _m._cup, who.isMe ? TypeSelect.Select("skelpin_rats", Skelpin.SkelpinRow.getInt("rat_id")) : null);
                lane.setPrize(Vellicorn.getTieredReward(who.absoluteRank, record.tournamentRewardsId));
                return lane;
            })];
            SharedSkelpinContestent mine = lanes.First(static lane => lane.isMe);
            SharedSkelpinContestent[] standing = [.. lanes.OrderByDescending(lane => lane.isMe ? before : lane.score)];
            for (int i = 0; i < standing.Length; i++)
                standing[i].Object.Offset = new(0, -i * LaneHeight);
            mine.setProgress(before);
            mine.Object.MoveToFront();
            _ = new Server.SkelpinCacheRank(Scheduler, mine.rank);

            Action release = _m.interactabilityPause(-1);
            await Await.Callback(done => Run(lanes, mine, before).Append(done));
            release();
            if (exited)
                return;
            if (mine.hasCompleted || Skelpin.SkelpinRow.getInt("active_tournament_end") <= ServerTime.Now)
                ShowResult(mine);
            else
                await IPlaceReached.Tell(Constants.RollCallLocations.SkelpinModal);
        }

        /// <summary>From where the player saw it last to where it is now.</summary>
        Sequence Run(List<SharedSkelpinContestent> lanes, SharedSkelpinContestent mine, int before)
        {
            var run = new Sequence().Owner(_m).AppendInterval(0.6f);
            if (mine.score > before)
            {
                run.AppendSound(_m._runSfx).Append(mine.doProgress(RunTime));
                for (int i = 0; i < lanes.Count; i++)
                    run.Join(lanes[i].Object.OffsetTo(new(0, -i * LaneHeight), PassTime).Ease(Ease.InOutQuad).Delay(RunTime - PassTime));
            }
            else
                run.Append(mine.startRunSequence(3));
            if (mine.hasCompleted)
                run.AppendSound(_m._finishSfx).Append(() => _m._confetti.Create(_m.Object)).AppendInterval(0.8f);
            return run;
        }

        void ShowResult(SharedSkelpinContestent mine)
        {
            (_m._hint.Active, _m._result.Active) = (false, true);
            (_m._claimButton.Active, _m._continueButton.Active) = (mine.hasCompleted, !mine.hasCompleted);
            _m._resultText.setKey(!mine.hasCompleted ? "The race is over. Next time!" : mine.rank switch { 1 => "You won!", 2 => "Second place!", 3 => "Third place!", _ => "You made it to the finish!" }, true);
        }
    }
}
