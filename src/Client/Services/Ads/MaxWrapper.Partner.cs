namespace Ridar;

public sealed partial class MaxWrapper
{
    public enum ZiviziDirerState { NotInitialized = 0, Disconnected = 1, Connected = 2 }

    Action<bool>? _userSignedUpCallback;
    bool _signUpFlowActive, _signedUpDuringFlow, _signUpComplete;

    /// <summary>The player has come for something that the partner offers.</summary>
    public event Action<ZivizidirerOfferRequest>? onZivizidirerOfferRecieved;

    public event Action<ZiviziDirerState>? onZivizidirerStateChange;

    /// <summary>There is none on a desktop.</summary>
    public static IPartnerService? Partner { get; set; }

    /// <summary>How the player stands with the partner.</summary>
    public ZiviziDirerState State { get; private set; }

    /// <summary>The player's account there.</summary>
    public string ZiviziDirerUserId { get; private set; } = "";

    /// <summary>The partner has something to say, on whichever thread.</summary>
    /// <param name="topic">It begins with the partner's own words.</param>
    public void handleEvent(string topic, Map payload)
    {
        string[] words = topic.Split('.');
        Loop.Post(() =>
        {
            switch (words[^1])
            {
                case "state-did-change": SetState(payload); break;
                case "sign-up-flow-did-finish" or "flow-did-finish": FlowFinished(); break;
                case "user-did-open-iap-offer-by-url": Offer(ZivizidirerOfferRequest.OfferReturnType.Good); break;
                case "user-did-open-invalid-iap-offer-by-url": Offer(ZivizidirerOfferRequest.OfferReturnType.Invalid); break;
                case "user-did-fail-to-open-iap-offer-by-url": Offer(ZivizidirerOfferRequest.OfferReturnType.Error); break;
            }
        });

        void Offer(ZivizidirerOfferRequest.OfferReturnType type) => onZivizidirerOfferRecieved?.Invoke(new(payload, type));
    }

    /// <summary>Lets the player sign up at the partner. The callback is told once whether they have.</summary>
    public void showZiviziDirer(string triggerName, Action<bool> callback)
    {
        if (Partner == null)
        {
            callback(false);
            return;
        }
        Answer(false); // whoever asked before gets no other answer
        (_userSignedUpCallback, _signUpFlowActive, _signUpComplete) = (callback, true, false);
        AbstractInterOpenAdController.Instance?.disableTillNextResume();
        Partner.SignUp(triggerName);
    }

    public void disconnectZivizidirer() => Partner?.SignOut();

    public void deeplinkZivizidirer(string url) => Partner?.Open(url);

    /// <summary>What has become of an offer, such as <see cref="onZivizidirerOfferRecieved"/> brings.</summary>
    public void reportOfferResult(string offerId, bool purchased) => Partner?.OfferEnded(offerId, purchased);

    void SetState(Map payload)
    {
        ZiviziDirerState before = State;
        switch (Values.Text(payload.GetValueOrDefault("status")))
        {
            case "notInitialized": State = ZiviziDirerState.NotInitialized; break;
            case "disconnected": State = ZiviziDirerState.Disconnected; break;
            case "connected":
                State = ZiviziDirerState.Connected;
                ZiviziDirerUserId = Values.Text(payload.GetValueOrDefault("account_id"));
                _signedUpDuringFlow |= _signUpFlowActive;
                break;
        }
        if (State != before)
            onZivizidirerStateChange?.Invoke(State);
    }

    /// <summary>Who has signed up is signed in with that account. The partner may say twice that it is over.</summary>
    void FlowFinished()
    {
        if (_signUpComplete)
            return;
        _signUpComplete = _signUpFlowActive && _signedUpDuringFlow;
        _signUpFlowActive = _signedUpDuringFlow = false;
        if (_signUpComplete && !AuthenticationZivizidirer.Connected)
            PublishingEngine.PartnerConnect(Answer);
        else
            Answer(false);
    }

    void Answer(bool hasSignedUp)
    {
        Action<bool>? callback = _userSignedUpCallback;
        _userSignedUpCallback = null;
        callback?.Invoke(hasSignedUp);
    }
}
