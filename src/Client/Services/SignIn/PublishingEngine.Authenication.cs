namespace Ridar;

public sealed partial class PublishingEngine
{
    /// <summary>Finds out who the player is on one platform. By itself it finds nobody.</summary>
    /// <param name="prompt">The player may be asked. Otherwise only who is logged in there already counts.</param>
    public abstract class Authenication(AuthenticationPlatform platform, bool prompt)
    {
        public enum ConnectedState { NotConnected = 0, Connected = 1 }

        string _userId = "", _authKey = "";

        protected AuthenticationPlatform platform { get; } = platform;

        public string platformName => platform.ToString();
        public ConnectedState connectedState { get; private set; }

        internal bool prompts => prompt;

        internal Map credentials => connectedState == ConnectedState.Connected
            ? new() { ["isLoggedIn"] = 1, ["userId"] = _userId, ["authKey"] = _authKey }
            : new() { ["isLoggedIn"] = 0 };

        /// <summary>Calls back once, whoever was found.</summary>
        public virtual void authenticate(Action completion) => completion();

        /// <summary>The game server has let the player in.</summary>
        internal virtual void accepted(PublishingSession session) { }

        /// <summary>The game server knows nobody of that key.</summary>
        internal virtual void forget() => connectedState = ConnectedState.NotConnected;

        protected void Connect(string userId, string authKey) => (connectedState, _userId, _authKey) = (ConnectedState.Connected, userId, authKey);
    }
}
