using System.Diagnostics.CodeAnalysis;

namespace Ridar;

/// <summary>Counts its text down to a time of the server's clock: "2d 3h". Then it says that it is over, and calls whoever asked.</summary>
public sealed class Countdown : Component, ITemplateDefaults, ILocalized
{
    [Field, AllowNull] Text _text;

    /// <summary>What it says while there is time, as in "Ends in {0}", and what it says then.</summary>
    [Field] string _running = "{0}", _over = "It's over";

    /// <summary>How many units it names: "2d", or "2d 3h".</summary>
    [Field] int _units = 2;

    /// <summary>-1 while there is nothing to count to.</summary>
    int _left = -1;
    Func<int>? _end;
    Action? _onOver;

    public void FillDefaults() => _text ??= Get<Text>()!;

    /// <summary>What has passed already is over in the next frame. It counts and calls while it can be seen.</summary>
    public void countTo(int end, Action? onOver = null) => countTo(() => end, onOver);

    /// <summary>To a time that may still move.</summary>
    public void countTo(Func<int> end, Action? onOver = null)
    {
        (_end, _onOver, _left) = (end, onOver, -1);
        if (end() - ServerTime.Now is > 0 and var left)
        {
            _left = left;
            Show(); // at once, or the template's example could be read
        }
    }

    /// <summary>Shows nothing, and calls nobody.</summary>
    public void stop()
    {
        (_end, _onOver, _left) = (null, null, -1);
        _text.Value = "";
    }

    public void updateLanguage()
    {
        if (_left >= 0)
            Show();
    }

    protected override void Update()
    {
        if (_end == null || Math.Max(0, _end() - ServerTime.Now) is var left && left == _left)
            return;
        _left = left;
        Show();
        if (left > 0)
            return;
        Action? onOver = _onOver;
        (_end, _onOver) = (null, null);
        onOver?.Invoke();
    }

    void Show() => _text.Value = _left == 0 ? new StringLocalized(_over).value
        : _running == "{0}" ? Helpers.TimeLeft(_left, _units)
        : new StringLocalized(_running, Helpers.TimeLeft(_left, _units)).value;
}
