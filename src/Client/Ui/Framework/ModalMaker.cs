namespace Ridar;

/// <summary>Lets a button open a window.</summary>
public sealed class ModalMaker : Component
{
    [Field] string _prefabKey;

    public void tapMake() => MonoModal.Make(null, _prefabKey);
}
