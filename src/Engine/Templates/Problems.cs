namespace Engine;

/// <summary>Everything found wrong with a template, so that its author sees it all at once.</summary>
sealed class Problems
{
    readonly List<AssetException> _all = [];

    public IReadOnlyList<AssetException> All => _all;

    /// <summary>Whether the template cannot be made. A missing picture or sound is only replaced by its placeholder.</summary>
    public bool AreFatal { get; private set; }

    public void Add(AssetException error)
    {
        _all.Add(error);
        AreFatal = true;
    }

    public void Add(Given at, string what) => Add(new(at.File, at.Line, what));

    public void AddMissing(Given at, string what) => _all.Add(new(at.File, at.Line, what));
}
