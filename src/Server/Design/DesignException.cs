namespace GameServer;

/// <summary>A design table that can't be used: where the fault lies, and what was expected there.</summary>
public sealed class DesignException(string file, int line, string message) : Exception(line > 0 ? $"{file}:{line}: {message}" : $"{file}: {message}")
{
}
