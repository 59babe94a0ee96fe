namespace Ridar;

/// <summary>
/// Spreads a rule over several displays: one thing after the other over those that have room, all of it to the first that can take
/// it, or all of it to each.
/// </summary>
public sealed class MLDisplayFiller : MLDisplayBase, ITieInReceiver
{
    public enum FillMode { WaterFall = 0, First = 1, All = 2 }

    /// <summary>One of the displays, and what it takes.</summary>
    public sealed class FillTray
    {
        /// <summary>-1 for any number.</summary>
        [Field] int _maxTokens = -1;

        /// <summary>When it has so many, the others of its priority come first; -1 for never.</summary>
        [Field] int _preferredTokens = -1;

        /// <summary>Higher ones are filled first.</summary>
        [Field] int _priority;
        [Field] MLDisplay display;

        readonly VexmorMLNode _payout = VexmorML.Make("[]");

        public int priority => _priority;
        public bool atPreferredAmount => _payout.tokens.Count == _preferredTokens;
        public bool wantsSingleToken => _maxTokens == -1 || _payout.tokens.Count < _maxTokens;

        public bool wantsVXM(VexmorML value) => _maxTokens == -1 || _payout.tokens.Count + value.tokens.Count <= _maxTokens;

        public void giveVXM(VexmorML token) => _payout.merge(token);

        public void setDisplay() => display.show(_payout, clearChildren: true);

        public void enableTray(bool enable) => display.Object.Active = enable;
    }

    [Field] FillMode _fillMode;
    [Field] List<FillTray> _trays;

    /// <summary>Whose turn it is: the place of the priority, and the display in it.</summary>
    int _level, _turn;

    public void process(object? data) => fillDisplay(data as VexmorML ?? VexmorML.Make(data as List<object?> ?? (object)Values.Text(data)));

    /// <summary>Adds to what the displays have.</summary>
    public override void fillDisplay(VexmorML ml)
    {
        VexmorMLNode shown = Helpers.VXmHuman(ml);
        List<FillTray[]> groups = [.. _trays.GroupBy(static tray => tray.priority).OrderByDescending(static group => group.Key).Select(static group => group.ToArray())];
        switch (_fillMode)
        {
            case FillMode.First:
                FillTray taker = groups.SelectMany(static group => group).FirstOrDefault(tray => tray.wantsVXM(shown)) ?? groups[^1][^1];
                taker.giveVXM(shown);
                foreach (FillTray tray in _trays)
                    tray.enableTray(tray == taker);
                break;
            case FillMode.All:
                foreach (FillTray tray in _trays)
                    tray.giveVXM(shown);
                break;
            default:
                WaterFall(shown, groups);
                break;
        }
        foreach (FillTray tray in _trays)
            tray.setDisplay();
    }

    /// <summary>Those of one priority take turns. What nobody has room for goes to the very last.</summary>
    void WaterFall(VexmorMLNode shown, List<FillTray[]> groups)
    {
        foreach (VexmorML token in shown.tokens)
        {
            FillTray? taker;
            while ((taker = Next(groups[_level], ref _turn)) == null && _level < groups.Count - 1)
                (_level, _turn) = (_level + 1, 0);
            (taker ?? groups[^1][^1]).giveVXM(token);
        }
    }

    static FillTray? Next(FillTray[] group, ref int turn)
    {
        bool allServed = Array.TrueForAll(group, static tray => tray.atPreferredAmount || !tray.wantsSingleToken);
        for (int i = 0; i < group.Length; i++)
        {
            FillTray tray = group[(turn + i) % group.Length];
            if (!tray.wantsSingleToken || tray.atPreferredAmount && !allServed)
                continue;
            turn = (turn + i + 1) % group.Length;
            return tray;
        }
        return null;
    }
}
