/*
 * Opens a paged lesson by its key and walks through it with the right arrow, handing out each
 * page's number while that page is on the screen. The caller sets the pace: the next tap comes
 * when it asks for the next page.
 */
namespace GameTests;

/// <summary>Lessons of several pages.</summary>
static class EducationStops
{
    [Stop("modal_education_event_vault"), Stop("modal_education_event_fair"), Stop("modal_education_event_bowling")]
    [Stop("modal_education_event_summit"), Stop("modal_education_event_climb")]
    [Stop("modal_education_event_castle"), Stop("modal_education_event_letters"), Stop("modal_education_event_market")]
    [Stop("modal_education_event_fireflies"), Stop("modal_education_event_magic")]
    [Stop("modal_education_event_rally"), Stop("modal_education_events"), Stop("modal_education_seasons"), Stop("modal_education_teams_schedule")]
    static IEnumerable<string> Pages(Play play, string key)
    {
        ModalEducationPanels.Make(prefabkey: key);
        return Pages(play);
    }

    /// <summary>Those of the one that is open.</summary>
    public static IEnumerable<string> Pages(Play play)
    {
        // This runs at the first request for a page, when the lesson must be the topmost window.
        SceneObject next = MonoModal.OpenModals[^1].Object.Find("right")!;
        for (int page = 1; ; page++)
        {
            play.Host.Run(6, 0.1f);
            yield return page.ToString(System.Globalization.CultureInfo.InvariantCulture);
            if (!next.Active)
                yield break;
            play.Host.Tap(next);
        }
    }
}
