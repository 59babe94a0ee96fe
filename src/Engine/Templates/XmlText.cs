/*
 * Loads XML with its line numbers and turns malformed XML or a wrong root element into an
 * AssetException that tells the line.
 */
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>XML whose elements know their lines.</summary>
static class XmlText
{
    public static XElement Read(string name, Stream file, string root)
    {
        XElement read;
        try
        {
            read = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException error)
        {
            throw new AssetException(name, error.LineNumber, error.Message, error);
        }
        return read.Name == root ? read : throw new AssetException(name, Line(read), $"expected <{root}>, not <{read.Name}>");
    }

    /// <summary>
    /// Relies on SetLineInfo at loading; for an object without line information the number is 0.
    /// </summary>
    public static int Line(XObject at) => ((IXmlLineInfo)at).LineNumber;
}
