/*
 * Opens reward windows in known states, each under the key in its Stop attribute. Payout and Looks
 * write a JSON array of cells and parse it into the node that the payout windows show. The
 * iterator yields a name at each state while its window is still open, and the other stops just
 * leave one window behind.
 */
namespace GameTests;

static class RewardStops
{
    /// <summary>Rows of the currencies, with how much of each.</summary>
    /// <param name="things">Of the daub highlighter, which only lasts, it is seconds.</param>
    public static VexmorMLNode Payout(params (int Currency, int Amount)[] things) => VexmorML.Make($"[{string.Join(',', things.Select(static thing =>
        Design.Cell("currencies", thing.Currency, thing.Currency == Constants.Currencies.DaubHighlighter ? "time_extend" : "+=", thing.Amount)))}]");

    /// <summary>So many frames, and as many avatars.</summary>
    internal static VexmorMLNode Looks(int each)
    {
        // Take works on the filtered rows, so a table with fewer than the number asked for gives
        // fewer cells, not an error.
        IEnumerable<TypeRow> avatars = TypeSelect.Select("customizations")!.rows.Where(static look => look.getInt("group") == 2);
        return VexmorML.Make($"[{string.Join(',', TypeSelect.Select("frames")!.rows.Take(each).Select(static frame => Design.Cell("frames", frame.id, "+=", 1))
            .Concat(avatars.Take(each).Select(static avatar => Design.Cell("customizations", avatar.id, "+=", 1, "unlocked"))))}]");
    }

    [Stop("modal_items_received")]
    static IEnumerable<string> Received(Play play)
    {
        // The first payout has two tokens and is told as "few", the second has six and is told as
        // "many".
        foreach (VexmorMLNode payout in (VexmorMLNode[])[Payout((1, 500), (27, 5)), Payout((1, 12500), (27, 50), (6, 3600), (21, 20), (54, 2), (55, 1))])
        {
            ModalItemsReceived.Make(payout);
            play.Host.Run(3);
            yield return payout.tokens.Count > 2 ? "many" : "few";
            // Runs only when the caller asks for the next state, so the window stays up until
            // then.
            MonoModal.OpenModals[^1].Object.Destroy();
        }
        ModalItemsReceived.Make(Looks(9));
        play.Host.Run(3);
        yield return "looks";
    }

    [Stop("modal_super_items_received")]
    [Stop("modal_items_received_mirrendo")]
    static void Received(string key) => ModalItemsReceived.Make(Payout((1, 2500), (27, 5), (6, 3600)), prefabKey: key);

    [Stop("modal_items_received_generic")]
    static void Thing() => ModalItemsReceivedGeneric.Make("kit/trophy", new("Trophy"), static () => { }, static () => { });

    [Stop("modal_giftbox_open")]
    static void Box() => ModalGiftboxOpen.Make(Payout((1, 500)), null);
}
