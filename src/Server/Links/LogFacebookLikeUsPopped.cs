/*
 * Only counts under "like_us_seen"; unlike LogFacebookLikeUsTapped, it pays nothing.
 */
namespace GameServer;

sealed class LogFacebookLikeUsPopped : Command
{
    protected override void Run() => Count("like_us_seen");
}
