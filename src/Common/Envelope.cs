namespace Common;

/// <summary>The names of the form fields that every request carries beside a command's own.</summary>
public static class Envelope
{
    public const string Command = "c", Auth = "auth", Version = "v", Build = "b", Time = "_t", Events = "_bd", Stats = "_stats", Signature = "sig";

    /// <summary>One id for each command, the same on every retry, by which the server knows what it has already applied.</summary>
    public const string CommandId = "_cid";

    /// <summary>The command that carries several others, and the field that they are in.</summary>
    public const string Batch = "Batch", Batches = "batches";

    /// <summary>Everybody else waits while a batch is applied.</summary>
    public const int MostInBatch = 100;

    /// <summary>The field of the sign-in with the platforms' credentials: Base64 of their JSON text.</summary>
    public const string Payload = "payload";
}
