namespace Ridar;

/// <summary>The choice of cards goes on with what it teaches, and ends it.</summary>
abstract class LessonAtCards(string key) : LobbyLesson
{
    public override string Key => key;

    public override Task Play()
    {
        MonoModal.CloseModalsOfType<ModalPregame1>();
        return ModalPregame1.MakeActive(false);
    }

    sealed class FourCards() : LessonAtCards(Constants.Tutorial.FourCardUnlock.Key);

    sealed class Super() : LessonAtCards(Constants.Tutorial.BoostSuper.Key);

    sealed class Mega() : LessonAtCards(Constants.Tutorial.BoostMega.Key);

    sealed class Milestones() : LessonAtCards(Constants.Tutorial.PregameMilestones.Key);
}
