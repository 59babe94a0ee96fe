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

    /// <summary>What was shown is kept with the player on this device, where there is one.</summary>
    VexmorRow Flag(int id) => Game.PreferredMe!.getRowSet(_rowSetName).getOrCreate(id);

    public bool alreadyTriggered(int id) => Flag(id).getInt("triggered") == 1;

    public void trigger(TypeRow typeRow)
    {
        Flag(typeRow.id)["triggered"] = 1;
        _prefab.Create(Scene.Root).Get<IVexmorMLTriggerable>()?.make(typeRow);
    }
}
