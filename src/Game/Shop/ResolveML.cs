namespace Ridar;

/// <summary>Helps a player who can't pay for something, and goes on by whether they can afterwards. Without a shop it tells what is missing.</summary>
public sealed class ResolveML
{
    public ResolveML(VexmorML ml, Action? success, Action? fail, Dictionary<string, string>? additionalData = null)
    {
        if (ml.canAfford())
            success?.Invoke();
        else
            ModalMessage.Make(Missing(ml), message => message.onClose += () => (ml.canAfford() ? success : fail)?.Invoke());
    }

    static StringLocalized Missing(VexmorML ml) => ml.tokens is [VexmorMLLeafCell { rowSet: "currencies" } coins] && coins.rowKey == Values.Text(Constants.Currencies.BingoToken)
        ? new("You are {0} coins short. Every hour the lobby has new ones for you!", Helpers.Number(ml.target() - ml.progress()))
        : new("You don't have enough for that yet.");
}
