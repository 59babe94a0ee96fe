using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>Players who log in with an account of another platform are called as they are there, and look so, until they choose otherwise.</summary>
sealed class InformationTracker : IStartsWithGame
{
    const int Automatic = 1, ChosenByPlayer = 2;

    /// <summary>Whose name the server has been told, or has refused.</summary>
    string? _told;

    void IStartsWithGame.Begin() => ServerBase.OnAfterGetMe += Track;

    void Track()
    {
        if (PublishingEngine.Accounts.LoggedIn(AuthenticationPlatform.Facebook) is not { } account || account.Id == _told || Game.Me is not { } me)
            return;
        _told = account.Id;
        string name = Short(account.Name), picture = Helpers.FacebookProfilePic(account.Id);
        if (me.getInt("name_method") != ChosenByPlayer && name.Length > 0 && name != me.name)
            _ = new ServerBase.SetName(name, Automatic);
        if (me.getInt("image_method") != ChosenByPlayer && picture.Length > 0 && picture != Helpers.imageURL(me))
            _ = new ServerBase.SetImage(picture, Automatic);
    }

    /// <summary>"Ben M." for Ben Miller: strangers read it.</summary>
    static string Short(string name) => name.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var first, .., var last] ? $"{first} {last[0]}." : name.Trim();
}
