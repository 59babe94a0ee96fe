using System.Text.RegularExpressions;

using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

/// <summary>
/// Writes down what the screen says during a round, or whatever else passes by itself: all that stands still for a moment, or was there only in passing, after the name of the
/// part that shows it. That is written whole the first time, and then, behind an arrow each, what it says otherwise.
/// </summary>
sealed partial class Transcript : Component
{
    const float Often = 0.2f, Still = 0.35f;

    const string Then = " → ";

    /// <summary>They only move what others show, or can't be seen.</summary>
    static readonly Type[] _aside =
    [
        typeof(RoomLayout), typeof(ModalBingoAnimationHelper), typeof(AtoBReceiverPop), typeof(BingoState), typeof(P2PSync), typeof(LoadingScreenLogo),
    ];

    readonly Dictionary<Component, Said> _said = [];
    readonly HashSet<Component> _known = [];
    readonly Dictionary<SceneObject, Component> _owners = [];
    readonly List<string> _balls = [];
    readonly List<string> _lines = [];
    readonly Dictionary<Component, int> _places = [];
    string? _side;
    double _next;

    /// <summary>What is going on, outside of a round.</summary>
    public string? Moment { get; set; }

    /// <summary>By what was going on.</summary>
    public Sides Sides { get; } = [];

    public void Tell(string side, IEnumerable<string> lines)
    {
        if (lines.Any())
            Sides[side] = Counted(lines);
    }

    /// <summary>What is there several times is written once.</summary>
    public static List<string> Counted(IEnumerable<string> lines) =>
        [.. lines.CountBy(static line => line).Select(static line => line.Value > 1 ? $"{line.Key} ×{line.Value}" : line.Key)];

    /// <summary>The balls, in the end: nobody looks for them among all that they bring.</summary>
    public void End()
    {
        EndSide();
        if (_balls.Count > 0)
            Tell("Balls", [string.Join(", ", _balls)]);
        Object.Active = false;
    }

    protected override void Update()
    {
        if ((Moment ?? State()) is not { } side)
            return;
        if (_side != side)
        {
            EndSide();
            _side = side;
            _next = Clock.Now; // so that it always looks at the same moments
        }
        if (Clock.Now < _next)
            return;
        _next = Clock.Now + Often - 0.01;
        FindOwners();
        Dictionary<Component, List<string>> now = [];
        (SceneObject, SceneObject Place, string Text)[] signs = [.. Words.Signs(Scene.Root, isRound: true)];
        foreach ((int index, (_, SceneObject place, string sign)) in signs.Index())
            if (!HoldsOthers(index) && (Owner(place) ?? place.Get<Text>()) is { } part && !_aside.Contains(part.GetType()))
                if (now.TryGetValue(part, out List<string>? said))
                    said.Add(sign);
                else
                    now[part] = [sign];
        foreach ((Component part, List<string> said) in now)
            Hear(part, said);
        foreach ((Component part, Said said) in _said)
            if (!now.ContainsKey(part))
            {
                Write(part, said);
                _said.Remove(part);
            }

        bool HoldsOthers(int index) => signs[index].Text == $"<{signs[index].Place.Name}>" &&
            index + 1 < signs.Length && signs[index + 1].Place.IsWithin(signs[index].Place);
    }

    /// <summary>Of the round; its way out takes as long as it loads.</summary>
    static string? State() => Context.Get<BingoState>()?.state is { } state and not BingoState.LastState ? state.GetType().Name["State".Length..] : null;

    void EndSide()
    {
        if (_side != null)
            Tell(_side, _lines);
        _lines.Clear();
        _places.Clear();
    }

    void FindOwners()
    {
        foreach (Component part in Scene.Root.GetAllBelow<Component>())
            if (_known.Add(part) && part is not Control && part.GetType() is { Namespace: nameof(Ridar) } type && !_aside.Contains(type))
                foreach (SceneObject given in Words.GivenTo(part))
                    if (given != part.Object && (!_owners.TryGetValue(given, out Component? other) || part.Object != other.Object && part.Object.IsWithin(other.Object)))
                        _owners[given] = part;
    }

    /// <summary>What shows it: the nearest that has it from its template, or the item of a list.</summary>
    Component? Owner(SceneObject? place)
    {
        for (; place != null; place = place.Parent)
            if (_owners.TryGetValue(place, out Component? part))
                return part;
            else if (place.Components.FirstOrDefault(static part => part is MonoVuzavovi or MonoStateMachine or MonoModal && part is not Control) is { } own)
                return own;
        return null;
    }

    void Hear(Component part, List<string> signs)
    {
        if (!_said.TryGetValue(part, out Said? said))
            _said[part] = said = new() { Place = part is Text ? part.Object.Parent!.Name : Prefix().Replace(part.GetType().Name, "") };
        if (!said.Now.SequenceEqual(signs))
            (said.Now, said.Since) = (signs, Clock.Now);
        if (Clock.Now - said.Since >= Still)
            Write(part, said);
    }

    void Write(Component part, Said said)
    {
        List<string> changed = [.. said.Now];
        List<string> known = [.. said.Last];
        changed.RemoveAll(known.Remove);
        said.Last = said.Now;
        if (changed.Count == 0 || said.Now.Exists(static sign => sign.Contains(TextCheck.Tag))) // others have their own luck
            return;
        string line = string.Join(Words.Between, changed);
        if (part is BingoBall)
        {
            if (changed is [_, var letter, var number] && !_balls.Contains($"{letter} {number}"))
                _balls.Add($"{letter} {number}");
            return;
        }
        if (_places.TryGetValue(part, out int place))
            _lines[place] += Then + line;
        else
        {
            _places[part] = _lines.Count;
            _lines.Add($"{said.Place}: {line}");
        }
    }

    sealed class Said
    {
        /// <summary>The part that shows it; of texts that stand alone, what they are in.</summary>
        public required string Place;

        public List<string> Now = [], Last = [];
        public double Since;
    }

    [GeneratedRegex("^(Modal|Vuzavovi|Shared|Animated|AfterBingo)+(?=.)")]
    private static partial Regex Prefix();
}
