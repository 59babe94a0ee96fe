/*
 * Works through one achievement group: scan finds the lowest unclaimed group_sequence and has the
 * claimer watch the unclaimed rows that share it, and the last of them to be claimed starts the
 * next scan.
 */
namespace Ridar;

public sealed partial class AchievementClaimer
{
    /// <summary>Watches one step of a group after the other: all achievements that share the lowest number of those that are left.</summary>
    public sealed class AchievementGroupListener
    {
        readonly List<AchievementPender> _penders = [];
        readonly TypeRow _achievementGroup;

        public AchievementGroupListener(AchievementClaimer claimer, TypeRow achievementGroup)
        {
            (this.claimer, _achievementGroup) = (claimer, achievementGroup);
            scan();
        }

        public AchievementClaimer claimer { get; }
        internal IReadOnlyList<AchievementPender> penders => _penders;

        void scan()
        {
            if (NextAchievementInGroup(_achievementGroup.id) is not { } next)
                return;
            // With unclaimed sequences 1, 1 and 2, both rows of 1 are watched and 2 waits.
            foreach (TypeRow achievement in OfGroup(_achievementGroup.id).Where(row => row.getInt("group_sequence") == next.getInt("group_sequence") && !IsClaimed(row)).ToArray())
                claimer.Watch(achievement, _penders, () =>
                {
                    // Watch removes the claimed pender before it calls this, so zero means that
                    // the step is done.
                    if (_penders.Count == 0)
                        scan();
                });
        }
    }
}
