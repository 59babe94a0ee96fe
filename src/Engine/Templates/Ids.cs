namespace Engine;

/// <summary>What the ids of one template name: objects and components. A template placed in another has its own.</summary>
sealed class Ids : Dictionary<string, (ObjectNode Object, ValueNode? Component)>;
