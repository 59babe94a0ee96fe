namespace GameServer;

/// <summary>
/// A picture on another platform. Everybody's game loads it, so it may only lie on the machines of the setting "image_hosts": others could
/// show anything, and learn who plays.
/// </summary>
sealed class SetImage : Command
{
    const int ChosenByPlayer = 2, Longest = 1000;

    protected override void Run()
    {
        int method = Int("method");
        if (method < Me.Main.Int("image_method") && Me.Main.Int("image_method") == ChosenByPlayer)
            Refuse("the player has chosen a picture");
        if (Text("url") is not { Length: <= Longest } url || !Uri.TryCreate(url, UriKind.Absolute, out Uri? address) || address.Scheme != Uri.UriSchemeHttps ||
            (Design.Setting("image_hosts")?["value"] as List<object?>)?.Exists(host => Values.Text(host) == address.Host) != true)
            throw new Refusal(ReplyCode.Refused, "the picture lies where none may");
        (Me.Main["image"], Me.Main["image_method"]) = (url, method);
    }
}
