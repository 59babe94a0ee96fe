namespace Ridar;

/// <summary>Shows a rule in the one of several displays that suits the number of things in it, and hides the others.</summary>
public sealed class MLDisplaySelector : Component, ITieInReceiver
{
    /// <summary>One of the displays, and for how many things it is made.</summary>
    public sealed class FillDisplay
    {
        [Field] int _maxTokens = -1, _minTokens = -1;
        [Field] MLDisplayBase _display;

        /// <summary>What is hidden in its place.</summary>
        [Field] SceneObject? _displayParent;

        public int maxTokens => _maxTokens;
        public int minTokens => _minTokens;
        public MLDisplayBase display => _display;
        public SceneObject? displayParent => _displayParent;
    }

    [Field] List<FillDisplay> _displays;

    public void process(object? data)
    {
        VexmorML ml = data as VexmorML ?? VexmorML.Make(data as List<object?> ?? (object)Values.Text(data));
        int count = ml.tokens.Count;
        List<FillDisplay> smallestFirst = [.. _displays.OrderBy(static one => one.minTokens)];
        // Rather one that is too large than none.
        FillDisplay? active = smallestFirst.Find(one => one.minTokens <= count && count <= one.maxTokens) ?? smallestFirst.Find(one => one.minTokens > count);
        foreach (FillDisplay one in _displays)
            (one.displayParent ?? one.display.Object).Active = one == active;
        active?.display.fillDisplay(ml);
    }
}
