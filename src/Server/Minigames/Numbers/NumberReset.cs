namespace GameServer;

/// <summary>Gets the player's number of an event ready, whose digits its prizes turn up. After the last prize the track begins again, with a new number.</summary>
/// <param name="column">Where it stands among the player's own things.</param>
abstract class NumberReset(int group, string column) : EventGameCommand(group)
{
    const int Digits = 5;

    protected override void Run()
    {
        if (IsTrackDone)
            Restart();
        else if (Me.Personal.Text(column).Length == Digits)
            return;
        Me.Personal[column] = string.Concat(Enumerable.Range(0, Digits).Select(_ => Random.Next(1, 10)));
    }
}
