namespace GameTests;

static class LobbyStops
{
    /// <summary>It lies behind all others.</summary>
    [Stop("modal_lobby")]
    static IEnumerable<string> Lobby(Play play)
    {
        yield return "";
        foreach (VuzavoviCarouselItem offer in MonoModal.OpenModals[0].Object.GetAllBelow<VuzavoviCarouselItem>(inactiveToo: true).Take(3))
            offer.Object.Active = true;
        play.Host.Run(0.1f);
        yield return "offers";
    }
}
