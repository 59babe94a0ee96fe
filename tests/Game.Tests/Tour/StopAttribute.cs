namespace GameTests;

/// <summary>
/// On a static method that opens a window which needs data for it. It may take the <see cref="Play"/> and the window's key. One that
/// gives strings leads through the window's sides by itself: each is looked at when it is named.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class StopAttribute(string window) : Attribute
{
    public string Window => window;
}
