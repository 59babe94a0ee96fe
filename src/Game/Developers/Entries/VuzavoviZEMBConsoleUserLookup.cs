using System.Globalization;

namespace Ridar;

/// <summary>Opens the profile of any player by their number, or all that the server keeps of them.</summary>
public sealed class VuzavoviZEMBConsoleUserLookup : VuzavoviDebug
{
    [Field] TextField _userInputField;

    public override void initialize(Map? data) { }

    public void tapLookup()
    {
        if (Chosen is { } id)
            ModalProfile.Make(ModalProfile.ProfileTabs.Profile, VexmorAuthorityServer.Singleton.get(id, "user") as User);
    }

    public void tapRows()
    {
        if (Chosen is { } id)
            ModalPlayerRows.Make(id);
    }

    /// <summary>Null for what is no number.</summary>
    string? Chosen => int.TryParse(_userInputField.Value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id) ? Values.Text(id) : null;
}
