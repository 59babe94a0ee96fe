namespace AppTests;

public class ContentTests
{
    [Fact]
    public void Every_template_loads()
    {
        using var host = new HeadlessHost();
        Classes.Add(typeof(Ridar.Game).Assembly, "Ridar");
        List<string> errors = [];
        foreach (string name in Assets.Names<Template>())
            errors.AddRange(Assets.Get<Template>(name).Check().Select(static e => e.Message));
        errors.AddRange(host.TakeErrors());
        Assert.True(errors.Count == 0, string.Join('\n', errors.Distinct()));
    }
}
