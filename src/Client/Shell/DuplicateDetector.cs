namespace Ridar;

/// <summary>Keeps one of the objects that carry the same id, for objects that survive while the scene around them is made anew.</summary>
public sealed class DuplicateDetector : Component, ITemplateDefaults
{
    static readonly Dictionary<string, DuplicateDetector> _duplicateSingletons = [];

    [Field] string _duplicateID = "";
    [Field] bool _removeOriginal;

    static DuplicateDetector() => Statics.OnReset(_duplicateSingletons.Clear);

    public void FillDefaults()
    {
        if (_duplicateID.Length == 0)
            _duplicateID = Object.Name;
    }

    protected override void OnCreate()
    {
        if (_duplicateSingletons.TryGetValue(_duplicateID, out DuplicateDetector? other) && other != this)
        {
            if (!_removeOriginal)
            {
                Object.Destroy();
                return;
            }
            if (Exists(other))
                other.Object.Destroy();
        }
        _duplicateSingletons[_duplicateID] = this;
    }
}
