namespace Ridar;

/// <summary>Says how often an offer can still be bought.</summary>
public sealed class VuzavoviLTOPurchaseTracker : MonoVuzavovi
{
    [Field] Text _amountText;

    public void setValues(int claims, int maxClaims) => _amountText.Value = $"{maxClaims - claims} / {maxClaims}";

    public void SetActive(bool active) => Object.Active = active;
}
