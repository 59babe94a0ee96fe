namespace Ridar;

sealed class Results : IShowsResults
{
    public void Show(BingoGameInfo round, Action complete) => ModalPostGame.Make(round, complete);
}
