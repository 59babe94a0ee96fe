/*
 * Turns one XML file into two lists, styles and colours, each in the order in which the file has
 * them. Styles goes through them sheet by sheet, parses the colours and reports names that come
 * twice, so Load checks only that each element has a name and is of a known kind.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>A file of styles and named colours under <c>content/styles/</c>. Together these files hold for every template.</summary>
sealed class StyleSheet : IAsset<StyleSheet>
{
    public static string Folder => "styles";
    public static string[] Endings { get; } = [".xml"];
    public static StyleSheet Placeholder { get; } = new();

    public List<Style> Styles { get; } = [];
    public List<(Given Name, string Value)> Colors { get; } = [];

    public static StyleSheet Load(string name, Stream file)
    {
        var sheet = new StyleSheet();
        XElement root = XmlText.Read(name, file, "styles");
        foreach (XElement element in root.Elements())
        {
            int line = XmlText.Line(element);
            var title = new Given(element.Attribute("name")?.Value ?? "", name, line);
            if (title.Text.Length == 0)
                throw new AssetException(name, line, "expected name=\"…\"");
            // The value stays raw text, empty if it is missing. Styles parses it later and in this
            // order, which lets a colour name one above it.
            if (element.Name == "color")
                sheet.Colors.Add((title, element.Attribute("value")?.Value ?? ""));
            else if (element.Name == "style")
                sheet.Styles.Add(new(title, element.Attribute("from")?.Value,
                    [.. element.Elements().Select(e => ValueNode.Of(e, (at, text) => new(text, name, XmlText.Line(at))))]));
            else
                throw new AssetException(name, line, $"<{element.Name}> has no place here; expected <style> or <color>");
        }
        return sheet;
    }
}
