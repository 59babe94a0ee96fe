/*
 * Shows on the feature icons what the last round has brought. setUpCachedLoadData takes the
 * round's data from the context and, if an icon has an update, dims the rest and enlarges the
 * tray. The steps ShowGains and HideGains then play the hops and the way back, in the places that
 * _order gives them.
 */
using System.Numerics;

namespace Ridar;

// The icons of features. After a round they show what it brought them, while the rest stands back.
public sealed partial class ModalPregame1
{
    const float HopInterval = 0.25f, HopsEnd = 0.5f, DimTime = 0.25f, RoomForIcons = 170;

    [Field] SharedLobbyIconsTray _iconsTray;
    [Field] FeatureIconTutorialController _iconTutorialController;
    [Field] Group _currencyDim;

    /// <summary>Makes room for the icons.</summary>
    [Field] SceneObject _area;

    /// <summary>
    /// Null when the context's data does not come from a round; then there are no gains to show.
    /// </summary>
    IPostBingoContextData? _loadData;

    public bool showsGains => _loadData?.playerBalance != null;

    /// <summary>
    /// Evaluated at each use, so an icon whose update is gone no longer takes part.
    /// </summary>
    IEnumerable<SharedFeatureIconProgress> Gainers => _iconsTray.Object.GetAllBelow<SharedFeatureIconProgress>().Where(static icon => icon.hasUpdate());

    void setUpCachedLoadData()
    {
        _loadData = Game.Context?.contextData as IPostBingoContextData;
        // Without icons the area keeps its full width.
        if (_iconsTray.Object.GetBelow<SharedFeatureIconBase>() == null)
            return;
        _area.SizeDelta = new Vector2(-2 * RoomForIcons, 0);
        if (!showsGains || !Gainers.Any())
            return;
        _currencyDim.Alpha = 1;
        _iconsTray.scaleUpIconTray(0);
    }

    public Sequence playCurrencyUpdateHop()
    {
        Sequence hops = new Sequence().Owner(this);
        float at = 0;
        // Each icon starts 0.25 after the one before, without waiting for it: three start at 0,
        // 0.25 and 0.5.
        foreach (SharedFeatureIconProgress icon in Gainers)
        {
            hops.Insert(at, icon.animateProgressSetUp());
            at += HopInterval;
        }
        // Still 0 when no icon had an update, and then there is no pause at the end.
        return at == 0 ? hops : hops.AppendInterval(HopsEnd);
    }

    public Sequence playCurrencyUpdateScaleOut()
    {
        Sequence together = new Sequence().Owner(this);
        foreach (SharedFeatureIconProgress icon in Gainers)
            together.Insert(0, icon.scaleDownProgressPill(null));
        // Put at the end of the sequence, so the tray and the dimming go back after the pills have
        // shrunk, and also when there were none.
        return together.Append(closeIcons);
    }

    void closeIcons()
    {
        _loadData?.clearCachedPlayerBalance();
        _iconsTray.scaleDownIconTray(null);
        _currencyDim.FadeTo(0, DimTime);
    }

    sealed class ShowGains : PregameStep
    {
        public override string Name => "playCurrencyUpdateHop";
        public override bool IsDue => Pregame.showsGains;

        public override async Task Run() => await Pregame.playCurrencyUpdateHop();
    }

    sealed class HideGains : PregameStep
    {
        public override string Name => "playCurrencyUpdateScaleOut";
        public override bool IsDue => Pregame.showsGains;

        public override async Task Run() => await Pregame.playCurrencyUpdateScaleOut();
    }
}
