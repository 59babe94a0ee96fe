namespace GameServer;

/// <summary>Sends players what they have earned to wear, once, with a letter that they take it out of.</summary>
static class EarnedLooks
{
    const int Letter = 5;

    /// <summary>The tables, and the column in which players have what is in them.</summary>
    static readonly (string Table, string Column)[] _kinds = [("customizations", "unlocked"), ("frames", "amount"), ("name_tags", "amount")];

    public static void Send(Call call)
    {
        foreach ((string table, string column) in _kinds)
            foreach (DesignRow look in call.Design[table])
                if (look["req_ml"] != null && call.Me[table].Find(look.Id)?.Int("sent") is not 1 && new VexmorMLNode(look["req_ml"]!, call.Rules, 1).canAfford())
                {
                    call.Me[table][look.Id]["sent"] = 1;
                    Map thing = Gifts.Thing(table, look.Id, column, 1);
                    thing["hideAmount"] = 1;
                    Gifts.SendFromGame(call, Letter, thing)["vars"] =
                        Json.Write(new Map { ["name"] = ChatRooms.Translated(look.Text("name")), ["way"] = ChatRooms.Translated(look.Text("description")) });
                }
    }
}
