/*
 * Lets an order sell a sale package; one whose pricing isn't "IAP" has product 0.
 */
namespace GameServer;

sealed class OfferedPackage(string name, SalePackage package, Call call) : StoreOffer(name)
{
    public const string Table = "sale_packages";

    public override int Product => package.Type.Text("pricing") == "IAP" ? package.Type.Int("cost") : 0;
    public override bool IsOpen => package.IsOpen(call);

    public override VexmorMLNode Payout(Map said) => new(package.Type["payout"], call.Rules);

    /// <summary>
    /// Begin books the share given here, while the payout comes from the order, as it was promised.
    /// </summary>
    public override List<object?> Give(Order order)
    {
        package.Begin(call);
        return Payer.Pay(order.Take(), call);
    }
}
