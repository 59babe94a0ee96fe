namespace GameServer;

/// <summary>One time that something of the calendar runs.</summary>
/// <param name="Start">Its first second.</param>
/// <param name="End">Its last second.</param>
/// <param name="Data">Which feature it is, and what that needs to know.</param>
sealed record Occasion(int Id, int Thread, int Start, int End, Map Data)
{
    public int Int(string key) => Values.IntOrZero(Data.GetValueOrDefault(key));
}
