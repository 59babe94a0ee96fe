namespace Ridar;

public sealed partial class LoginRewardGroupsSync
{
    /// <summary>One that the player takes part in, and whether it waits for its time or can be claimed.</summary>
    public sealed class LoginRewardGroup(LoginRewardGroupsSync sync, VexmorRow row, TypeRow type) : TimedRow(row)
    {
        public TypeRow tRow => type;
        public int id => Values.Int(row.storedKey);
        public override int endTime => row.getInt("next_claim_time");

        protected override bool matters => !row.getBool("claimed");

        protected override void becameReady()
        {
            sync.onLoginRewardGroupReady?.Invoke(row);
            if (type.getString("claim_mode") == Background)
                _ = new ServerBase.LoginRewardsGroupClaim2(id);
        }

        protected override void deleted() => sync._loginRewardGroups.Remove(this);
    }
}
