namespace Common;

/// <summary>
/// The member "code" of a reply. 1 alone is success; 0 is the plain refusal of a command. Features name their own refusals
/// with small negative numbers; those below -100 can meet any command.
/// </summary>
public static class ReplyCode
{
    public const int Success = 1, Refused = 0, CantAfford = -1, DoneBefore = -2;

    public const int WrongSignature = -101, NoSession = -102, TooLarge = -103, UnknownCommand = -104, BadRequest = -106, WrongKey = -107, Failed = -108,
        OldVersion = -109, Banned = -110, NoAccount = -111;
}
