/*
 * Finds a face for a character by asking the system's font manager or, on Linux, fontconfig. Find
 * tries the faces already found for the same weight and slant before it calls Match, and remembers
 * failures as well, so a character is not searched for again in every text. The collections are
 * static and have no lock, so calls must come one at a time.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Fonts of the machine, for what the game's own lack: players write in every script. One is looked for when the first such character
/// is to be shown, and only then.
/// </summary>
static partial class SystemFonts
{
    const int FirstEmoji = 0x1F000;

    static readonly Dictionary<(FontWeight, bool), List<Face>> _faces = [];
    /// <summary>
    /// Code points without regard to weight or slant: a miss in one ends the search for all.
    /// </summary>
    static readonly HashSet<int> _missing = [];
    /// <summary>
    /// Turns false for good once fontconfig or one of its functions proves to be absent, so that
    /// the failing call is not repeated.
    /// </summary>
    static bool _canAsk = true;

    /// <summary>A face for the character that a text begins with; null when the machine has none.</summary>
    public static Face? Find(ReadOnlySpan<char> text, FontWeight weight, bool italic, Face beside)
    {
        // Decoding fails on an empty text and on half a surrogate pair. Marks and control
        // characters are turned away before any search.
        if (Rune.DecodeFromUtf16(text, out Rune rune, out _) != System.Buffers.OperationStatus.Done || _missing.Contains(rune.Value) ||
            Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark
                or UnicodeCategory.EnclosingMark or UnicodeCategory.PrivateUse)
            return null;
        if (!_faces.TryGetValue((weight, italic), out List<Face>? known))
            _faces[(weight, italic)] = known = [];
        foreach (Face face in known)
            if (face.Font.ContainsGlyph(rune.Value))
                return face;
        // The system may answer with a font that lacks the character, so the glyph is checked
        // before the face is kept.
        if (Match(rune.Value, weight, italic) is { } font && new Face(font, italic, beside) is var found && found.Font.ContainsGlyph(rune.Value))
        {
            known.Add(found);
            return found;
        }
        _missing.Add(rune.Value); // the nearest that the system has is no help
        return null;
    }

    static SKTypeface? Match(int code, FontWeight weight, bool italic)
    {
        // The language helps to choose where several share a character but draw it differently, as
        // with Chinese and Japanese.
        if (!OperatingSystem.IsLinux())
            return SKFontManager.Default.MatchCharacter(null, (int)weight, (int)SKFontStyleWidth.Normal,
                italic ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright, [Device.Language], code);
        try
        {
            return _canAsk ? Ask(code, (int)weight) : null;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            _canAsk = false;
            return null;
        }
    }

    /// <summary>On Linux the drawing library knows no fonts, but every desktop has a list of them.</summary>
    static SKTypeface? Ask(int code, int weight)
    {
        // These calls stand before the try: if the library is absent, the first one throws and
        // there is nothing to free.
        nint characters = FcCharSetCreate(), wish = FcPatternCreate(), found = 0;
        try
        {
            FcCharSetAddChar(characters, (uint)code);
            FcPatternAddCharSet(wish, "charset", characters);
            // U+1F600 asks for "emoji", U+4E2D for "sans-serif".
            FcPatternAddString(wish, "family", code >= FirstEmoji ? "emoji" : "sans-serif");
            // Fontconfig has its own scale of weights, on which the regular 400 is 80.
            FcPatternAddInteger(wish, "weight", FcWeightFromOpenType(weight));
            // Fontconfig expects both substitutions before a match; they add the user's settings
            // and fill in what the wish leaves open.
            FcConfigSubstitute(0, wish, 0);
            FcDefaultSubstitute(wish);
            found = FcFontMatch(0, wish, out _);
            // Zero means that the value was found. The path belongs to the pattern, so it is
            // copied into a string before the pattern is destroyed below. The lower 16 bits of the
            // index choose the face within a font collection.
            return found != 0 && FcPatternGetString(found, "file", 0, out nint file) == 0 && FcPatternGetInteger(found, "index", 0, out int index) == 0
                ? SKTypeface.FromFile(Marshal.PtrToStringUTF8(file), index & 0xFFFF)
                : null;
        }
        finally
        {
            // Destroying the wish does not free the character set: the pattern holds a reference
            // of its own, and the one made here is still to be given back.
            if (found != 0)
                FcPatternDestroy(found);
            FcPatternDestroy(wish);
            FcCharSetDestroy(characters);
        }
    }

    const string List = "libfontconfig.so.1";

    [LibraryImport(List)]
    private static partial nint FcCharSetCreate();

    [LibraryImport(List)]
    private static partial int FcCharSetAddChar(nint set, uint code);

    [LibraryImport(List)]
    private static partial void FcCharSetDestroy(nint set);

    [LibraryImport(List)]
    private static partial nint FcPatternCreate();

    [LibraryImport(List, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternAddCharSet(nint pattern, string name, nint value);

    [LibraryImport(List, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternAddString(nint pattern, string name, string value);

    [LibraryImport(List, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternAddInteger(nint pattern, string name, int value);

    [LibraryImport(List, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternGetString(nint pattern, string name, int which, out nint value);

    [LibraryImport(List, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternGetInteger(nint pattern, string name, int which, out int value);

    [LibraryImport(List)]
    private static partial void FcPatternDestroy(nint pattern);

    [LibraryImport(List)]
    private static partial int FcWeightFromOpenType(int weight);

    [LibraryImport(List)]
    private static partial int FcConfigSubstitute(nint settings, nint pattern, int kind);

    [LibraryImport(List)]
    private static partial void FcDefaultSubstitute(nint pattern);

    [LibraryImport(List)]
    private static partial nint FcFontMatch(nint settings, nint pattern, out int result);
}
