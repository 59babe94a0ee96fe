using System.Numerics;

namespace Ridar;

/// <summary>The icons of features beside the choice of cards. After a round they show what it brought them. Nobody waits for them.</summary>
public sealed class PregameGains : PregamePart
{
    const float SettleTime = 0.1f, HopInterval = 0.15f, AllHop = 0.8f, HopsEnd = 0.5f, RoomForIcons = 170;

    [Field] SharedLobbyIconsTray _iconsTray;
    [Field] public FeatureIconTutorialController iconTutorialController { get; private set; }

    /// <summary>Makes room for the icons.</summary>
    [Field] SceneObject _area;

    IPostBingoContextData? _loadData;
    Hurry? _hurry;
    Task _hops = Task.CompletedTask;

    public bool showsGains => _loadData?.playerBalance != null;

    IEnumerable<SharedFeatureIconProgress> Gainers => _iconsTray.Object.GetAllBelow<SharedFeatureIconProgress>().Where(static icon => icon.hasUpdate());

    public void setUpCachedLoadData()
    {
        _loadData = Game.Context?.contextData as IPostBingoContextData;
        if (_iconsTray.Object.GetBelow<SharedFeatureIconBase>() == null)
            return;
        _area.SizeDelta = new Vector2(-2 * RoomForIcons, 0);
        if (!showsGains || !Gainers.Any())
            return;
        _iconsTray.scaleUpIconTray(0);
    }

    /// <summary>The player has gone elsewhere meanwhile.</summary>
    bool IsLeft => !Exists(this) || Object.IsDestroyed;

    /// <summary>Those in sight do it together, then the column moves to the next ones.</summary>
    public async Task playCurrencyUpdateHop()
    {
        _hurry = Hurry.Through(this, atOnce: Game.Me!.personal.getInt("fast_forward_enabled") == 1); // who has the results run faster wants it here, too
        await new Sequence().Owner(this).AppendInterval(SettleTime); // a feature that has just opened moves the other icons
        for (List<SharedFeatureIconProgress> left = [.. Gainers]; left.Count > 0 && !IsLeft;)
        {
            if (!left.Exists(_iconsTray.Shows))
            {
                await _iconsTray.scrollToIcon(left[0], null);
                if (IsLeft)
                    return;
            }
            List<SharedFeatureIconProgress> now = left.FindAll(_iconsTray.Shows);
            if (now.Count == 0)
                now = left;
            left = [.. left.Except(now)];
            Sequence hops = new Sequence().Owner(this);
            float interval = MathF.Min(HopInterval, AllHop / now.Count);
            for (int i = 0; i < now.Count; i++)
                _ = hops.Insert(i * interval, now[i].animateProgressSetUp());
            await hops.AppendInterval(HopsEnd);
        }
    }

    public Sequence playCurrencyUpdateScaleOut()
    {
        Sequence together = new Sequence().Owner(this);
        foreach (SharedFeatureIconProgress icon in Gainers)
            together.Insert(0, icon.scaleDownProgressPill(null));
        return together.Append(closeIcons);
    }

    public void closeIcons()
    {
        _hurry?.Dispose();
        _loadData?.clearCachedPlayerBalance();
        foreach (SharedFeatureIconProgress icon in _iconsTray.Object.GetAllBelow<SharedFeatureIconProgress>())
            icon.catchUp();
        _iconsTray.scaleDownIconTray(null);
    }

    sealed class ShowGains : PregameStep
    {
        public override string Name => "playCurrencyUpdateHop";
        public override bool IsDue => Pregame.gains.showsGains && Pregame.gains.Gainers.Any();

        public override Task Run()
        {
            Pregame.gains._hops = Pregame.gains.playCurrencyUpdateHop();
            return Task.CompletedTask;
        }
    }

    sealed class HideGains : PregameStep
    {
        public override string Name => "playCurrencyUpdateScaleOut";
        public override bool IsDue => Pregame.gains.showsGains;

        public override async Task Run()
        {
            await Pregame.gains._hops;
            await Pregame.gains.playCurrencyUpdateScaleOut();
        }
    }
}
