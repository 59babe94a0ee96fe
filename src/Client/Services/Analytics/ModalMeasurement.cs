namespace Ridar;

/// <summary>
/// Shows players what was recorded of them, the newest first. Opens from wherever they decide about it:
/// <code>ModalMeasurement.Make();</code>
/// </summary>
public sealed class ModalMeasurement : MonoModal
{
    const int MostLines = 200;

    [Field] Text _lines;
    [Field] StringLocalized _none;

    public static Task Make(Action<ModalMeasurement>? initialization = null, string prefabKey = "modal_measurement") => Make<ModalMeasurement>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        List<(string When, string What)> records = MeasurementFile.Read(MostLines);
        _lines.Value = records.Count == 0 ? _none.value : string.Join('\n', records.Select(static record => $"<color=violet>{record.When}</color>  {Text.Literal(record.What)}"));
    }
}
