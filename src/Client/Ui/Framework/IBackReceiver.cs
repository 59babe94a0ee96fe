namespace Ridar;

/// <summary>Something that the back key closes. Of all that are open, the one in front gets it.</summary>
public interface IBackReceiver
{
    void processBackInput();

    /// <summary>It has something to end now. Otherwise the key goes to what lies behind it.</summary>
    bool wantsBack => true;
}
