namespace Ridar;

sealed class CheckGyrvane : LobbyStep
{
    public override string Name => "checkGyrvane";
    public override bool Keeps => !ZEMBTutorials.TutorialAvailable(Constants.Tutorial.DailyReward.Key);
    public override int Windows => 2;
    public override string News => ModalGyrvane.News;

    /// <summary>The first one is a lesson, which waits for its turn.</summary>
    public override bool IsDue => ModalGyrvane.canSpinAny && !(ZEMBTutorials.HasTaught && ZEMBTutorials.TutorialAvailable(Constants.Tutorial.DailyReward.Key));

    public override Task Run() => Helpers.TryPopGyrvanes();
}
