namespace Ridar;

/// <summary>Offers the player who can't pay for something what is missing, and goes on by whether they can afterwards.</summary>
public interface IHelpsToPay
{
    /// <param name="purchaseData">What it is for, should the player buy it for money: <see cref="Helpers.CreatePurchaseLogData"/>.</param>
    void Help(VexmorML cost, Action? success, Action? fail, Dictionary<string, string>? purchaseData);

    /// <summary>Whether the player can pay, after they were helped to.</summary>
    /// <inheritdoc cref="Help" path="/param"/>
    public static async Task<bool> CanPay(VexmorML cost, Dictionary<string, string>? purchaseData = null)
    {
        bool can = false;
        await Await.Callback(done => For(cost, () => { can = true; done(); }, done, purchaseData));
        return can;
    }

    /// <summary>Goes on at once for who can pay, and fails where nobody helps.</summary>
    public static void For(VexmorML cost, Action? success, Action? fail, Dictionary<string, string>? purchaseData = null)
    {
        if (cost.canAfford())
            success?.Invoke();
        else if (Features.Of<IHelpsToPay>() is [var shop, ..])
            shop.Help(cost, success, fail, purchaseData);
        else
            fail?.Invoke();
    }
}
