/*
 * Ties an achievement's requirement to the claimer's count and to its claim. Begin subscribes;
 * onProgress turns each change of the requirement into one step up or down and, depending on the
 * claim mode, queues a claim or a notice. When the row is recorded as claimed, onUpdate hands the
 * pender back to be disposed of and takes its count away.
 */
namespace Ridar;

public sealed partial class AchievementClaimer
{
    /// <summary>Follows one achievement until the server has recorded its claim.</summary>
    public sealed class AchievementPender
    {
        readonly Action<AchievementPender> _onClaimed;
        readonly VexmorRow _row;
        readonly VexmorMLNode _ml;
        readonly AchievementClaimer _claimer;

        /// <summary>It was achieved when somebody last looked, and its claim is under way.</summary>
        bool _affordable, _claiming;
        /// <summary>
        /// Stops progress that arrives after dispose, and a claim that was still queued then.
        /// </summary>
        bool _disposed;

        internal AchievementPender(AchievementClaimer claimer, VexmorRow row, Action<AchievementPender> onClaimed)
        {
            (_claimer, _row, _onClaimed) = (claimer, row, onClaimed);
            _ml = row.type!.getVXM("requires");
        }

        internal void Begin()
        {
            _row.onUpdate += onUpdate;
            // A first look by hand, so that a requirement already met counts without waiting for a
            // change.
            onProgress(_ml);
            _ml.activateEvents(_claimer._scanFrequency);
            _ml.onProgress += onProgress;
        }

        internal void dispose()
        {
            _disposed = true;
            _ml.dispose();
            _row.onUpdate -= onUpdate;
        }

        void onProgress(VexmorML rule)
        {
            bool met = _ml.canAfford();
            // Only a change passes: met twice in a row counts once, which keeps the claimer's sum
            // right.
            if (met == _affordable || _disposed)
                return;
            _affordable = met;
            if (!met)
            {
                _claimer.onBecomeUnaffordable();
                return;
            }
            _claimer.onBecameAffordable();
            if (_claimer._claimMode == ClaimMode.Automatic)
                claim();
            else if (_claimer._claimMode == ClaimMode.Hybrid && !_row.getBool("toasted"))
                InTurn(done =>
                {
                    _ = new ServerBase.AchievementsToasted(_row.type!.id);
                    _claimer.Tell(_row.type!, done);
                });
        }

        void onUpdate(VexmorRow row)
        {
            if (row.getInt("claimed") != 1)
                return;
            // This may start the next step before the count drops: if that step is already
            // achieved, listeners see 1, 2, 1.
            _onClaimed(this);
            if (!_affordable)
                return;
            _affordable = false;
            _claimer.onBecomeUnaffordable();
        }

        void claim()
        {
            // Set from queueing until the reply, so a requirement that is met, lost and met again
            // meanwhile queues one claim.
            if (_claiming)
                return;
            _claiming = true;
            InTurn(done =>
            {
                if (_disposed) // its context is gone, and the next one looks again
                    done();
                else
                    _ = new ServerBase.AchievementsClaim(_row.type!.id, reply =>
                    {
                        // After a failed reply, the next change from unmet to met can claim again.
                        _claiming = false;
                        if (reply.wasSuccessful)
                            _claimer.Tell(_row.type!, done);
                        else
                            done();
                    });
            });
        }
    }
}
