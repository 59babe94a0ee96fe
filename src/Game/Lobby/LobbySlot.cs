namespace Ridar;

/// <summary>
/// A place in the lobby for something that a feature has: what the table "prefabs" has under its key, or else nothing.
/// </summary>
public sealed class LobbySlot : Component
{
    [Field] string _prefabKey;

    public SceneObject? content { get; private set; }

    protected override void OnCreate()
    {
        if (Helpers.GetPrefabRow(_prefabKey) != null)
            content = Helpers.CreatePrefab(_prefabKey, Object);
    }
}
