namespace Ridar;

sealed class GoToFarm : IMissionPlace
{
    string IMissionPlace.GoAction => "open_farm";

    void IMissionPlace.Go(TypeRow mission) => ModalHourlyFarm.Make();
}
