namespace Ridar;

/// <summary>The pictures of an event, from bronze to diamond.</summary>
public sealed class SharedPuzzlePrestigeProgress : Component
{
    [Field] MonoTray2 _tray;

    public void initialize(ExchangeNode group)
    {
        _tray.clear();
        _tray.fillWith<VuzavoviPuzzlePrestigeProgress, ExchangeNode>(group.children, static (item, node) => item.initialize(node));
    }
}
