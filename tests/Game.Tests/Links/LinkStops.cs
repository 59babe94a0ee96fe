/*
 * Opens the in-app message window with the design's first message, and the expanded news window
 * with a card of three fields that is made here.
 */
namespace GameTests;

static class LinkStops
{
    [Stop("modal_in_app_message")]
    static void Message() => ModalInAppMessage.Make(TypeSelect.Select("in_app_messages")!.rows[0]);

    [Stop("modal_news_expanded")]
    static void News()
    {
        var card = new StelvaneContentCard();
        card.Deserialize(new()
        {
            ["tt"] = "Something grows here", ["ds"] = "Your coins grow by themselves, even while you sleep. Come by for the harvest!", ["i"] = "lobby/farm",
        });
        ModalNewsExpanded.Make(card);
    }
}
