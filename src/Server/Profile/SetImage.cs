namespace GameServer;

sealed class SetImage : Command
{
    const int ChosenByPlayer = 2;

    protected override void Run()
    {
        int method = Int("method");
        if (method < Me.Main.Int("image_method") && Me.Main.Int("image_method") == ChosenByPlayer)
            Refuse("the player has chosen a picture");
        if (Text("url") is not { Length: <= 1000 } url || !Uri.TryCreate(url, UriKind.Absolute, out Uri? address) || address.Scheme is not ("http" or "https"))
            Refuse("the picture's address is none");
        Me.Main["image"] = Text("url");
        Me.Main["image_method"] = method;
    }
}
