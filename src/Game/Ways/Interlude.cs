namespace Ridar;

/// <summary>
/// What comes up by itself between two rounds, wherever the player is meanwhile: with the results, at the choice of cards, in the lobby.
/// Here stands what may wait for another time when they have seen enough.
/// </summary>
public static class Interlude
{
    /// <summary>So many windows are enough, rewards included. The design says how many; otherwise all come.</summary>
    public static int Enough => Helpers.settingInt("windows_between_rounds", int.MaxValue);

    /// <summary>More are when the player comes to the game.</summary>
    public static int EnoughOnArrival => Helpers.settingInt("windows_on_arrival", int.MaxValue / 2);

    /// <summary>What players have closed and left undone, by its step, and after how many of their rounds it comes again.</summary>
    static readonly Dictionary<string, (string News, int Amount, int Until)> _closed = [];

    /// <summary>What waits since the last round, and goes on doing so until the next one.</summary>
    static readonly HashSet<string> _putOff = [];

    /// <summary>The windows of what had been put off.</summary>
    static int _late;

    static bool _isOver;

    public static int Windows { get; private set; }

    /// <summary>The lobby has let the player go since the game has started: they are on the way from one round to another.</summary>
    public static bool HasSetOut { get; private set; }

    static Interlude() => Statics.OnReset(static () =>
    {
        Begin();
        _closed.Clear();
        HasSetOut = false;
    });

    /// <summary>A round is over, or the player has come to the game and may look around.</summary>
    public static void Begin()
    {
        (Windows, _late, _isOver) = (0, 0, false);
        _putOff.Clear();
    }

    /// <summary>The player can go wherever they want.</summary>
    public static void End()
    {
        if (!HasSetOut)
            Begin();
        _isOver = HasSetOut = true;
    }

    /// <summary>They come to the lobby: from a round, or once more without one.</summary>
    public static void GoOn()
    {
        if (_isOver)
            Begin();
    }

    public static void Count(MonoModal window) => Windows++;

    /// <summary>
    /// Whether a step comes now that it is its turn. What gives something waits once when there is no room for it. After the next round it comes in any
    /// case, also when the game was closed meanwhile, unless far too much comes then.
    /// </summary>
    public static bool Lets(Step step, Func<bool> hasRoom)
    {
        if (!step.IsDue)
        {
            _closed.Remove(step.Name);
            Preferences.Remove(PutOff(step));
            return false;
        }
        if (IsClosed(step))
            return false;
        if (!step.CanWait && !step.Keeps || hasRoom() ||
            step.Keeps && Preferences.Has(PutOff(step)) && !_putOff.Contains(step.Name) && _late < 2 * EnoughOnArrival)
            return true;
        if (step.Keeps)
        {
            Preferences.Set(PutOff(step), 1);
            _putOff.Add(step.Name);
        }
        return false;
    }

    static string PutOff(Step step) => $"put off {Game.Me!.id} {step.Name}";

    /// <summary>Players have just closed the same.</summary>
    static bool IsClosed(Step step) => IsKnown(step) && Helpers.settingBool("closed_windows_stay_away") && Game.Me!.roundsPlayed <= _closed[step.Name].Until;

    static bool IsKnown(Step step) => _closed.TryGetValue(step.Name, out (string News, int Amount, int) closed) && closed.News == step.News && closed.Amount == step.Amount;

    /// <summary>Runs it in its turn. What players have won and closed comes once more, after their next round.</summary>
    public static async Task Run(Step step)
    {
        string? news = step.News;
        bool comesAgain = !step.CanWait && !IsKnown(step);
        int rounds = Game.Me!.roundsPlayed, windows = Windows;
        await step.Run();
        if (Preferences.Has(PutOff(step)))
            _late += Windows - windows;
        Preferences.Remove(PutOff(step));
        if (news != null && step.News == news)
            _closed[step.Name] = (news, step.Amount, comesAgain ? rounds : int.MaxValue);
        else
            _closed.Remove(step.Name);
    }

    /// <summary>The same where it follows on what the player has done, in place of its turn.</summary>
    public static Task Run<T>() where T : Step => Run(Features.Of<Step>().OfType<T>().Single());

    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => _closed.Clear();
    }
}
