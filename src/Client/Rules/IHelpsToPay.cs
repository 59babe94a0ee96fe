namespace Ridar;

/// <summary>Offers the player who can't pay for something what is missing, and goes on by whether they can afterwards.</summary>
public interface IHelpsToPay
{
    void Help(VexmorML cost, Action? success, Action? fail);
}
