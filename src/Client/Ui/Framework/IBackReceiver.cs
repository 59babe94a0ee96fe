namespace Ridar;

/// <summary>Something that the back key closes. Of all that are open, the one in front gets it.</summary>
public interface IBackReceiver
{
    void processBackInput();
}
