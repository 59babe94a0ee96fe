namespace Ridar;

/// <summary>A piece of a picture, how many of it the developer has, and a button for one more.</summary>
public sealed class VuzavoviDevEpisodePiece : MonoVuzavovi
{
    [Field] Text idText, amountText;

    public void initialize(TypeRow piece)
    {
        initData(piece);
        idText.Value = $"id: {piece.id}";
        update();
    }

    void update() => amountText.Value = $"x{Game.Me!.getRowSet("bingo_episode_items").getOrCreate(type!.id).getInt("amount")}";

    public void tapGivePuzzlePiece() => _ = new Server.BingoDevEpisodePiece(type!.id, after: handleAfterGive);

    void handleAfterGive(ServerRequest request)
    {
        if (Exists(this))
            update();
    }
}
