namespace Ridar;

/// <summary>
/// A place in the lobby for something that a feature has: what the table "prefabs" has under its key, or else nothing.
/// </summary>
public sealed class LobbySlot : Component
{
    [Field] string _prefabKey;

    /// <summary>Null until the place is first seen.</summary>
    public SceneObject? content { get; private set; }

    public bool isUsed => Helpers.GetPrefabRow(_prefabKey) != null;

    protected override void OnCreate()
    {
        if (isUsed)
            content = Helpers.CreatePrefab(_prefabKey, Object);
    }
}
