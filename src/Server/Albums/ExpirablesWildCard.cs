/*
 * Spends a joker of type 4 on a card the client names, provided it belongs to the running album
 * and is open.
 */
namespace GameServer;

sealed class ExpirablesWildCard() : UseJoker(joker: 4)
{
    protected override void Run()
    {
        CardAlbum album = CardAlbum.Running(Rules);
        int card = Int("collectibleTypeId");
        if (Text("collectibleTypeTable") != album.Cards || !album.OpenCards(Rules).Any(open => open.Id == card))
            Refuse("the player collects no such card now");
        Fill(album.Cards, card);
        // Stars follow from the copies owned, so they are counted after Fill has added the card.
        album.CountStars(Call);
    }
}
