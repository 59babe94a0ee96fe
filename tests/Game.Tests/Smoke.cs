/// <summary>
/// Passes whenever the test project can be built and run.
/// </summary>
public class Smoke { [Fact] public void Runs() => Assert.Equal(2, 1 + 1); }
