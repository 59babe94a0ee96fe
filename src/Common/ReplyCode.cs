namespace Common;

/// <summary>
/// The member "code" of a reply. Above 0 stands success alone; 0 is the plain refusal of a command, and the negative ones are
/// failures that any command can meet. Features number their own refusals from 2.
/// </summary>
public static class ReplyCode
{
    public const int Success = 1, Refused = 0;

    public const int WrongSignature = -1, NoSession = -2, TooLarge = -3, UnknownCommand = -4, NotBuilt = -5, BadRequest = -6, WrongKey = -7, Failed = -8;
}
