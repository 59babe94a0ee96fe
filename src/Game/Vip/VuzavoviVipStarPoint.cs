namespace Ridar;

/// <summary>One of the perks of a VIP tier.</summary>
public sealed class VuzavoviVipStarPoint : MonoVuzavovi
{
    [Field] Text _text;

    public void initalize(string text) => _text.Value = text.Replace("\\n", "\n");

    /// <summary>Lists the perks of a text that has one in each line.</summary>
    internal static void List(MonoTray2 tray, string perks) =>
        tray.fillWith<VuzavoviVipStarPoint, string>(perks.Split("\\n", StringSplitOptions.TrimEntries), static (item, line) => item.initalize(line));
}
