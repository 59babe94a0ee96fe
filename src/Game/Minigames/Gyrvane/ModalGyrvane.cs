namespace Ridar;

/// <summary>
/// The prize wheel. Who pulls its arm spins it; what it stops at is added up. After each spin the player takes the prize or goes on, and
/// loses nearly all above a dollar; exactly one dollar is the jackpot. The server decides a stop when the player has decided to spin.
/// Behind the last game that the player has wait another spin for an advertisement, and the golden wheel.
/// </summary>
public sealed partial class ModalGyrvane : MonoModal
{
    public const int PremiumWheelId = 2, AdWheelId = 3;

    /// <summary>Whose wheel is open, or about to open.</summary>
    static object? _gyrvaneModalOpen;

    int _gyrvaneId;
    TypeRow _gyrvaneTypeRow = null!;
    VexmorRow _gyrvaneRow = null!;
    Action _release = static () => { };
    TaskCompletionSource<float>? _pull;
    TaskCompletionSource<bool>? _choice;

    /// <summary>Made in this game, as the player has seen.</summary>
    int _spins;

    static ModalGyrvane() => Statics.OnReset(static () => _gyrvaneModalOpen = null);

    /// <summary>Ends when the wheel is closed; at once when one is open already.</summary>
    public static Task Make(int gyrvaneId, Action<ModalGyrvane>? initialization = null, string prefabKey = "modal_gyrvane")
    {
        if (_gyrvaneModalOpen != null)
            return Task.CompletedTask;
        object mine = _gyrvaneModalOpen = new();
        return Make<ModalGyrvane>(modal =>
        {
            modal._release = () => _gyrvaneModalOpen = _gyrvaneModalOpen == mine ? null : _gyrvaneModalOpen;
            modal.onClose += modal._release;
            modal.initialize(gyrvaneId);
            initialization?.Invoke(modal);
        }, prefabKey);
    }

    /// <summary>Opens the first wheel that the player can spin. Ends when it is closed, or at once.</summary>
    public static Task MakeActive(Action<ModalGyrvane>? initialization = null) => Ready is { } wheel
        ? Make(wheel.id, initialization, wheel.getString("prefab")) : Task.CompletedTask;

    static TypeRow? Ready => TypeSelect.Select("gyrvanes")?.rows.FirstOrDefault(canSpin);

    public static bool canSpinAny => Ready != null;

    /// <summary>Another day brings another wheel.</summary>
    public static string News => $"{Ready?.id} {ServerTime.Now / Seconds.Day}";

    /// <summary>Whether the player has a game on that wheel: today's, one that they can pay for, or one that was left.</summary>
    public static bool canSpin(TypeRow wheel) => IsDaily(wheel) || wheel.getVXM("cost_ml").canAfford() || Results(Game.Me!.getRowSet("gyrvanes").getOrCreate(wheel.id)).Count > 0;

    static bool IsDaily(TypeRow wheel) => wheel.id == Constants.ExchangeNodeIds.Gyrvanes.DailyWheel && PayoutsTimed.Get(Constants.PayoutsTimed.GyrvanePayouts).claimable;

    static Map Results(VexmorRow mine) => mine["cached_results"] as Map ?? [];

    /// <summary>Where the wheel has stopped in this game, as far as that is decided.</summary>
    List<TypeRow> Stops => Results(_gyrvaneRow) is { Count: > 0 } known
        ? known.GetList<int>(Values.Text(known.Count)).ConvertAll(static id => TypeSelect.Select("gyrvane_spins", id)!) : [];

    void initialize(int gyrvaneId)
    {
        _gyrvaneId = gyrvaneId;
        _gyrvaneTypeRow = TypeSelect.Select("gyrvanes", gyrvaneId)!;
        _gyrvaneRow = Game.Me!.getRowSet("gyrvanes").getOrCreate(gyrvaneId);
    }

    public override void make()
    {
        base.make();
        Hurry.BetweenTurns(this);
        SetUp();
        Run();
    }

    async void Run()
    {
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        await Enter();
        while (!IsClosed && canSpin(_gyrvaneTypeRow) && await Play() && !IsClosed && (canSpin(_gyrvaneTypeRow) || await Offer()))
            continue;
        if (!IsClosed)
            await Leave();
    }

    /// <summary>A game from the first spin to its prize. False when the player has left it.</summary>
    async Task<bool> Play()
    {
        List<TypeRow> stops = Stops;
        bool isDecided = stops.Count > 0; // by who has left the game then: the wheel still has to be seen to stop there
        _spins = Math.Max(0, stops.Count - 1);
        for (bool goesOn = true; goesOn;)
        {
            GyrvaneResult before = Result(stops.Take(_spins));
            await Face(before);
            Task<bool> decided = isDecided ? Task.FromResult(true) : Decide();
            float strength = await Pull();
            if (!await decided || IsClosed)
                return false;
            isDecided = false;
            stops = Stops;
            if (await Spin(stops[_spins++], strength, Result(stops)) is not { } again)
                return false;
            goesOn = again;
        }
        return await Take(Result(stops));
    }

    GyrvaneResult Result(IEnumerable<IDesignRow> stops) => new(RuleWorld.Instance, _gyrvaneId, [.. stops]);

    /// <summary>Lets the server decide the next stop. The first one takes the price of the game, or the wheel of the day.</summary>
    async Task<bool> Decide()
    {
        if (IsDaily(_gyrvaneTypeRow) && Stops.Count == 0 && await AskAgain.For(this, static () => PayoutsTimed.Get(Constants.PayoutsTimed.GyrvanePayouts).claim()) == null)
            return false;
        return await AskAgain.For(this, () => new Server.GyrvaneBegin(_gyrvaneId)) != null;
    }

    /// <summary>Whoever pulls the arm from now on spins the wheel, also while Ridar still explains it.</summary>
    void Listen()
    {
        _pull ??= new();
        Wheel.arm.Object.Active = true;
    }

    /// <summary>The wheel is about to spin.</summary>
    bool isPulled => _pull is { Task.IsCompleted: true };

    /// <summary>Waits until the player pulls the arm, and how strongly.</summary>
    async Task<float> Pull()
    {
        toState<StateReady>();
        float strength = await _pull!.Task;
        _pull = null;
        return strength;
    }

    void Pulled(float strength)
    {
        if (_pull is not { Task.IsCompleted: false } pull || !isInteractable)
            return;
        Wheel.arm.Object.Active = false;
        pull.SetResult(strength);
        Ridar.forceEndDialog();
    }

    /// <summary>The prize of the game is the player's.</summary>
    async Task<bool> Take(GyrvaneResult result)
    {
        toState<StateComplete>();
        Held? numbers = null;
        int spins = Stops.Count;
        ServerRequest? reply = await AskAgain.For(this, () => new Server.GyrvaneEnd(_gyrvaneId, spins, request =>
        {
            if (request.wasSuccessful)
                numbers = Held.By(this, MonoShared.PauseUpdates(120));
        }));
        if (reply == null)
            return false;
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), numbers?.HandOver(), window =>
        {
            if (result.isOver)
                window.setTitleText(new("Better luck next time!"));
            else if (result.isJackpot)
                window.setTitleText(new("A perfect dollar!"));
            window.mascotAppears = false;
        });
        return true;
    }

    public void tapStopButton() => Choose(false);

    public void tapContinuePlaying() => Choose(true);

    void Choose(bool goesOn)
    {
        if (_choice is { Task.IsCompleted: false } choice)
            choice.SetResult(goesOn);
    }

    /// <summary>There while the golden wheel is offered: everything else ends with a spin or an answer.</summary>
    protected override void Update()
    {
        base.Update();
        _closeButton.Active = _premiumSpinOfferComplete && _offer is { Task.IsCompleted: false };
    }

    protected override Control? FindMainButton() => Wheel.arm is { Object.Active: true } lever ? lever.Get<Button>() : base.FindMainButton();

    /// <summary>Who has a prize takes it. A first spin that nobody has made yet waits for the next visit; a later one, such as the jackpot's, is made.</summary>
    protected override void processInput()
    {
        if (_choice is { Task.IsCompleted: false })
            tapStopButton();
        else if (_offer is { Task.IsCompleted: false } offer)
            offer.SetResult(0);
        else if (_pull is { Task.IsCompleted: false } && _spins > 0)
            Pulled(0);
        else if (_pull is { Task.IsCompleted: false })
            close();
    }

    protected override void OnDestroy()
    {
        _release();
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        SharedTapigator.ClearInstance();
        Tweens.Kill(this);
        base.OnDestroy();
    }

    abstract class ParentState : MonoState<ModalGyrvane>;

    sealed class StateIntro : ParentState;

    /// <summary>The arm waits to be pulled.</summary>
    sealed class StateReady : ParentState;

    sealed class StateBust : ParentState;

    sealed class StateComplete : ParentState;
}
