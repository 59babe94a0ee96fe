namespace GameTests;

/// <summary>Finds prices in a currency of which the window doesn't say how much the player has.</summary>
static class PriceCheck
{
    public static IEnumerable<string> Of(SceneObject shown)
    {
        if (shown.Get<ModalGameReimbursement>() != null)
            return []; // it gives one back
        HashSet<string> said = [.. shown.GetAllBelow<Text>().Where(TextCheck.IsShown).Select(static text => text.Plain.ToString())];
        return shown.GetAllBelow<Button>().Select(static button => Promise.PriceOf(button.Object)).OfType<VexmorMLLeafCell>().Where(static token => token.isPrice)
            .DistinctBy(static price => price.rowKey)
            .Where(price => !said.Contains(Helpers.Number(Game.Me!.getRowSet("currencies").getOrCreate(price.rowKey).getLong("amount"))))
            .Select(static price => $"it sells for {Helpers.GetName(price)}, and doesn't say how much of them the player has");
    }
}
