namespace Ridar;

/// <summary>The support desk. There are pages to read, and notes are kept; nobody sits there.</summary>
public static class SupportManager
{
    public static void showHelp() => ModalHelp.Make(ModalHelp.Note);

    public static void showFAQ() => ModalHelp.Make();

    public static void showTOS()
    {
        BigData.Log("TermsOpen", new Map());
        showText("tos_url");
    }

    public static void showPrivacyPolicy()
    {
        BigData.Log("PrivacyOpen", new Map());
        showText("pp_url");
    }

    /// <summary>Shows a text that the game owes its players: in their browser, where a setting of that name has an address for it.</summary>
    static void showText(string setting)
    {
        if (Helpers.settingString(setting) is { Length: > 0 } url)
            Helpers.OpenUrl(url);
        else
            ModalHelp.Make(setting);
    }
}
