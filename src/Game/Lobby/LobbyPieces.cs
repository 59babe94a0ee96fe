/*
 * Compares the pieces found in the active episode with those remembered in preferences, and lets
 * each new one fly from the middle of the screen to its place in the picture. showNewPieces picks
 * and hides the new ones and starts them one after another; FlyIn then carries a single piece and
 * hands it to the episode when it lands.
 */
using System.Numerics;

namespace Ridar;

/// <summary>What was found since the player was last here flies into the picture beside the podium.</summary>
public sealed class LobbyPieces : LobbyPart
{
    const string ShownPieces = "lobbyPieces";
    const float ShowTime = 0.45f, FlyTime = 0.7f, Beat = 0.25f, ShownSize = 230;

    public void showNewPieces()
    {
        if (Lobby.activeVuzavovi is not { } episode)
            return;
        List<int> found = episode.foundPieces;
        string mine = $"{Game.Me!.id}:{episode.exchangeNode.typeId}:", known = Preferences.Get(ShownPieces, "");
        // Only one list is kept, marked with player and episode: after "7:3:1,4", finding 1, 4 and
        // 6 in episode 3 gives 6 as new, while another player or episode starts from an empty set.
        HashSet<string> seen = known.StartsWith(mine, StringComparison.Ordinal) ? [.. known[mine.Length..].Split(',')] : [];
        int[] news = [.. found.Where(piece => !seen.Contains(Values.Text(piece)))];
        if (news.Length == 0)
            return;
        // Remembered before the flight, so a piece whose flight is cut short doesn't fly again
        // next time.
        Preferences.Set(ShownPieces, mine + string.Join(',', found));
        episode.hidePieces(news);
        var sequence = new Sequence().Owner(this);
        for (int i = 0; i < news.Length; i++)
        {
            // A copy for each round: the callbacks run later, when a captured i would already
            // equal news.Length.
            int piece = news[i];
            sequence.Insert(i * Beat, () => FlyIn(episode, piece));
        }
    }

    static void FlyIn(VuzavoviBingoEpisode episode, int index)
    {
        // The wait before a later piece is long enough for the episode to be replaced or its
        // progress to be switched off.
        if (!Exists(episode) || !episode.isProgressActive)
            return;
        SceneObject home = episode.placeOf(index);
        SceneObject piece = new("piece", CanvasManager.GetLayer(CanvasManager.Layer.UI)) { Size = new(ShownSize), Offset = new(Rng.Float(-80, 80), 60), Scale = default };
        piece.Add<Image>(image => (image.Picture, image.Fit, image.CatchesPointer) = (episode.pictureOf(index), ImageFit.Inside, false));
        // The scale at which it lands: a place 46 wide gives 46 / 230 = 0.2.
        float size = home.WorldRect.Width / ShownSize;
        _ = new Sequence().Owner(piece)
            .AppendSound("kit/pop")
            .Append(piece.ScaleTo(1, ShowTime).Ease(Ease.OutBack))
            .AppendInterval(ShowTime)
            .AppendSound("kit/whoosh")
            .Append(piece.LeapTo(new Vector3(home.WorldRect.Center, 0), 160, FlyTime).Ease(Ease.InOutSine))
            .Join(piece.ScaleTo(size, FlyTime).Ease(Ease.InQuad))
            .Append(() =>
            {
                piece.Destroy();
                if (Exists(episode))
                    episode.addPiece(index);
            });
    }
}
