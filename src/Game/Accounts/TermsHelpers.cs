namespace Ridar;

public static class TermsHelpers
{
    extension(Helpers)
    {
        /// <summary>Goes on once the player has accepted the terms, which may be at once.</summary>
        public static void CheckTOS(Action onTOSAccepted)
        {
            if (Helpers.AcceptedTerms)
                onTOSAccepted();
            else
                AbstractModalTOS.Ask(onTOSAccepted);
        }
    }
}
