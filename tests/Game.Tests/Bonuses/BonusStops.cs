/*
 * Puts a player into the state that a bonus window needs and opens that window, one method per
 * name given to Stop. Most set cells or send requests first, while the window for converted items
 * is handed its content directly. The methods that return names are iterators: they halt at a
 * yield with the window still open in the state just named, and take it away when the enumeration
 * goes on.
 */
using GameServer;

namespace GameTests;

static class BonusStops
{
    [Stop("modal_piggy_bank")]
    static IEnumerable<string> Piggy(Play play)
    {
        foreach (PiggyBankPhase phase in (PiggyBankPhase[])[PiggyBankPhase.Filling, PiggyBankPhase.Full, PiggyBankPhase.Bonus])
        {
            // Has overwrites the same row of kind 1 in each pass, 800 saved of 1500, so the phase
            // is what tells the three states apart.
            PiggyBankTests.Has(play, 1, phase, 800);
            ModalPiggyBank.Make();
            play.Host.Run(4);
            yield return phase.ToString();
            MonoModal.OpenModals[^1].Object.Destroy();
        }
    }

    [Stop("modal_lucky_shot_pull")]
    static void Gumballs(Play play)
    {
        Give.Cell(play, "currencies", 54, "amount", 1);
        ModalLuckyShotPull.Make();
    }

    [Stop("modal_pinata_reward")]
    static void Pinata(Play play, string key) => Hang(play, key, static row => !row.getBool("is_daily_pinata"));

    [Stop("modal_pinata_reward_mirrendo")]
    static void PinataOfTheRoad(Play play, string key) => Hang(play, key, static row => row.getBool("is_mirrendo_pinata"));

    static void Hang(Play play, string key, Func<TypeRow, bool> isMeant)
    {
        // First throws when no row of the set satisfies isMeant, so a design without such a pinata
        // stops here, before a window opens.
        Give.Cell(play, "pinatas", TypeSelect.Select("pinatas")!.rows.First(isMeant).id, "amount", 1);
        ModalPinataReward.Make(null, key);
    }

    [Stop("modal_items_converted")]
    static void Converted() => ModalItemsConverted.Make(static (ModalItemsConverted window) => window.init(
        new("1", TypeSelect.Select("item_conversion_groups")!), 1, RewardStops.Payout((21, 12)), RewardStops.Payout((1, 1200), (27, 5)), null), "modal_items_converted");

    [Stop("modal_game_reimbursement")]
    static IEnumerable<string> Reimbursement(Play play)
    {
        Give.Cell(play, "personal", "", BingoGameReimbursement.LastReturnColumn, 0); // it comes back once a day
        foreach (string name in new[] { "paid", "again", "refused" })
        {
            // Two passes begin a round before they ask; the third asks with no new round behind
            // it. The cell reset above is not reset again between passes.
            if (name != "refused")
                play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 2, null, _ => done()));
            play.Ask(static done => _ = new Server.BingoGameReimbursement(after: reply =>
            {
                ModalGameReimbursement.Make(modal => modal.initialize(reply));
                done();
            }));
            play.Host.Run(2);
            yield return name;
            MonoModal.OpenModals[^1].close();
            play.Host.Run(1);
        }
    }
}
