/*
 * Follows SocketManager's connection state with a state machine, so that messages from other
 * players are listened to only while the connection stands. OnCreate starts the socket or waits
 * for BootStrap to finish, and then every change of the connection picks the state of the same
 * name. StateConnected does the work: a "MSG_SYNC" from another player leads through _sync to a
 * MessagesSync request. The events are static and outlive this component, so OnDestroy has to take
 * its handlers back.
 */
namespace Ridar;

/// <summary>
/// Connects the signed-in player with the chat server, and fetches their messages whenever another player's game says that
/// there are new ones.
/// </summary>
public sealed class P2PSync : MonoStateMachine
{
    protected override void OnCreate()
    {
        base.OnCreate();
        if (BootStrap.Complete)
            SocketManager.StartSingleton();
        // It may come on top of the direct call above: StartSingleton returns at once when a
        // socket exists.
        BootStrap.OnComplete += SocketManager.StartSingleton; // before that nobody is signed in
        SocketManager.OnConnectionStateChanged += onConnectionStateChanged;
        // The event tells only of later changes, so the present state is put in by hand.
        onConnectionStateChanged(SocketManager.ConnectionState);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        BootStrap.OnComplete -= SocketManager.StartSingleton;
        SocketManager.OnConnectionStateChanged -= onConnectionStateChanged;
    }

    void onConnectionStateChanged(SocketManager.ConnectionStateType connectionState) => toState(connectionState switch
    {
        SocketManager.ConnectionStateType.Connected => typeof(StateConnected),
        SocketManager.ConnectionStateType.Connecting => typeof(StateConnecting),
        _ => typeof(StateNotConnected),
    });

    public sealed class StateConnected : MonoState<P2PSync>
    {
        readonly Sparingly _sync = new(static () => _ = new ServerBase.MessagesSync(null, afterTime: -1, sendProfiles: false));

        public override void enter(Map? parameters = null) => SocketManager.OnP2PMessage += onP2PMessage;

        public override void exit()
        {
            base.exit();
            // Without this each new connection would add one more handler, and one message would
            // be answered several times.
            SocketManager.OnP2PMessage -= onP2PMessage;
        }

        void onP2PMessage(SocketManager.P2PMessage message)
        {
            if (message.cmd == "MSG_SYNC")
                _sync.Do();
        }
    }

    public sealed class StateNotConnected : MonoState<P2PSync>;

    public sealed class StateConnecting : MonoState<P2PSync>;
}
