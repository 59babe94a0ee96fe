namespace Ridar;

public sealed partial class LoginRewardGroupsSync
{
    /// <summary>One that the player takes part in, and whether it waits for its time or can be claimed.</summary>
    public sealed class LoginRewardGroup : StateMachine
    {
        readonly LoginRewardGroupsSync _loginRewardGroupsSync;

        internal LoginRewardGroup(LoginRewardGroupsSync sync, VexmorRow pRow, TypeRow tRow)
        {
            (_loginRewardGroupsSync, this.pRow, this.tRow) = (sync, pRow, tRow);
            pRow.onBeforeDelete += onBeforeDelete;
            detectState();
        }

        public VexmorRow pRow { get; }
        public TypeRow tRow { get; }
        public int id => Values.Int(pRow.storedKey);
        public int endTime => pRow.getInt("next_claim_time");
        public int timeLeft => Math.Max(0, endTime - ServerTime.Now);

        public override void dispose()
        {
            pRow.onBeforeDelete -= onBeforeDelete;
            base.dispose();
        }

        internal void tick() => ((ParentState)state!).onTick();

        void detectState() => toState(timeLeft < 1 ? typeof(StateReady) : typeof(StatePending));

        void becameReady()
        {
            _loginRewardGroupsSync.onLoginRewardGroupReady?.Invoke(pRow);
            toState<StateReady>();
            if (tRow.getString("claim_mode") == Background)
                _ = new ServerBase.LoginRewardsGroupClaim2(id);
        }

        void onBeforeDelete(VexmorRow row)
        {
            _loginRewardGroupsSync._loginRewardGroups.Remove(this);
            dispose();
        }

        abstract class ParentState : State<LoginRewardGroup>
        {
            public virtual void onTick() { }
        }

        sealed class StatePending : ParentState
        {
            public override void onTick()
            {
                if (_m.timeLeft < 1 && !_m.pRow.getBool("claimed"))
                    _m.becameReady();
            }
        }

        sealed class StateReady : ParentState
        {
            VexmorRow _row = null!;

            public override void enter()
            {
                _row = _m.pRow;
                _row.onUpdate += Changed;
            }

            public override void exit()
            {
                _row.onUpdate -= Changed;
                base.exit();
            }

            /// <summary>The server has told the next time.</summary>
            void Changed(VexmorRow row)
            {
                if (_m.timeLeft > 0)
                    toState<StatePending>();
            }
        }
    }
}
