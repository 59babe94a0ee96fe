/*
 * Checks the dot on the inbox button and the page that the button opens. AssertTold holds the
 * common course: a dark dot first, then something arrives, then a lit dot; the callers only supply
 * what arrives. The last test puts more and more into the inbox and looks at which page comes up.
 */
namespace GameTests;

public sealed class InboxButtonTests
{
    const string Sender = "1000003";

    [Theory]
    [InlineData("messages", """{"id": 1, "folder": 5, "sender": "1000003", "attachment": "[{}]"}""")]
    [InlineData("messages", """{"id": 1, "folder": 1, "sender": "1000003", "body": "Hello!"}""")]
    [InlineData("friends", """{"state": "Asked"}""")]
    public void Each_thing_that_waits_in_the_inbox_is_told_of_on_its_button(string rowSet, string row) =>
        AssertTold(() => Game.Me!.getRowSet(rowSet).create(Json.ParseMap(row)!, Sender));

    /// <summary>
    /// The card ends 100 seconds from now, so it is still valid when the dot is looked at.
    /// </summary>
    [Fact]
    public void News_are_told_of_as_soon_as_they_come() =>
        AssertTold(static () => BrazeContentCardController.handleContentCardUpdate($$"""{"mContentCards": [{"id": "A", "ea": {{ServerTime.Now + 100}}}]}"""));

    static void AssertTold(Action come)
    {
        using Play play = new();
        play.MakeLayers();
        // Set as high as it goes, so that news already there does not light the dot before
        // anything has come.
        Game.Me!.personal["news_seen"] = int.MaxValue;
        SceneObject dot = Template.Create("chat/SharedMessageInboxIcon", CanvasManager.GetLayer(CanvasManager.Layer.Modal)).Find("dot")!;
        play.Host.Run(1);
        Assert.False(dot.IsLive);
        // Runs only after the icon exists and was seen dark, so the dot has to react to the change
        // and not merely start out right.
        come();
        play.Host.Run(1);
        Assert.True(dot.IsLive);
    }

    /// <summary>Each time more waits there.</summary>
    [Fact]
    public void The_button_leads_to_what_waits_and_to_gifts_first()
    {
        using Play play = new();
        play.MakeLayers();
        Game.Me!.personal["news_seen"] = int.MaxValue;
        SceneObject icon = Template.Create("chat/SharedMessageInboxIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        (string RowSet, string Row, string Tab)[] waiting =
        [
            ("friends", """{"state": "Asked"}""", "StateFriends"), ("messages", """{"id": 1, "folder": 1, "sender": "1000003", "body": "Hello!"}""", "StateMessages"),
            ("messages", """{"id": 2, "folder": 5, "sender": "1000003", "attachment": "[{}]"}""", "StateGifts"),
        ];
        // The entries stand in rising order of importance, and the last one added must win:
        // friends alone open StateFriends, with a letter it is StateMessages, with a gift as well
        // StateGifts. The count in the key keeps the rows of one round apart from those of the
        // next.
        for (int count = 1; count <= waiting.Length; count++)
        {
            foreach ((string rowSet, string row, string tab) in waiting.Take(count))
                Game.Me.getRowSet(rowSet).create(Json.ParseMap(row)!, $"{Sender}{tab}{count}"); // the server knows nothing of those before
            icon.Get<SharedMessageInboxIcon>()!.tapInbox();
            play.Host.Step();
            MonoModal inbox = MonoModal.OpenModals[^1];
            Assert.Equal(waiting[count - 1].Tab, inbox.state?.GetType().Name);
            inbox.Object.Destroy();
            play.Host.Run(0.5f);
        }
    }
}
