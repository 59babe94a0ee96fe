using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>
/// Gives players a name until they choose one. Those who log in with an account of another platform are called as they are there, and
/// look so; the server learns how to write to them.
/// </summary>
public sealed class InformationTracker : IStartsWithGame
{
    const int Automatic = 1, ChosenByPlayer = 2;

    /// <summary>Whose name the server has been told, or has refused.</summary>
    string? _told;

    /// <summary>Whether nobody could tell the player from others by their name.</summary>
    public static bool hasDefaultName => Helpers.isDefaultStyleName(Game.Me!.name) || Game.Me.getInt("name_method") != ChosenByPlayer && DefaultNames.Contains(Game.Me.name);

    static IEnumerable<string> DefaultNames => (Helpers.settingJson("default_names") as List<object?> ?? []).Select(Values.Text);

    void IStartsWithGame.Begin() => ServerBase.OnAfterGetMe += track;

    void track()
    {
        if (Game.Me is not { } me)
            return;
        if (PublishingEngine.Accounts.LoggedIn(AuthenticationPlatform.Facebook) is { } account)
        {
            if (account.Id == _told)
                return;
            _told = account.Id;
            string name = Short(account.Name), picture = Helpers.FacebookProfilePic(account.Id);
            if (me.getInt("name_method") != ChosenByPlayer && name.Length > 0 && name != me.name)
                _ = new ServerBase.SetName(name, Automatic);
            if (me.getInt("image_method") != ChosenByPlayer && picture.Length > 0 && picture != Helpers.imageURL(me))
                _ = new ServerBase.SetImage(picture, Automatic);
            TellContact(me);
        }
        else if (me.getInt("name_method") == 0 && me.id != _told)
        {
            _told = me.id;
            _ = new ServerBase.SetName(generateDefaultPlayerName(), Automatic);
        }
    }

    static async void TellContact(User me)
    {
        Map? profile = await PublishingEngine.Accounts.Read(AuthenticationPlatform.Facebook, "/me?fields=name,first_name,last_name,email");
        string email = Said("email"), first = Said("first_name"), last = Said("last_name");
        if (me == Game.Me && me.personal.getInt("contant_info_method") != ChosenByPlayer && Helpers.isEmailValid(email) &&
            (email, first, last) != (me.personal.getString("email"), me.personal.getString("first_name"), me.personal.getString("last_name")))
            _ = new ServerBase.SetContactInfo(email, first, last, Automatic);

        string Said(string field) => Values.Text(profile?.GetValueOrDefault(field));
    }

    /// <summary>One that follows from the player's number, which is drawn at random.</summary>
    static string generateDefaultPlayerName() => DefaultNames.ToArray() is { Length: > 0 } names ? names[Values.Int(Game.Me!.id) % names.Length] : "Player";

    /// <summary>"Ben M." for Ben Miller: strangers read it.</summary>
    static string Short(string name) => name.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var first, .., var last] ? $"{first} {last[0]}." : name.Trim();
}
