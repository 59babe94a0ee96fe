namespace GameTests;

static class ChatStops
{
    static User Somebody => VexmorAuthorityServer.Singleton.get<User>("1000003")!;

    [Stop("modal_conversation")]
    static void Conversation(Play play)
    {
        for (int letter = 1; letter <= 3; letter++)
            Game.Me!.getRowSet("messages").create(new()
            {
                ["folder"] = 2 - letter % 2, ["sender"] = letter % 2 == 1 ? Somebody.id : Game.Me.id, ["receiver"] = letter % 2 == 1 ? Game.Me.id : Somebody.id,
                ["body"] = "Will you come along to the next round? There are puzzle pieces.", ["send_time"] = letter,
            }, 900 + letter);
        ModalConversation.Make(Somebody);
    }

    [Stop("modal_block_confirm")]
    static void Block(Play play) => ModalBlockConfirm.Make(Somebody.id);

    [Stop("modal_pick_emoji")]
    static void Emoji(Play play)
    {
        ModalConversation.Make(Somebody);
        play.Host.Run(2);
        ModalPickEmoji.Make(MonoModal.OpenModals[^1].Object.GetBelow<TextField>()!);
    }
}
