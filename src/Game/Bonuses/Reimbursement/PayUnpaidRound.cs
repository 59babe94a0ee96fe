namespace Ridar;

/// <summary>
/// The program was lost after the last ball of a round, but before the server had paid for it. It counts before anything else: also for what
/// ends and begins now, and for where the lobby leads.
/// </summary>
sealed class PayUnpaidRound : LobbyStep
{
    static VexmorMLNode? _won;

    static PayUnpaidRound() => Statics.OnReset(static () => _won = null);

    public override string Name => "payUnpaidRound";
    public override string After => "checkHolidayEvents";
    public override bool IsDue => UnpaidRound.IsKept;

    public override async Task Run()
    {
        _won = await UnpaidRound.Report();
        if (Game.Me!.roundsPlayed > 0)
            ZEMBTutorials.TutorialEnd(Constants.Tutorial.MainFtue.Key); // nobody is invited to the first round again
    }

    sealed class Results : LobbyStep
    {
        public override string Name => "showUnpaidRound";
        public override string After => "launchParams";
        public override bool IsDue => _won is { tokens.Count: > 0 };

        public override async Task Run()
        {
            VexmorMLNode won = _won!;
            _won = null;
            await Tell(won);
        }
    }

    /// <summary>The server, which didn't accept the last round at first, forgets it with the next one.</summary>
    sealed class BeforeTheNext : IPrecedesRound
    {
        public bool IsDue => UnpaidRound.IsKept;

        public async Task Run()
        {
            if (await UnpaidRound.Report() is { tokens.Count: > 0 } won)
                await Tell(won);
        }
    }

    static Task Tell(VexmorMLNode won) => ModalItemsReceived.Make(won, static modal => modal.setTitleText(new("From your last round")));
}
