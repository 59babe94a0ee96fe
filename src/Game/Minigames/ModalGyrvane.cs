/*
 * Plays a wheel whose results lie in "cached_results", one list of stops for each spin under the
 * keys "1", "2" and so on. tapSpin claims the daily payout if it can, asks the server to begin and
 * goes on to Spin; Stopped shows the total and either offers the choice or ends. tapAgain leads
 * back to Spin, tapTake to End, which tells the server after how many spins the player stopped and
 * shows the payout. Input is paused from a tap until the choice appears, so no second tap meets a
 * running spin or request.
 */
namespace Ridar;

/// <summary>
/// The prize wheel. What it stops at counts up to 100: the player takes the prize, or spins again and may lose it. The server
/// has decided before the first spin; here it is only played.
/// </summary>
public sealed class ModalGyrvane : MonoModal
{
    const int Segments = 20, Rounds = 4;
    const float SpinTime = 4.5f;

    [Field] SceneObject _wheel, _pointer, _buttonSpin, _choice;
    [Field] Template _segment;
    [Field] Text _total, _message;

    /// <summary>Stands where the total will be.</summary>
    [Field] SceneObject _goal;

    /// <summary>
    /// _spins counts the spins begun in this window and is the key of the current result. _passed
    /// is the peg count at the last click; it goes below zero, as the wheel's angle does.
    /// </summary>
    int _gyrvaneId, _spins, _passed;
    VexmorRow _mine = null!;
    List<TypeRow> _stops = [];

    public static Task Make(int gyrvaneId, Action<ModalGyrvane>? initialization = null, string prefabKey = "modal_gyrvane") =>
        Make<ModalGyrvane>(modal =>
        {
            // make looks the wheel up by this id, so it has to be set before that runs.
            modal._gyrvaneId = gyrvaneId;
            initialization?.Invoke(modal);
        }, prefabKey);

    /// <summary>Whether the player has a game on that wheel: today's, one that they can pay for, or one that was left.</summary>
    public static bool canSpin(TypeRow wheel) => PayoutsTimed.Get(Constants.PayoutsTimed.GyrvanePayouts).claimable || wheel.getVXM("cost_ml").canAfford() ||
        Game.Me!.getRowSet("gyrvanes").getOrCreate(wheel.id)["cached_results"] is Map { Count: > 0 };

    public override void make()
    {
        base.make();
        _mine = Game.Me!.getRowSet("gyrvanes").getOrCreate(_gyrvaneId);
        int group = TypeSelect.Select("gyrvanes", _gyrvaneId)!.getInt("spin_group");
        foreach (TypeRow place in TypeSelect.Select("gyrvane_spins")!.where("group", "=", group).rows)
        {
            SceneObject segment = _segment.Create(_wheel);
            // Each of the 20 segments takes 18 degrees: sequence 5 stands at 90.
            segment.Angle = place.getInt("sequence") * 360f / Segments;
            segment.Find("value")!.Get<Text>()!.Value = place.getString("value");
        }
        _choice.Active = false;
    }

    public void tapSpin()
    {
        _buttonSpin.Active = false;
        interactabilityPause(0);
        PayoutsTimed daily = PayoutsTimed.Get(Constants.PayoutsTimed.GyrvanePayouts);
        if (daily.claimable)
            daily.claim(onAfterProcess: _ => Begin());
        else
            Begin();
    }

    public void tapAgain()
    {
        interactabilityPause(0);
        _choice.Active = false;
        Spin();
    }

    public void tapTake()
    {
        interactabilityPause(0);
        _choice.Active = false;
        End();
    }

    protected override void processInput()
    {
        // Leaving during the choice takes the prize. Once a spin has begun the window can't simply
        // be closed, as the game still has to be ended with the server.
        if (_choice.Active)
            tapTake();
        else if (_spins == 0)
            close();
    }

    void Begin() => _ = new Server.GyrvaneBegin(_gyrvaneId, after: reply =>
    {
        if (reply.wasSuccessful)
            Spin();
        else
            GiveUp();
    });

    void Spin()
    {
        _spins++;
        // The list is replaced, not extended: the total in Stopped comes only from what is stored
        // under this spin, and its last entry is where the wheel stops.
        _stops = Results.GetList<int>(Values.Text(_spins)).ConvertAll(static id => TypeSelect.Select("gyrvane_spins", id)!);
        _message.Value = new StringLocalized("Good luck!").value;
        // To the right: what lies to the left of the pointer comes to it.
        float angle = -(_stops[^1].getInt("sequence") * 360f / Segments) - 360 * Rounds * _spins;
        // The angle is absolute, so the full rounds grow with _spins. Sequence 5 on the first spin
        // gives -90 - 1440 = -1530; sequence 3 on the second gives -54 - 2880 = -2934, another
        // 1404 degrees the same way.
        _wheel.TurnTo(angle, SpinTime).Ease(Ease.OutCubic).OnUpdate(Tick).OnComplete(Stopped);
    }

    /// <summary>The pointer clicks over every peg.</summary>
    void Tick()
    {
        // Pegs stand halfway between segments, hence the half. At -9 degrees this is -0.5 - 0.5 =
        // -1, at -27 it is -2, so the value changes once per peg.
        int passed = (int)(_wheel.Angle / 360 * Segments - 0.5f);
        if (passed == _passed)
            return;
        _passed = passed;
        _pointer.Angle = 18;
        _pointer.TurnTo(0, 0.12f);
        SoundPlayer.PlaySound("minigames/wheel-tick");
    }

    void Stopped()
    {
        var result = new GyrvaneResult(RuleWorld.Instance, _gyrvaneId, _stops);
        _goal.Active = false;
        _total.Value = Values.Text(result.total);
        _total.Object.PunchScale(new(0.4f), 0.5f, 3);
        bool last = !Results.ContainsKey(Values.Text(_spins + 1));
        SoundPlayer.PlaySound(result.isOver ? "minigames/bust" : result.isJackpot ? "kit/jackpot" : "minigames/wheel-stop");
        _message.Value = result.isOver ? new StringLocalized("Oh no, too much!").value : result.isJackpot ? new StringLocalized("Exactly 100! That's the jackpot!").value
            : new StringLocalized("That's worth {0} coins.", Helpers.Number(result.payouts.Sum(static payout => payout.target()))).value;
        // Without a stored result for another spin, or once the total is decided, there is nothing
        // to choose: input stays paused and End follows after a moment.
        if (last || result.isOver || result.isJackpot)
        {
            Helpers.DelayedCallback(this, End, 1.5f);
            return;
        }
        interactabilityResume();
        _choice.Active = true;
    }

    void End() => _ = new Server.GyrvaneEnd(_gyrvaneId, _spins, after: reply =>
    {
        if (!reply.wasSuccessful)
        {
            GiveUp();
            return;
        }
        // The window only turns invisible here. It must stay open until the received items are
        // closed, which then closes it too.
        rootCanvasGroup.FadeTo(0, 0.3f);
        Context.Get<LobbyState>()?.modal?.fadeUI(true, 0.3f);
        ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), modal => modal.onClose += close);
    });

    void GiveUp() => ModalMessage.Make(new("The wheel is stuck. Try again later!"), message => message.onClose += close);

    /// <summary>
    /// Read from the row at each use, so Spin sees what is there after GyrvaneBegin. The cast
    /// throws if there is no map, so use it only after that has succeeded.
    /// </summary>
    Map Results => (Map)_mine["cached_results"];
}
