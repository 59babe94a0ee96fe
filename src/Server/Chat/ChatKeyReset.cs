namespace GameServer;

/// <summary>A new key for the chat. The key itself follows from the time and goes out with the row.</summary>
sealed class ChatKeyReset : Command
{
    protected override void Run() => Me.Personal["chat_key_time"] = Now;
}
