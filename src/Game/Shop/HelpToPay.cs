namespace Ridar;

sealed class HelpToPay : IHelpsToPay
{
    public void Help(VexmorML cost, Action? success, Action? fail) => _ = new ResolveML(cost, success, fail);
}
