namespace Ridar;

/// <summary>The wheel of the day is gone with the day, so it comes however much else there was to see.</summary>
sealed class CheckGyrvane : PlayerStep
{
    public override string Name => "checkGyrvane";
    public override bool Keeps => false;
    public override string News => ModalGyrvane.News;

    /// <summary>The first one is a lesson, which waits for its turn.</summary>
    public override bool IsDue => ModalGyrvane.canSpinAny && !(ZEMBTutorials.HasTaught && ZEMBTutorials.TutorialAvailable(Constants.Tutorial.DailyReward.Key));

    public override Task Run() => Helpers.TryPopGyrvanes();
}
