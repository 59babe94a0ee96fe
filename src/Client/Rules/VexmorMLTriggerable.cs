namespace Ridar;

/// <summary>Shows something once for each row of a table, as soon as the row's rule is met.</summary>
public sealed class VexmorMLTriggerable : Component
{
    /// <summary>A component of the template that wants to know what triggered it.</summary>
    public interface IVexmorMLTriggerable
    {
        void make(TypeRow typeRow);
    }

    [Field] string _typeTableName = "";
    [Field] string _vexmorMLColumn = "";
    [Field] string _rowSetName = "";

    /// <summary>Seconds that at least lie between two looks at a rule.</summary>
    [Field] float _checkFrequency;
    [Field] Template _prefab;

    readonly List<VexmorMLNode> _watched = [];

    protected override void OnCreate()
    {
        foreach (TypeRow row in TypeSelect.Select(_typeTableName)?.rows ?? [])
        {
            if (alreadyTriggered(row.id))
                continue;
            VexmorMLNode rule = VexmorML.Make(row.hasColumn(_vexmorMLColumn) ? row.getJsonList(_vexmorMLColumn) ?? [] : []);
            if (rule.canAfford())
            {
                trigger(row);
                continue;
            }
            _watched.Add(rule);
            rule.onProgress += _ =>
            {
                if (alreadyTriggered(row.id) || !rule.canAfford())
                    return;
                rule.dispose();
                trigger(row);
            };
            rule.activateEvents(_checkFrequency);
        }
    }

    protected override void OnDestroy() => _watched.ForEach(static rule => rule.dispose());

    /// <summary>What was shown to a player is kept on this device. The server may say it of a row, too.</summary>
    string Flag(int id) => $"triggered:{Game.PreferredMe!.id}:{_rowSetName}:{id}";

    public bool alreadyTriggered(int id) => Preferences.Has(Flag(id)) || Game.PreferredMe!.getRowSet(_rowSetName).getOrCreate(id).getInt("triggered") == 1;

    public void trigger(TypeRow typeRow)
    {
        Preferences.Set(Flag(typeRow.id), 1);
        _prefab.Create(Scene.Root).Get<IVexmorMLTriggerable>()?.make(typeRow);
    }
}
