namespace GameServer;

/// <summary>
/// What one player, or somebody who isn't even one, may take of a server that all share. An honest game stays far below; whoever goes
/// beyond is refused, with <see cref="ReplyCode.TooLarge"/> and a line in the log where a command was sent.
/// </summary>
static class Bounds
{
    /// <summary>Connections of all addresses together, for requests and as many for the chat: each may take some 100 KiB.</summary>
    public const int AllConnections = 5000;

    /// <summary>Bytes of a request's headers, which are kept for as long as it lasts. A game sends some hundred.</summary>
    public const int LongestHeaders = 8 << 10;

    /// <summary>Bytes of a form without a file, and its fields. A hundred commands take a tenth; as JSON it can be fifty times as much in memory.</summary>
    public const int LongestForm = 512 << 10, MostFields = 4096;

    /// <summary>Bytes of all forms that are being sent, and of all replies and messages that wait to be taken. Beyond that the slowest are given up.</summary>
    public const int AllForms = 32 << 20, AllWaiting = 256 << 20;

    /// <summary>Pictures that are looked through at once: that takes nobody's turn, but a part of the machine.</summary>
    public const int PicturesAtOnce = 2;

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
    public const int Lead = 500, LeadInASecond = 100;

    /// <summary>How often the commands of one name in a batch may have asked the database before the next of that name is refused.</summary>
    public const int MostAsked = 4000;

    /// <summary>For which the commands of a batch go on while others wait. A game's own batches are mostly done by then.</summary>
    public static readonly TimeSpan AtOnce = TimeSpan.FromMilliseconds(2);

    /// <summary>Letters of all that the commands of a batch answer beside the rows that they changed: a game has 16 thousand at most.</summary>
    public const int LongestAnswer = 64 << 10;

    /// <summary>Commands of each player of which it stays known that they were done, and letters of a command's id. Only the last ones ever come again.</summary>
    public const int MostReplies = 100, LongestId = 64;

    /// <summary>Letters of the replies that are kept of a player who is here, and of one who has gone: the end of a round has a third of that.</summary>
    public const int LettersOfReplies = 512 << 10, LettersOfLastReplies = 32 << 10;

    /// <summary>Letters of the replies of all who are here. Beyond that, those who have been silent for the longest count as gone.</summary>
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

    /// <summary>Rooms of the chat that a player is in, letters of a room's name, and lines of one player that are kept in all rooms together.</summary>
    public const int MostRooms = 24, LongestRoom = 64, MostLines = 200;

    /// <summary>Letters of the lines that somebody gets who comes into a room.</summary>
    public const int LettersOfRoom = 900_000;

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
