namespace Engine;

/// <summary>A text in a template: where it stands, for messages, and where its references are seen from.</summary>
sealed record Given(string Text, string File, int Line, ObjectNode? From = null, Ids? Ids = null)
{
    /// <summary>Paths in the text start from this object.</summary>
    public ObjectNode? From { get; set; } = From;

    public override string ToString() => Text;
}
