namespace Ridar;

public static class LocalizationLoader
{
    /// <summary>The text of the key with its parameters; empty where there is none.</summary>
    public static string GetLocalized(string key, params object?[] parameters) =>
        StringLocalized.Filled(Localizations2.Get(key), Array.ConvertAll(parameters, Values.Text));
}
