/*
 * Starts a ResolveML with the arguments as they came, keeping no reference.
 */
namespace Ridar;

sealed class HelpToPay : IHelpsToPay
{
    public void Help(VexmorML cost, Action? success, Action? fail, Dictionary<string, string>? purchaseData) => _ = new ResolveML(cost, success, fail, purchaseData);
}
