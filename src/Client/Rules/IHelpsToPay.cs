namespace Ridar;

/// <summary>Offers the player who can't pay for something what is missing, and goes on by whether they can afterwards.</summary>
public interface IHelpsToPay
{
    void Help(VexmorML cost, Action? success, Action? fail);

    /// <summary>Goes on at once for who can pay, and fails where nobody helps.</summary>
    public static void For(VexmorML cost, Action? success, Action? fail)
    {
        if (cost.canAfford())
            success?.Invoke();
        else if (Features.Of<IHelpsToPay>() is [var shop, ..])
            shop.Help(cost, success, fail);
        else
            fail?.Invoke();
    }
}
