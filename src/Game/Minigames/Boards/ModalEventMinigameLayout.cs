namespace Ridar;

/// <summary>The base of boards that the server lays out: rows of numbers, of which 0 is an empty place and every other one a kind of thing.</summary>
public abstract class ModalEventMinigameLayout : ModalEventMinigameBoard
{
    /// <summary>What its things look like by their number in the layout, where the event's theme has no other.</summary>
    protected abstract string Kinds { get; }

    protected abstract string Layouts { get; }

    /// <summary>The player's own column that says which layout it is.</summary>
    protected abstract string LayoutColumn { get; }

    /// <summary>The column of the event's theme with other looks.</summary>
    protected abstract string Overrides { get; }

    /// <summary>The setting that says how much things may lean.</summary>
    protected abstract string RotationRange { get; }

    TypeRow? Layout => TypeSelect.Select(Layouts, Game.Me!.personal.getInt(LayoutColumn)) is { } layout && layout.getInt("tier") == Round + 1 ? layout : null;

    protected abstract ServerBase.ServerCommand SetPattern();

    protected override async Task<bool> Prepare() => Layout != null || await Ask(SetPattern) != null;

    protected override void Fill()
    {
        TypeRow[] things = [.. TypeSelect.Select(Cells)!.where("tier", "=", Round + 1).rows];
        Map looks = Helpers.EventTheme(_bingoRoomExchangeNode!.typeRow) is { } theme && theme.hasColumn(Overrides) ? theme.getJsonDictionary(Overrides) ?? [] : [];
        int next = 0, range = Helpers.SettingExists(RotationRange) ? Helpers.settingInt(RotationRange) : 0;
        foreach (List<object?> row in Layout!.getJsonList("layout")!.Cast<List<object?>>())
        {
            _tray.Object.Get<GridLayout>()!.Columns = row.Count;
            foreach (object? place in row)
            {
                string kind = Values.Text(place);
                if (kind == "0")
                {
                    _tray.addDefaultVuzavovi();
                    continue;
                }
                string look = looks.TryGetValue(kind, out object? other) ? Values.Text(other) : TypeSelect.Select(Kinds, Values.Int(place))!.getString("prefab");
                TypeRow thing = things[next++];
                _tray.addVuzavoviObject<VuzavoviEventMinigameCell>(Helpers.CreateSceneObject(look, _tray.Object)!, cell =>
                {
                    cell.initialize(Game.Me!.getRowSet(Cells).getOrCreate(thing.id), thing.id, range);
                    _cells.Add(cell);
                });
            }
        }
    }
}
