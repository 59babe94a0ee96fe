namespace Ridar;

/// <summary>
/// Does what others can ask for, such as a look at the server: at once, and once more after a rest when they have asked again meanwhile.
/// While they go on, each rest is twice as long as the last: nobody keeps this game busy, and the server behind it.
/// </summary>
public sealed class Sparingly(Action action)
{
    const float Shortest = 1, Longest = 32;

    float _rest = Shortest;
    bool _rests, _isAskedAgain;

    public void Do()
    {
        _isAskedAgain = _rests;
        if (_rests)
            return;
        _rests = true;
        action();
        Game.DelayedCallback(() =>
        {
            _rests = false;
            _rest = _isAskedAgain ? Math.Min(2 * _rest, Longest) : Shortest;
            if (_isAskedAgain)
                Do();
        }, _rest);
    }
}
