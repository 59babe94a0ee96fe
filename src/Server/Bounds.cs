namespace GameServer;

/// <summary>
/// What one player, or somebody who isn't even one, may take of a server that all share. An honest game stays far below; whoever goes
/// beyond is refused, with <see cref="ReplyCode.TooLarge"/> and a line in the log where a command was sent.
/// </summary>
static class Bounds
{
    /// <summary>Bytes of a form without a file. A hundred commands take a tenth; as JSON it can be fifty times as much in memory.</summary>
    public const int LongestForm = 512 << 10;

    /// <summary>
    /// Bytes of all forms that are being sent, and of all that waits to be taken: replies, pictures, the chat. Beyond that the slowest are
    /// given up. Many players may come at once, and the first reply has all tables.
    /// </summary>
    public const int AllForms = 32 << 20, AllWaiting = 256 << 20;

    /// <summary>Bytes from which a form is long, and how many such are taken apart at once when they are here: each needs several times its length for that.</summary>
    public const int LongForm = 16 << 10, LongForms = 2;

    /// <summary>
    /// Bytes a second of the long forms and those with pictures that come from one address, and of what is sent there beyond short replies: of
    /// files, of pictures, and of the replies to each command.
    /// </summary>
    public const int TakenInASecond = 2 << 20, SentInASecond = 32 << 20;

    /// <summary>Bytes of a form that are here before they are asked for. Nothing less has room for its head.</summary>
    public const int ReadAhead = 32 << 10;

    /// <summary>For which a form may take to arrive: one that never ends would hold its part for good.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Requests of one player that wait for their turn, and of all at an address who aren't known yet. A game has a few under way at once; a
    /// whole school may come in the same minute.
    /// </summary>
    public const int MostInTurn = 64, MostAtDoor = 2000;

    /// <summary>
    /// For which it is known how much somebody has asked for. Between two requests of a game a round may lie. Whoever was away for longer is a
    /// newcomer, or hundreds who come back at once would all go before those who play.
    /// </summary>
    public static readonly TimeSpan Remembered = TimeSpan.FromMinutes(2.5);

    /// <summary>
    /// How often somebody may ask the database before those who ask all the time, when they haven't for a while. The start of a game and the
    /// end of a round with all that comes after it stay below, and there is a pause after each. Who has been here lately has twice as much.
    /// </summary>
    public const int Saved = 500, SavedInASecond = 100;

    /// <summary>Games that get the design's tables at once, before they have signed in: that takes nobody's turn, but a part of the machine.</summary>
    public const int StartingAtOnce = 2;

    /// <summary>How often one request may ask the database: a list of so many players as it may have takes some 600. Everybody else waits meanwhile.</summary>
    public const int MostAsked = 4000;

    /// <summary>For which the commands of a batch go on while others wait. A game's own batches are mostly done by then.</summary>
    public static readonly TimeSpan AtOnce = TimeSpan.FromMilliseconds(2);

    /// <summary>Letters of all that the commands of a batch answer beside the rows that they changed: a game has 16 thousand at most. Replies are kept for a day.</summary>
    public const int LongestAnswer = 64 << 10;

    /// <summary>
    /// Replies that are kept of each player for a game that never heard them, letters of them all, and letters of a command's id. Only the last
    /// ones are ever asked for again.
    /// </summary>
    public const int MostReplies = 100, LettersOfReplies = 512 << 10, LongestId = 64;

    /// <summary>Letters of all players' replies that are kept. Beyond that the oldest go.</summary>
    public const int AllReplies = 256 << 20;

    /// <summary>
    /// Bytes of all that players who have been here on one day only leave behind beside what they have won. Beyond that the first of them lose
    /// theirs at once, and not the day after.
    /// </summary>
    public const int AllLeft = 512 << 20;

    /// <summary>New players that may begin from one address at once, and every second: each takes some 10 KiB for good.</summary>
    public const int NewPlayers = 500, NewPlayersInASecond = 5;

    /// <summary>Bytes of one message of the chat, and of one by somebody who hasn't signed in there.</summary>
    public const int LongestMessage = 1 << 16, LongestGreeting = 1 << 12;

    /// <summary>Bytes that wait for a player who doesn't take what the chat tells them. Who has more is cut off.</summary>
    public const int WaitingForPlayer = 4 << 20;

    /// <summary>What a player may say or ask of the chat in a second, and what at once after a pause. People are slower.</summary>
    public const int SaidInASecond = 10, SaidAtOnce = 40;

    /// <summary>What all together may say in a room in a second, or to one player's game, and what at once after a pause. Nobody reads faster.</summary>
    public const int HeardInASecond = 20, HeardAtOnce = 100;

    /// <summary>Rooms of the chat that a player is in, letters of a room's name, and lines of one player that are kept: all rooms lie in memory or on the disk.</summary>
    public const int MostRooms = 24, LongestRoom = 64, MostLines = 200;

    /// <summary>Letters of what a player says, and of all that goes along with it: everybody in the room gets them.</summary>
    public const int LongestText = 300, LongestLine = 4000;

    /// <summary>Bytes of a message of one game to others, and players who get it: one message must not become thousands.</summary>
    public const int LongestPeerMessage = 4000, MostReceivers = 100;

    /// <summary>Bytes and pixels a side of a player's picture. The game sends 512.</summary>
    public const int LongestPicture = 2 << 20, WidestPicture = 1536;

    /// <summary>Letters of what comes with a command in one field, which is read while others wait. A list of a thousand players has less.</summary>
    public const int LongestField = 32 << 10;

    /// <summary>Players that one command tells of, each of which takes as long as a command of its own. The game asks for no more.</summary>
    public const int MostToldOf = 10;

    /// <summary>Players whom one player has blocked: whoever speaks to them is looked for there.</summary>
    public const int MostBlocked = 500;

    /// <summary>Letters that one player has written or got: all of them come whenever there is a new one.</summary>
    public const int MostLetters = 300;

    /// <summary>Notes to the support desk, and reports of the game, that are kept of a player.</summary>
    public const int MostNotes = 20, MostReports = 200;

    /// <summary>Errors of the game that are kept of a player, and letters of what it says about one.</summary>
    public const int MostErrors = 10, LongestError = 20480;

    /// <summary>Accounts of other platforms that a player may make to try them.</summary>
    public const int MostTrialAccounts = 50;
}
