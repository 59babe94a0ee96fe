namespace GameServer;

/// <summary>Symbols that a team's members ask each other for, in its row set "requests".</summary>
sealed class SymbolGifts(Team team, Call call)
{
    const int Lasts = 8 * Seconds.Hour, RequestLine = 2, Gift = 1;

    public Row Ask(string member, int symbol, int time)
    {
        Row request = team.Data["requests"][team.Data["life"][""].Add("asked", 1)]; // lines of the chat go by the number, so none comes twice
        (request["userid"], request["symbol"], request["time"], request["expire_time"]) = (int.Parse(member), symbol, time, time + Lasts);
        (request["sent"], request["donated_by"], request["donated_by_name"]) = (0, 0, "");
        team.Announce("teams_chat_symbol_gift_request", member, RequestLine, request.Key, call.Get("user", member).Main.Text("name"),
            ChatRooms.Translated(call.Design["teams_collection_symbols"][symbol]!.Text("name")));
        return request;
    }

    /// <summary>The request that a gift may answer; refuses any other.</summary>
    public Row Find(int id, string asks, int symbol) =>
        team.Data["requests"].Find(id) is { } request && request.Text("userid") == asks && request.Int("symbol") == symbol &&
        request.Int("sent") == 0 && request.Int("expire_time") > call.World.Now
            ? request : throw new Refusal(ReplyCode.Refused, "nobody asks for that any more");

    /// <summary>The gift comes to the inbox of who has asked; the request says in which message.</summary>
    public void Answer(Row request, GameObject giver)
    {
        GameObject asks = call.Get("user", request.Text("userid"));
        DesignRow symbol = call.Design["teams_collection_symbols"][request.Int("symbol")]!;
        bool isResident = Residents.Find(call.Design, asks.Id) != null;
        request["sent"] = isResident ? 1 : Values.IntOrZero(Gifts.Send(asks, giver, symbol, Gift, call.World.Now).Key);
        (request["donated_by"], request["donated_by_name"]) = (int.Parse(giver.Id), giver.Main["name"]);
        if (isResident || asks == call.Me)
            return;
        team.Tell(asks.Id);
        Push.Send(call, asks.Id, Push.Charm, giver.Main.Text("name"));
    }
}
