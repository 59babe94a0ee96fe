using GameServer;

namespace GameTests;

/// <summary>Says something in the room of all players, as if a resident sat at a game. The test's server has to allow <see cref="Give"/>.</summary>
static class Resident
{
    public static void Say(Play play, string who, string words, int kind = Constants.Chat.Messages.Default)
    {
        play.Ask(static done => _ = new Looked(_ => done()));
        World world = LookAround.Seen!;
        string room = SocketManager.ChatRooms.Keys.First(static name => name.StartsWith("global/"));
        ChatConnection voice = new(null!, null!, world.Waiting) { Player = who, Language = room.Split('/')[1] };
        world.Chat.Rooms.JoinAll(voice);
        world.Chat.Rooms.Speak(voice, new() { ["room"] = room, ["body"] = words, ["message_id"] = kind });
        world.Chat.Rooms.LeaveAll(voice);
    }

    sealed class Looked(Action<ServerRequest> after) : ServerBase.ServerCommand("LookAround", null, after);

    sealed class LookAround : Command
    {
        public static World? Seen { get; private set; }

        protected override void Run() => Seen = World;
    }
}
