/*
 * Splits a form into fields and decodes their names and texts, or refuses the whole form. Read
 * cuts at "&" and "=" before Text decodes, so an encoded "%26" or "%3D" stays part of its text.
 */
using System.Buffers;
using System.Buffers.Text;
using System.Globalization;
using System.Text;

namespace GameServer;

/// <summary>The usual form, "name=text&amp;name=text". It is read in one go, since it is here as a whole.</summary>
static class UrlForm
{
    public const int MostFields = 4096;

    static readonly SearchValues<byte> _written = SearchValues.Create("%+"u8);

    public static Dictionary<string, string> Read(ReadOnlySpan<byte> form)
    {
        Dictionary<string, string> fields = [];
        foreach (Range part in form.Split((byte)'&'))
        {
            ReadOnlySpan<byte> field = form[part];
            if (field.IndexOf("%00"u8) >= 0 || field.IndexOf((byte)0) >= 0)
                throw new Refusal(ReplyCode.BadRequest, "its form has a letter that none has");
            int sign = field.IndexOf((byte)'=');
            string name = Text(sign < 0 ? field : field[..sign]), text = sign < 0 ? "" : Text(field[(sign + 1)..]);
            // Empty parts, as in "a=1&&b=2", are skipped. Names are compared after decoding, so
            // "a" and "%61" are the same field twice.
            if (field.Length > 0 && !fields.TryAdd(name, text))
                throw new Refusal(ReplyCode.BadRequest, "its form has a field twice");
            if (fields.Count > MostFields)
                throw new Refusal(ReplyCode.BadRequest, $"its form has more than {MostFields} fields");
        }
        return fields;
    }

    static string Text(ReadOnlySpan<byte> part)
    {
        if (part.IndexOfAny(_written) < 0)
            return Encoding.UTF8.GetString(part);
        // Decoding never makes a part longer, so its own length is room enough.
        byte[] read = ArrayPool<byte>.Shared.Rent(part.Length);
        int length = 0;
        // "%2B+" becomes a plus and a space, while a broken "%4" or "%zz" stays as it is. The
        // bytes are gathered before they are read as UTF-8, since one letter may take several:
        // "%C3%A9" is "é".
        for (int at = 0; at < part.Length; at++)
            if (part[at] == '%' && at + 2 < part.Length && byte.TryParse(part.Slice(at + 1, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out byte letter))
            {
                read[length++] = letter;
                at += 2;
            }
            else
                read[length++] = part[at] == '+' ? (byte)' ' : part[at];
        string text = Encoding.UTF8.GetString(read, 0, length);
        ArrayPool<byte>.Shared.Return(read);
        return text;
    }
}
