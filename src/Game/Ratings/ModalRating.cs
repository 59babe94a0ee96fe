/*
 * Leads the player through questions, one state for each. The stored rating_state decides in setup
 * where the window opens, so an unfinished round goes on where it stopped. Most taps go through
 * Answer, which checks the state, sends a code to the server and then runs the next step. Five
 * stars lead to the store question, fewer to the feedback question.
 */
namespace Ridar;

/// <summary>Asks how players like the game. Who does is asked to say so in the store, others what could be better.</summary>
public sealed class ModalRating : MonoModal
{
    const int Best = 5;
    const float NextStar = 0.06f, LightTime = 0.3f, LookTime = 0.5f;

    [Field] SceneObject _buttonClose;

    /// <summary>From one to five.</summary>
    [Field] List<Button> _stars;

    public static Task Make() => Make<ModalRating>();

    public override void make()
    {
        base.make();
        for (int i = 0; i < _stars.Count; i++)
        {
            // Each handler needs its own copy: all would share i, which equals _stars.Count once
            // the loop is over.
            int stars = i + 1;
            _stars[i].Clicked += () => tapRating(stars);
        }
        setup();
    }

    void setup()
    {
        // Codes 0 and 1 start from the beginning, 2 resumes at the stars, 4 and 7 at the store
        // question. The rest get thanks, among them 3, which is sent for fewer than five stars
        // before feedback is asked for.
        switch (Game.Me!.personal.getInt("rating_state"))
        {
            case 0 or 1: toState<StateEnjoyingGame>(); break;
            case 2: toState<StateGiveRating>(); break;
            case 4 or 7: toState<StateShareRating>(); break;
            case 3 or 5 or 6 or 8: toState<StateThankYou>(); break;
        }
    }

    public void tapEnjoying() => Answer<StateEnjoyingGame>(2, () => toState<StateGiveRating>());

    public void tapNotEnjoying() => Answer<StateEnjoyingGame>(1, () => toState<StateGiveFeedback>());

    public void tapRating(int stars) => Answer<StateGiveRating>(stars == Best ? 4 : 3, async () =>
    {
        using (Hold(atMost: 10))
            await Light(stars);
        // The window may have closed while the stars lit up, and then no state may follow.
        if (IsClosed)
            return;
        if (stars == Best)
            toState<StateShareRating>();
        else
            toState<StateGiveFeedback>();
    }, stars);

    /// <summary>There is a page for notes to us.</summary>
    public void tapGiveFeedback()
    {
        if (state is not StateGiveFeedback)
            return;
        close();
        ModalHelp.Make(ModalHelp.Note);
    }

    public void tapNoFeedback()
    {
        if (state is StateGiveFeedback)
            close();
    }

    public void tapShareNow() => Answer<StateShareRating>(5, async () =>
    {
        // Without a link to the store, the review is asked for in place; code 5 has been sent
        // before either.
        if (Config.AppLink.Length > 0)
            Helpers.OpenAppStore();
        else
            await StoreReview.Ask();
        close();
    });

    public void tapShareNever() => Answer<StateShareRating>(6, close);

    public void tapShareLater() => Answer<StateShareRating>(7, close);

    public void tapClose() => ((ParentState?)state)?.tapClose();

    void Answer<TState>(int code, Action then, int rating = -1) where TState : ParentState
    {
        // A tap that belongs to another question is dropped, so no code is sent for a step already
        // left. Answers without stars send -1 as the rating.
        if (state is not TState)
            return;
        _ = new ServerBase.RatingStateUpdate(code, rating);
        then();
    }

    Task Light(int stars)
    {
        Sequence all = new Sequence().Owner(this);
        for (int i = 0; i < stars; i++)
        {
            SceneObject gold = _stars[i].Object.Find("gold")!;
            gold.Active = true;
            gold.Scale = default;
            // Stars overlap: with five, the last begins at 4 × 0.06 = 0.24 and is full at 0.54
            // seconds; the pause then ends at 1.04, well within the caller's limit of 10.
            all.Insert(i * NextStar, gold.ScaleTo(1, LightTime).Ease(Ease.OutBack));
        }
        return Await.Callback(done => all.AppendInterval(LookTime).Append(done));
    }

    /// <summary>Only what can be closed by its cross; where there is none, the step back is one of the answers.</summary>
    protected override void processInput()
    {
        // Stepping back from the store question counts as later and sends 7, after which RatingGet
        // may ask again once a day has passed.
        if (state is StateShareRating)
            tapShareLater();
        else if (state is StateGiveFeedback)
            tapNoFeedback();
        else if (_buttonClose.Active)
            tapClose();
    }

    protected override void OnDestroy()
    {
        // Stops the star sequence, which is owned by this window and would otherwise go on with
        // destroyed objects.
        Tweens.Kill(this);
        base.OnDestroy();
    }

    public abstract class ParentState : MonoState<ModalRating>
    {
        protected virtual bool canClose => false;

        public override void enter(Map? parameters = null) => _m._buttonClose.Active = canClose;

        public virtual void tapClose() => _m.close();
    }

    sealed class StateEnjoyingGame : ParentState;

    sealed class StateGiveRating : ParentState
    {
        protected override bool canClose => true;

        public override void tapClose()
        {
            // Closing without stars sends 2, so the next window opens at the stars again.
            _ = new ServerBase.RatingStateUpdate(2, -1);
            base.tapClose();
        }
    }

    sealed class StateGiveFeedback : ParentState;

    sealed class StateShareRating : ParentState;

    sealed class StateThankYou : ParentState
    {
        protected override bool canClose => true;
    }
}
