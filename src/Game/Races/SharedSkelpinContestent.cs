namespace Ridar;

/// <summary>One lane of a race: who drives there, and how far they are.</summary>
public sealed class SharedSkelpinContestent : MonoVuzavovi
{
    const float HopTime = 0.14f, HopHeight = 10, GainTime = 0.5f, FlightTime = 0.5f, FlightInterval = 0.1f;
    const int MostFlying = 10;

    [Field] Text _name;
    [Field] SharedAvatar _avatar;
    [Field] Image _racer, _scoreIcon;
    [Field] PolishingTextTween _scoreText;

    /// <summary>Runs along the track, whose width is its parent's.</summary>
    [Field] SceneObject _holder;

    /// <summary>What hops in the cart.</summary>
    [Field] SceneObject _driver;

    /// <summary>What the last rounds have brought, on the side of the track that the racer is not on.</summary>
    [Field] Group _gain;
    [Field] Text _gainText;
    [Field] Image _gainIcon;
    [Field] SceneObject _left, _right;
    [Field] Sound? _gainSfx, _gainFlySfx;
    [Field] SceneObject _prizeArea;
    [Field] MLDisplay _prize;

    int _maxScore;

    public int score { get; private set; }
    public int rank { get; private set; }
    public bool isMe { get; private set; }
    public bool hasCompleted => score >= _maxScore;

    public void setContestentInfo(TournamentLeaderInfo who, TypeRow cup)
    {
        (score, rank, isMe, _maxScore) = (Math.Max(0, who.score), who.absoluteRank, who.isMe, cup.getInt("max_score"));
        _name.Value = isMe ? Game.Me!.name : who.name;
        string id = Values.Text(who.objectId);
        _avatar.make(id);
        int racer = VexmorAuthorityServer.Singleton.get<User>(id)!.getRowSet("skelpin").get(1)?.getInt("rat_id") ?? 0;
        if (TypeSelect.Select("skelpin_rats", racer) is { } chosen)
            Helpers.SetContent(_racer, chosen.getRaw("sprite"));
        Helpers.SetContent(_scoreIcon, cup.getRaw("sprite"));
        Helpers.SetContent(_gainIcon, cup.getRaw("sprite"));
        setProgress(score);
        if (isMe)
            toState<StateTrackPlayerActive>();
        else
            toState<StateTrackOtherPlayer>();
    }

    /// <summary>What the lane's place wins; null when somebody has come there.</summary>
    public void setPrize(VexmorMLNode? prize)
    {
        _prizeArea.Active = prize != null;
        if (prize != null)
            _prize.fillDisplay(prize);
    }

    /// <summary>It stays at its place while racers pass each other.</summary>
    public void leavePrize() => _prizeArea.SetParent(Object.Parent!, keepPlace: true);

    public void setProgress(int shown)
    {
        _scoreText.setValue(Math.Min(shown, _maxScore), PolishingTextTween.AnimationMode.Never);
        _holder.Offset = _holder.Offset with { X = Way(shown) };
    }

    /// <summary>Shows what has come to the score that the lane shows, which then flies to the racer.</summary>
    public Sequence showGain(int before)
    {
        int gained = score - before;
        SceneObject gain = _gain.Object;
        gain.SetParent(before * 2 >= _maxScore ? _left : _right);
        gain.Offset = default;
        gain.Scale = default;
        _gainText.Value = $"+{Helpers.Number(gained)}";
        return new Sequence().Owner(this).Append(() => gain.Active = true).AppendSound(_gainSfx).Append(gain.ScaleTo(1, GainTime).Ease(Ease.OutBack)).AppendInterval(GainTime)
            .Append(() => _ = ABAnimation.BurstArc(new Sequence().Owner(this), _gainIcon.Picture, _gainIcon.Object, _driver,
                Math.Min(gained, MostFlying), FlightTime, FlightInterval, radius: 40, offset: 15,
                onFirst: () => startRunSequence(1)))
            .AppendSound(_gainFlySfx).Append(_gain.FadeTo(0, GainTime)).AppendInterval(FlightTime);
    }

    /// <summary>Runs to where the score is.</summary>
    public Sequence doProgress(float duration)
    {
        int hops = (int)(duration / (2 * HopTime));
        return new Sequence().Owner(this)
            .Append(() => _scoreText.setValue(score, PolishingTextTween.AnimationMode.Always, duration: duration))
            .Append(_holder.OffsetTo(_holder.Offset with { X = Way(score) }, duration).Ease(Ease.InOutSine))
            .Join(startRunSequence(hops));
    }

    /// <summary>Hops on the spot.</summary>
    public Sequence startRunSequence(int loops)
    {
        var hops = new Sequence().Owner(this);
        for (int i = 0; i < loops; i++)
            hops.Append(_driver.OffsetTo(new(0, HopHeight), HopTime).Ease(Ease.OutQuad)).Append(_driver.OffsetTo(default, HopTime).Ease(Ease.InQuad));
        return hops;
    }

    float Way(int at) => Math.Clamp(at / (float)Math.Max(1, _maxScore), 0, 1) * (_holder.Parent!.Size.X - _holder.Size.X);

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    sealed class StateTrackPlayerActive : MonoState;
    sealed class StateTrackOtherPlayer : MonoState;
}
