namespace GameTests;

public sealed class EducationTests : IDisposable
{
    readonly Play play = new();

    public void Dispose() => play.Dispose();

    static ModalEducationPanels Window => MonoModal.OpenModals.OfType<ModalEducationPanels>().Single();

    static SceneObject Close => Window.Object.Find("close")!;

    /// <summary>Which of the pictures can be seen.</summary>
    static string Seen => string.Concat(Window.Object.GetAllBelow<SharedEducationSubPanel>().Select(static step => MathF.Abs(step.Object.Find("content")!.Offset.Y) < 1 ? 'x' : '.'));

    int Told => play.Posts.Count(static post => post == "EducationSeen");

    void Open()
    {
        play.MakeLayers();
        ModalEducationPanels.Make(prefabkey: "modal_education_bingo_streaks");
        play.Host.Run(0.1f);
    }

    void Tap(float then = 0.8f)
    {
        play.Host.Tap(Window.Object.Find("tap")!);
        play.Host.Run(then);
    }

    [Fact]
    public void Pictures_come_of_themselves_or_with_a_tap_and_later_at_once()
    {
        Open();
        Assert.False(Close.Active);
        play.Host.Run(1.5f);
        Assert.Equal(("x..", 1), (Seen, Told));
        play.Host.Run(2);
        Assert.Equal("xx.", Seen);
        Tap();
        Assert.Equal("xxx", Seen);
        play.Host.Run(20);
        Assert.Equal("xxx", Seen); // it waits for the player
        Tap(1);
        Assert.Empty(MonoModal.OpenModals);

        ModalEducationPanels.Make(prefabkey: "modal_education_bingo_streaks");
        play.Host.Run(0.1f);
        Assert.Equal(("xxx", true, 1), (Seen, Close.Active, Told));
        play.Host.Run(1);
        Tap(1);
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void Each_level_of_boost_has_a_card()
    {
        play.MakeLayers();
        ModalEducationPanels.Make(static pages => pages.setPanelData(Constants.EducationPanelKeys.BingoEpisode, Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0]), "modal_education_boost");
        play.Host.Run(1);
        Assert.Equal(["Classic", "Super", "Mega", "Epic", "Legendary", "Mythic"], Window.Object.GetAllBelow<VuzavoviEducationBoost>().Select(static card => card.Object.Find("level")!.Get<Text>()!.Value));
    }
}
