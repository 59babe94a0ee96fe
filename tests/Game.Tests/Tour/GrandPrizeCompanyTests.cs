/*
 * Fixes the clock and the stored cells, starts the event on the server, then walks through its six
 * rooms in order. Each prize is opened, taken and read before the next, so every reading builds on
 * what was taken earlier. Settle clears the reward windows in between, because the next tap needs
 * the event's own window on top.
 */
namespace GameTests;

/// <summary>Reads the grand prize from one prize, room and door to the next.</summary>
public sealed class GrandPrizeCompanyTests : CompanyReader
{
    const int Every = 42, From = 30, Calendar = 201;

    [Fact]
    public void The_way_to_the_grand_prize_says_what_is_written_down() => Tell("company-grand-prize", days: 0, () =>
    {
        int today = ServerTime.Now / 86400;
        // Moves on to the next day that leaves 30 when divided by 42. With a remainder of 35 that
        // takes (30 - 35 + 42) % 42 = 37 days, and with 30 none.
        play.Time.Advance(TimeSpan.FromDays((From - today % Every + Every) % Every));
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        Give.Cell(play, "personal", "", "economy_level", 3); // as the server will find
        play.Ask(static done => _ = new Server.PaviloQuorventEventStart(Calendar * 100_000 + (ServerTime.Now / 86400 - From) / Every, after: _ => done()));
        for (int kind = 1; kind <= 4; kind++)
            Give.Cell(play, "pavilo_quorvent_consumer_items", kind, "amount", 100 + kind);
        ModalPaviloQuorvent.Make();
        Read("doors");
        for (int room = 1; room <= 6; room++)
        {
            // Odd rooms are in place1 and even ones in place2.
            string place = $"panel/paper/place{2 - room % 2}/VuzavoviPaviloQuorventRoom/zoom";
            Tap($"{place}/tap");
            ReadOn($"room {room}");
            for (int prize = 1; prize <= 3; prize++)
            {
                Tap($"{place}/prize{prize}");
                Count($"room {room}, prize {prize}", () =>
                {
                    Tap("panel/paper/StateRoom/take");
                    Settle();
                });
                ReadOn($"room {room}, prize {prize}");
            }
        }
    });

    /// <summary>Takes what is shown of a reward, until the window can be used again.</summary>
    void Settle() => play.Host.Until(static () =>
    {
        MonoModal.OpenModals.OfType<ModalItemsReceived>().LastOrDefault(static shown => shown.isInteractable)?.tapClaim();
        return MonoModal.OpenModals is [ModalPaviloQuorvent { isInteractable: true }];
    });
}
