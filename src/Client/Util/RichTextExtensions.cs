using System.Text;
using System.Xml.Linq;

namespace Ridar;

/// <summary>Texts that come with the data: one for each language, and how they should look.</summary>
public static class RichTextExtensions
{
    /// <summary>
    /// What styles in the data may set, and what it is called on a label. Letters that are drawn as shapes are always kerned, have the room
    /// that they need, and have no texture to be mapped: such keys change nothing.
    /// </summary>
    static readonly (string Key, string Field)[] _looks =
    [
        ("font_asset", "weight"), ("word_spacing", "wordSpacing"), ("paragraph_spacing", "paragraphSpacing"),
        ("font_size", "size"), ("auto_size_max", "size"), ("auto_size_min", "minSize"), ("character_spacing", "letterSpacing"), ("alignment", "align"),
        ("wrapping", "wraps"), ("overflow", "overflow"), ("margins", "padding"), ("rich_text", "tags"), ("ray_cast", "catchesPointer"),
    ];

    extension(Text label)
    {
        /// <summary>
        /// Shows a text with \n for each new line; or, of a map or its JSON text, the one in the player's language or else under
        /// "en", with its "style".
        /// </summary>
        public void SetTextProperties(object? raw)
        {
            string text = raw is Map ? "" : Values.Text(raw);
            if ((raw as Map ?? (text.StartsWith('{') ? Json.ParseMap(text) : null)) is { } languages)
            {
                string mine = Localizations2.MyLanguageCode();
                text = Values.Text(languages.GetValueOrDefault(mine) ?? languages.GetValueOrDefault($"m_{mine}") ?? languages.GetValueOrDefault("en"));
                if (languages.GetValueOrDefault("style") is Map style)
                {
                    label.Style(style);
                    if (style.TryGetValue("parse_esc_character", out object? parses) && !IsTrue(parses))
                    {
                        label.Value = text;
                        return;
                    }
                }
            }
            label.Value = text.Replace("\\n", "\n");
        }

        /// <summary>The outline, the shadow and the gradient of a style for texts.</summary>
        void TakeMaterial(string name)
        {
            var sample = new XElement("template", new XElement("text", new XAttribute("style", name)));
            if (Template.Load("templates/material.xml", new MemoryStream(Encoding.UTF8.GetBytes(sample.ToString()))).Create().Get<Text>() is { } from)
                (label.Outline, label.Shadow, label.Fill) = (from.Outline, from.Shadow, from.Fill);
        }

        void Style(Map style)
        {
            label.Overflow = TextOverflow.Ellipsis;
            bool? fits = style.TryGetValue("auto_size", out object? says) ? IsTrue(says) : null;
            if (fits is { } shrinks)
                label.MinSize = shrinks ? MathF.Max(label.MinSize, 1) : 0;
            if (Values.TryDouble(style.GetValueOrDefault("line_spacing"), out double percent))
                label.LineHeight = 1 + (float)percent / 100;
            if (style.TryGetValue("font_material", out object? material))
                label.TakeMaterial(Values.Text(material));
            foreach ((string key, string field) in _looks)
                if (!(fits == false && key.StartsWith("auto_size")) && style.TryGetValue(key, out object? value) && !label.SetField(field, value))
                    Log.Warning($"A text's style has '{Values.Text(value)}' for {key}.");
        }
    }

    static bool IsTrue(object? value) => Values.Text(value).Equals("true", StringComparison.OrdinalIgnoreCase);
}
