namespace Ridar;

/// <summary>Dresses a part of the album in gold for who has completed the album before.</summary>
public sealed class GoldenAlbum : Component
{
    /// <summary>Only seen then.</summary>
    [Field] List<SceneObject> _gold = [];

    /// <summary>Written in gold then.</summary>
    [Field] List<Text> _texts = [];
    [Field] Color _color = Color.White;

    VexmorRowSet? _season;

    protected override void OnCreate()
    {
        _season = Game.Me?.getRowSet("seasons");
        _season?.OnFrameAfterChange += Show;
        Show();
    }

    void Show()
    {
        bool isGolden = _season != null && Seasons.IsPrestiged;
        foreach (SceneObject o in _gold)
            o.Active = isGolden;
        if (isGolden)
            foreach (Text text in _texts)
                text.Color = _color;
    }

    protected override void OnDestroy() => _season?.OnFrameAfterChange -= Show;
}
