namespace GameServer;

/// <summary>Symbols that a team's members ask each other for, in its row set "requests".</summary>
sealed class SymbolGifts(Team team, Call call)
{
    const int Lasts = 8 * 3600, RequestLine = 2;

    public Row Ask(string member, int symbol, int time)
    {
        Row request = team.Data["requests"][team.Data["life"][""].Add("asked", 1)]; // lines of the chat go by the number, so none comes twice
        (request["userid"], request["symbol"], request["time"], request["expire_time"]) = (int.Parse(member), symbol, time, time + Lasts);
        (request["sent"], request["donated_by"], request["donated_by_name"]) = (0, 0, "");
        team.Announce("teams_chat_symbol_gift_request", RequestLine, request.Key, NameOf(member), call.World.Design["teams_collection_symbols"][symbol]!.Text("name"));
        return request;
    }

    string NameOf(string player) => call.Get("user", player).Main.Text("name");

    /// <summary>The request that a gift may answer; refuses any other.</summary>
    public Row Find(int id, string asks, int symbol) =>
        team.Data["requests"].Find(id) is { } request && request.Text("userid") == asks && request.Int("symbol") == symbol && request.Int("sent") == 0 && request.Int("expire_time") > call.World.Now
            ? request : throw new Refusal(ReplyCode.Refused, "nobody asks for that any more");

    public void Answer(Row request, string giver)
    {
        Give(request.Text("userid"), request.Int("symbol"));
        (request["sent"], request["donated_by"], request["donated_by_name"]) = (1, int.Parse(giver), NameOf(giver));
    }

    public void Give(string to, int symbol)
    {
        call.Get("user", to)["teams_collection_symbols"][symbol].Add("amount", 1);
        if (to != call.Me.Id)
            team.Tell(to);
    }
}
