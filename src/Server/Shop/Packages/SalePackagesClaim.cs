namespace GameServer;

/// <summary>Gives the next share of a package that pays for days.</summary>
sealed class SalePackagesClaim : Command
{
    protected override void Run()
    {
        int id = Int("salePackageId");
        if (Me["sale_packages"].Find(id) is not { } mine || SalePackage.Find(Design, id) is not { } package || SalePackageClaims.Due(Rules.Wrap(mine), Now) <= mine.Int("claims"))
            throw new Refusal(ReplyCode.Refused, "nothing of it is due");
        mine.Add("claims", 1);
        Reply["paid"] = package.Pay(Call);
    }
}
