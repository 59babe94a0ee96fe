namespace Ridar;

/// <summary>Fetches the news anew, and writes to the log which there are.</summary>
public sealed class VuzavoviZEMBConsoleContentCards : VuzavoviDebug
{
    public override void initialize(Map? data) { }

    public void triggerContentCardRefresh() => BrazeContentCardController.triggerContentCardRefresh();

    public void triggerrCachedCardRefresh() => BrazeContentCardController.triggerCacheContentCardRefresh();

    public void printCurrentContentCards() => BrazeContentCardController.printContentCardContents();

    public void printRawContentCard() => BrazeContentCardController.printRawContentCardString();
}
