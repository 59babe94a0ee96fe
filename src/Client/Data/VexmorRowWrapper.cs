namespace Ridar;

/// <summary>Holds a row for classes that present one.</summary>
public class VexmorRowWrapper(VexmorRow row)
{
    protected readonly VexmorRow _row = row;

    public VexmorRow row => _row;

    /// <summary>The design row to use with it.</summary>
    public virtual TypeRow? type => null;
}
