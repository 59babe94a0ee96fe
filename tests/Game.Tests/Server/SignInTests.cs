namespace GameTests;

public class SignInTests
{
    [Fact]
    public void A_guest_gets_tables_and_a_record()
    {
        using var play = new Play();
        Assert.Equal(0, Game.Me!.getInt("dev"));
        Assert.True(Helpers.settingBool("batch_server_requests"));
    }
}
