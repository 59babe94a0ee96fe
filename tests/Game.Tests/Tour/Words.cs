using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using Group = Engine.Group;

namespace GameTests;

/// <summary>What stands on the screen: a line for each item of a list, each button and each other text, with the things, pictures, signs and bars that code shows there.</summary>
static partial class Words
{
    public const string Between = " | ";

    /// <summary>In place of the player's name, which luck has given.</summary>
    const string Me = "Me";

    /// <summary>Numbers on cards are anybody's, and so are clouds.</summary>
    static readonly string[] _lucky = ["BingoCard", "CardFace", "PreviewCard", "EpisodeMapCloud"];

    /// <summary>Pictures of people.</summary>
    static readonly string[] _faces = ["<avatar/", "<profile/", "(Active)", "(Inactive)"];

    static readonly Dictionary<Type, MemberInfo[]> _given = [];

    public static List<string> Of(SceneObject shown, bool isRound = false)
    {
        List<string> lines = [];
        foreach (IGrouping<SceneObject, (SceneObject Line, SceneObject Place, string Sign)> line in Signs(shown, isRound).GroupBy(static one => one.Line))
        {
            List<string> signs = [.. line.Select(static one => one.Sign)];
            lines.Add(string.Join(Between, IsLine(line.Key) && signs.Exists(IsOthers) ? OfOthers(signs) : signs));
        }
        return lines;
    }

    /// <summary>Each sign with its place, and the line that it belongs to: an item of a list, a button, or itself.</summary>
    /// <param name="isRound">Luck is fixed, and cards are read too.</param>
    public static IEnumerable<(SceneObject Line, SceneObject Place, string Sign)> Signs(SceneObject shown, bool isRound = false)
    {
        HashSet<SceneObject> ruled = [.. shown.GetAllBelow<Component>().SelectMany(part => isRound ? FilledBy(part) : RuledBy(part))];
        List<(SceneObject, SceneObject, string)> signs = [];
        Read(shown, null);
        return signs;

        void Read(SceneObject o, SceneObject? line)
        {
            if (!o.Active || o.Get<Group>() is { Alpha: < 0.35f } || Passes(o, isRound))
                return;
            line ??= IsLine(o) ? o : null;
            if (o.Get<SharedMascot>() != null)
            {
                signs.AddRange(o.GetAllBelow<Text>().Where(TextCheck.IsShown).Select(bubble => (line ?? o, o, $"Ridar: {Named(bubble.Value)}")));
                return;
            }
            if (Sign(o, ruled.Contains(o), isRound) is { } sign)
                signs.Add((line ?? o, o, sign));
            foreach (SceneObject child in o.Children)
                Read(child, line);
        }
    }

    static bool IsLine(SceneObject o) => o.Get<Control>() != null || o.Get<MonoPoolable>() != null;

    /// <summary>Which picture stands between the letters, where a text has but one sign for all of them.</summary>
    static string WithPictures(Text text)
    {
        Queue<string> pictures = new(Sprite().Matches(text.Value).Select(static tag => tag.Value));
        return string.Concat(text.Plain.ToString().Select(letter => letter == '\uFFFC' && pictures.TryDequeue(out string? picture) ? picture : $"{letter}"));
    }

    [GeneratedRegex("<sprite=.*?>")]
    private static partial Regex Sprite();

    static string Named(string text) => Game.Me!.name is { Length: > 0 } name ? text.Replace(name, Me) : text;

    static bool IsOthers(string sign) => sign.Contains(TextCheck.Tag);

    /// <summary>Who stands there and with how many points is up to them. The place and its prize aren't.</summary>
    static IEnumerable<string> OfOthers(List<string> line)
    {
        bool hasPlace = false;
        for (int i = 0; i < line.Count; i++)
            if (!IsOthers(line[i]) && !Array.Exists(_faces, line[i].StartsWith) && !line[i].EndsWith(" ago", StringComparison.Ordinal) && line[i] is not ("Online" or "just now") &&
                (!IsNumber(line[i]) || i > 0 && line[i - 1][0] == '[' || !hasPlace && (hasPlace = true)))
                yield return line[i];
    }

    static bool IsNumber(string sign) => sign.All(static letter => char.IsDigit(letter) || letter == ',');

    static string? Sign(SceneObject o, bool isRuled, bool isRound)
    {
        List<string> signs = [];
        if (o.Get<Control>() is { IsUsable: false })
            signs.Add("(off)");
        if (o.Get<Toggle>() is { IsOn: true })
            signs.Add("(on)");
        if (o.Get<MonoStateMachine>()?.state?.GetType().Name["State".Length..] is { Length: > 0 } state)
            signs.Add($"({state})");
        if (o.Get<VuzavoviMLToken>() is { token: { } token })
            signs.Add($"[{Helpers.GetName(token)}]");
        if (o.Get<Text>() is { } text)
        {
            if (TextCheck.IsShown(text))
                signs.Add(Named(WithPictures(text).ReplaceLineEndings(" ").Trim()));
        }
        else if (isRuled && o.Get<Image>() is { Enabled: true, Picture: { } picture } image)
        {
            if (o.GetAbove<VuzavoviMLToken>() == null && !picture.Name.StartsWith("http", StringComparison.Ordinal))
                signs.Add($"<{Named(picture)}{(image.Filled < 1 ? $" {image.Filled:0.00}" : "")}>");
        }
        else if (isRuled && signs.Count == 0 && o.GetAllBelow<Text>().Count == 0 && o.GetBelow<Image>() is { Object.IsLive: true })
            signs.Add(isRound && Pictures(o) is { Length: > 0 } pictures ? pictures : $"<{o.Name}>");
        if (isRound && o.Get<RigPlayer>() is { Skin: { Length: > 0 } skin } && o.GetAbove<AnimatedBingo>() != null) // the place that it celebrates
            signs.Add($"({skin})");
        return signs.Count > 0 ? string.Join(' ', signs) : null;
    }

    /// <summary>What code has put side by side there.</summary>
    static string Pictures(SceneObject o) => o.Get<LayoutGroup>() == null ? "" : string.Join(' ', o.Children
        .Select(static one => one.Get<Image>()).Where(static image => image is { Enabled: true, Picture: not null }).Select(static image => $"<{Named(image!.Picture!)}>"));

    static string Named(Picture picture) => picture.Name.Replace("art/", "").Replace(".svg", "");

    /// <summary>The same, and the rows into which it puts things.</summary>
    static IEnumerable<SceneObject> FilledBy(Component part) => RuledBy(part).Concat(Given<FieldInfo>(part).OfType<LayoutGroup>().Select(static row => row.Object));

    /// <summary>What code shows and hides, since it has a field for it.</summary>
    static IEnumerable<SceneObject> RuledBy(Component part) => Given<FieldInfo>(part).Select(static one => one as SceneObject ?? (one as Image)?.Object).OfType<SceneObject>();

    /// <summary>All that its template gives it.</summary>
    public static IEnumerable<SceneObject> GivenTo(Component part) =>
        Given<MemberInfo>(part).Select(static one => one as SceneObject ?? (one as Component)?.Object).OfType<SceneObject>();

    static IEnumerable<object?> Given<TMember>(Component part) where TMember : MemberInfo
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        Type type = part.GetType();
        if (!_given.TryGetValue(type, out MemberInfo[]? given))
            _given[type] = given = [.. Levels(type).SelectMany(static level => (MemberInfo[])[.. level.GetFields(own), .. level.GetProperties(own)])
                .Where(static member => member.GetCustomAttribute<FieldAttribute>() != null)];
        foreach (TMember member in given.OfType<TMember>())
            if ((member is FieldInfo field ? field.GetValue(part) : ((PropertyInfo)(MemberInfo)member).GetValue(part)) is var value and not string)
                foreach (object? one in value is IEnumerable list ? list : (object?[])[value])
                    yield return one;
    }

    static IEnumerable<Type> Levels(Type? type)
    {
        for (; type != null && type != typeof(Component); type = type.BaseType)
            yield return type;
    }

    /// <summary>It comes and goes by itself.</summary>
    static bool Passes(SceneObject o, bool isRound) => !isRound && o.Get<TooltipBase>() != null ||
        o.Get<SharedMascot>() != null && (!isRound || o.GetAbove<ModalLobby>() != null) || o.Get<SharedChatButton>() != null ||
        o.Get<InventorySlot>() != null || o.Get<Balances>() != null || o.Get<RollCallCarousel>() != null ||
        (isRound ? IsCommon(o) : Array.Exists(_lucky, o.Name.Contains));

    /// <summary>Each daub and what it earns, each number on a card, lamps that blink, and which event the lobby is just pointing at.</summary>
    static bool IsCommon(SceneObject o) => o.Get<AnimatedBingoDaub>() != null || o.Get<SharedAbstractTrailBingoRoom>() != null || o.Get<EventRoomIconsTray>() != null ||
        o.Name is "lamps" or "DaubXp" || o.Get<Text>() != null && o.Parent?.Get<AnimatedBingoCardCell>() != null;
}
