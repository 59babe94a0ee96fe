using System.Globalization;

namespace Ridar;

/// <summary>Opens the profile of any player by their number.</summary>
public sealed class VuzavoviZEMBConsoleUserLookup : VuzavoviDebug
{
    [Field] TextField _userInputField;

    public override void initialize(Map? data) { }

    public void tapLookup()
    {
        if (int.TryParse(_userInputField.Value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id))
            ModalProfile.Make(ModalProfile.ProfileTabs.Profile, VexmorAuthorityServer.Singleton.get(Values.Text(id), "user") as User);
    }
}
