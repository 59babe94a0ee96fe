using System.Globalization;

namespace GameTests;

/// <summary>What a button takes by its price, and gives by what stands beside it.</summary>
sealed class Promise
{
    /// <summary>What stands there comes later, or perhaps.</summary>
    static readonly string[] _others = ["ModalPass", "ModalShopBackstagePass", "ModalLuckyShotPull", "ModalSkelpin"];

    readonly Dictionary<(string Set, string Key), int> before = [], said = [];

    public Promise(SceneObject button)
    {
        SceneObject offer = button;
        while (!Things(offer).Any(thing => !thing.Object.IsWithin(button)) && offer.Get<MonoVuzavovi>() == null && offer.Parent is { } wider && Buttons(wider) == 1)
            offer = wider;
        if (_others.Contains(button.GetAbove<MonoModal>()!.Object.Name))
            offer = button;
        foreach (VuzavoviMLToken thing in Things(offer))
            if (thing.token is VexmorMLLeafCell { column: "amount" } token && int.TryParse(thing.amountText.Value, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int amount))
            {
                var what = (token.rowSet, token.rowKey);
                before[what] = Owned(what);
                said[what] = said.GetValueOrDefault(what) + (thing.Object.IsWithin(button) ? -amount : amount);
            }
    }

    /// <param name="isPaid">What stands there was to be given for this tap.</param>
    public IEnumerable<string> Broken(bool isPaid) =>
        from one in said
        let came = Owned(one.Key) - before[one.Key]
        where one.Value < 0 ? came != one.Value : isPaid && came < one.Value
        select $"{one.Value} of {one.Key} were promised, and {came} came";

    static IEnumerable<VuzavoviMLToken> Things(SceneObject offer) => offer.GetAllBelow<VuzavoviMLToken>().Where(static thing => thing.token != null && TextCheck.IsShown(thing.amountText));

    static int Buttons(SceneObject place) => place.GetAllBelow<Control>().Count(static control => control.IsUsable && control.Get<VuzavoviMLToken>() == null && control.Object.Name != "close");

    static int Owned((string Set, string Key) what) => Game.Me!.getRowSet(what.Set).get(what.Key)?.getInt("amount") ?? 0;
}
