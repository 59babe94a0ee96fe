namespace GameServer;

/// <summary>A reply as it goes out.</summary>
sealed class Answer : Room
{
    public Answer(Map reply) => Json.Write(this, reply);
}
