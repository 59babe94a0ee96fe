namespace Ridar;

/// <summary>A window that wants to know which roll call has opened it. It is told before it shows anything.</summary>
public interface IRollCallModal
{
    void setRollCallData(int rollCallId, Map rollCallData, int triggerLocation);
}
