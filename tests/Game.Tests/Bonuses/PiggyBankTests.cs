namespace GameTests;

public class PiggyBankTests
{
    /// <summary>A bank for 100, each worth half a coin, before and after a round that puts 30 into it.</summary>
    [Theory]
    [InlineData(50, 1, "25", "40", false)]
    [InlineData(90, 1, "45", "50", true)]
    [InlineData(100, 2, "50", "50", true)]
    public void The_bank_is_seen_to_fill_after_a_round(int amount, int phase, string before, string after, bool isFull)
    {
        using Play play = PostGameTests.Start(static options => options with { AlterReply = static (command, reply) => command == "BingoGameEnd" ? reply.Replace("\"items\":", "\"piggy_bank_deposit\":30,\"items\":") : reply },
            ("piggy_banks", """
                {"modifier": "number", "amount_starting": "int"}
                {"id": 1, "modifier": 0.5, "amount_starting": 10}
                """),
            ("new_player", $$$"""{"id": 990, "row_set": "piggy_banks", "key": "1", "data": {"type": 1, "phase": {{{phase}}}, "amount": {{{amount}}}, "amount_max": 100, "end_time": 2000000000}}"""));
        ModalPostGame results = PostGameTests.Round(play);
        AnimatedAfterBingoPiggyBank? pig = null;
        play.Host.Until(() => (pig = results.Object.GetBelow<AnimatedAfterBingoPiggyBank>()) != null && pig.Object.Get<Group>()!.Alpha == 1, within: 120);
        Text text = pig!.Object.Find("amount/text")!.Get<Text>()!;
        Assert.Equal(before, text.Value);
        play.Host.Run(1.9f, 0.1f);
        Assert.Equal((after, isFull), (text.Value, pig.Object.Find("full")!.Scale.X > 0.5f));
        play.Host.Until(() => !Exists(results) || results.purse.getDisplayedValue() > 0, within: 120);
    }
}
