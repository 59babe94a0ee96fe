/*
 * Plays the reveal of the day's item. tapItemExchange claims the item from the server and, on
 * success, enters StateItemRevealing, whose animation ends in StateItemRevealed, which shows the
 * name, the points and the progress. Both that path and a refusal end in Finish. From the tap
 * until Finish, _isRevealing is set, which keeps setCollectionRow and updateCurrentCollectionItem
 * from changing what is being animated.
 */
namespace Ridar;

// Revealing the item of the day.
public sealed partial class SharedTeamsDailyCollection
{
    const float AfterFirst = 0.55f;

    [Field] SceneObject _flyTo;
    [Field] Image _revealingIcon;
    [Field] MLDisplay _teamPointsDisplay;
    [Field] Particles _revealParticles;
    [Field] Sound _revealSfx, _teamPointsSfx;

    float _revealDurationMod = 1;

    public async void tapItemExchange()
    {
        if (_isRevealing || _collectionItemExchange == null)
            return;
        _isRevealing = true;
        _revealButton.invite(false);
        _symbols.Close();
        // The points would otherwise jump to the new sum as soon as it arrives; AddPoints sets
        // them when its animation gets there.
        UnfollowPoints();
        onRequestPause?.Invoke();
        // Claims and boost are read before the request, since they may have changed once the reply
        // is in, and the points shown are those of this claim.
        int before = _collectionItemExchange.vexmorRow.getInt("claims");
        float boost = Game.Me!.alliance?.booster?.getFloat("boost") ?? 1;
        ServerRequest reply = await _collectionItemExchange.claim();
        if (!Exists(this))
            return;
        if (!ModalMessage.TellsRefusal(reply))
            toState<StateItemRevealing>(new() { ["points"] = isOnTeam ? PointsAt(before, boost) : 0, ["isFirst"] = before == 0 });
        else
        {
            Log.Error($"SharedTeamsDailyCollection error in server exchange. Code: {reply.code}");
            Finish();
        }
    }

    void Finish()
    {
        // Cleared first, because setupTeamInfo and updateCurrentCollectionItem hold back while it
        // is set.
        _isRevealing = false;
        FollowPoints();
        setupTeamInfo();
        updateSymbols();
        updateCurrentCollectionItem();
        onReleasePause?.Invoke();
    }

    sealed class StateItemRevealing : MonoState<SharedTeamsDailyCollection>
    {
        public override void enter(Map? parameters = null)
        {
            SharedTeamsDailyCollection panel = _m;
            // Tweens and intervals add up to 4 times d: 4 seconds for the first reveal on this
            // panel, and 2.2 for later ones, when the factor is 0.55.
            float d = panel._revealDurationMod;
            SceneObject icon = panel._revealingIcon.Object;
            panel._symbols.ShowAmounts();
            panel._symbols.FlyTo(panel._flyTo, d);
            new Sequence().Owner(panel).AppendInterval(d).AppendSound(panel._revealSfx)
                .Append(icon.ScaleTo(0.6f, 2 * d).Ease(Ease.InSine)).Join(panel._revealingIcon.DOFlashWhite(1.8f * d))
                .Join(icon.ShakePosition(new(15, 15, 0), 2 * d, randomness: 80))
                .Append(panel._revealParticles.Restart).Append(icon.ScaleTo(1, 0.5f * d).Ease(Ease.InOutElastic)).AppendInterval(0.5f * d)
                .Append(() =>
                {
                    panel._revealDurationMod = AfterFirst;
                    panel.toState<StateItemRevealed>(parameters);
                });
        }
    }

    sealed class StateItemRevealed : MonoState<SharedTeamsDailyCollection>
    {
        public override void enter(Map? parameters = null)
        {
            SharedTeamsDailyCollection panel = _m;
            panel._itemName.Value = panel._dailyItemName;
            double points = Convert.ToDouble(parameters!["points"]);
            Sequence sequence = new Sequence().Owner(panel);
            if (points > 0)
                AddPoints(sequence, panel, points);
            // The claim is already through, so progressPercent is the new value and the bar runs
            // up to it from what it showed before. Before teams open, the bar of prize 3 takes the
            // place of the week's.
            sequence.Append(panel._teamsUnlocked ? panel._weeklyProgressFill.FillTo(WeeklyPrize(2)?.getReq().progressPercent ?? 0, 0.5f).Ease(Ease.OutSine)
                : panel._ftueProgressFill.FillTo(ZobrikPrize.getReq().progressPercent, 0.5f).Ease(Ease.OutSine));
            foreach (SceneObject day in panel._dayTray.Object.Children)
                if (day.Get<VuzavoviTeamsCollectionDay>() is { } marker)
                    sequence.Join(marker.animateCollection());
            sequence.Append(() =>
            {
                panel.Finish();
                panel.syncTournaments();
                panel.checkForWeeklyCollectionClaims();
            });
        }

        static void AddPoints(Sequence sequence, SharedTeamsDailyCollection panel, double points)
        {
            MLDisplay display = panel._teamPointsDisplay;
            display.fillDisplay(Helpers.CreatePayoutVXM("currencies", 35, "+=", (int)points));
            display.Object.Scale = default;
            display.Object.Active = true;
            sequence.AppendSound(panel._teamPointsSfx).Append(display.Object.ScaleTo(1, 0.5f).Ease(Ease.OutSine)).AppendInterval(0.6f)
                .Append(() => ABAnimation.BurstArc(new Sequence().Owner(panel), "teams/points", display.Object, panel._teamPoints.Object, 8, 0.5f, 0.06f))
                .Append(display.Object.ScaleTo(0, 0.3f)).AppendInterval(0.4f)
                .Append(() =>
                {
                    display.Object.Active = false;
                    // FollowPoints has not run again yet, so the sum is set by hand here; a team
                    // left meanwhile gives 0.
                    panel._teamPoints.setValue(Game.Me!.alliance?.teamPoints ?? 0, 0.4f);
                });
        }
    }
}
