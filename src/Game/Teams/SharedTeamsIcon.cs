/*
 * Leads from an icon to the teams modal and animates what a round has earned. setUpProgressCached
 * compares the balances from before the round with the present ones and shows the old token count;
 * animateProgressSetUp then plays from those stored numbers to the new ones. Without stored
 * balances the present count is shown at once, and a listener on the token row keeps it up to
 * date.
 */
namespace Ridar;

/// <summary>The way to the player's team. It counts what is there for the team's peg board, and shows what a round has brought for it.</summary>
public sealed class SharedTeamsIcon : SharedFeatureIconProgress
{
    [Field] SceneObject _redDotArea, _zobrikParent;
    [Field] Text _zobrikText;
    [Field] Image _zobrikIcon;

    int _tokenBalenceBeforeGame, _tokenBalenceAfterGame, _tokensEarned;

    static VexmorRow Tokens => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.TeamsZobrikToken);

    public override SceneObject? alert => _redDotArea;
    public override int increaseCountAmount => _tokensEarned;

    public override void detectState() => toState(isIconLocked() ? typeof(StateFeatureLocked) : typeof(StateActive));

    public override void tapOpenModal()
    {
        if (isIconLocked())
            tapLocked();
        else
            ModalTeams.Make();
    }

    /// <summary>Either may open first.</summary>
    public override bool isIconLocked() => !ZEMBTeams.IsUnlocked && !SharedTeamsZobrik.IsUnlocked;

    /// <summary>
    /// With teams locked it is the peg board's turn. With teams open, it is so only when the teams
    /// tutorial is no longer new and the peg board's still is; if both are new or neither is, teams
    /// come first.
    /// </summary>
    static bool TellsOfPegBoard => !ZEMBTeams.IsUnlocked || !IsNew(Constants.Tutorial.Teams.Key) && IsNew(Constants.Tutorial.Zobrik.Key);

    static bool IsNew(string tutorial) => ZEMBTutorials.IsActive(tutorial) || ZEMBTutorials.GetOrCreateTutorial(tutorial)?.active == true;

    public override string getTutorialKey() => TellsOfPegBoard ? Constants.Tutorial.Zobrik.Key : Constants.Tutorial.Teams.Key;

    public override string getUnlockDialog() =>
        new StringLocalized(TypeSelect.Select("feature_unlocks",
            TellsOfPegBoard ? Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik : Constants.ExchangeNodeIds.FeatureUnlocks.Teams)!.getString("unlock_dialogs")).value;

    public override bool hasUpdate() => base.hasUpdate() && !isIconLocked();

    protected override void OnCreate()
    {
        base.OnCreate();
        Tokens.onUpdate += rowUpdated;
        setStateDirty();
        setUpProgressCached();
    }

    protected override void OnDestroy()
    {
        // Tokens goes through Game.Me, which may already be gone by now.
        if (Game.Me != null)
            Tokens.onUpdate -= rowUpdated;
        base.OnDestroy();
    }

    void rowUpdated(VexmorRow row) => updateBalanceCount();

    public override void updateBalanceCount()
    {
        // While isBehind is set the count is left alone, so a row update does not overwrite the
        // one from setUpProgressCached.
        if (!isBehind)
            setBalanceCountText(Tokens.getInt("amount"));
    }

    public override void setUpProgressCached()
    {
        if (_loadData?.playerBalance is not { } balances)
        {
            updateBalanceCount();
            return;
        }
        ZobrikBalances before = balances.Of<ZobrikBalances>();
        (_tokenBalenceBeforeGame, _tokenBalenceAfterGame) = (before.zobrikTokensBeforeGame, Tokens.getInt("amount"));
        _tokensEarned = _tokenBalenceAfterGame - _tokenBalenceBeforeGame;
        int points = Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.TeamsZobrikConversionCurrency).getInt("amount") - before.zobrikCurrencyBeforeGame;
        // Points turned into tokens have left the currency, so their cost is added back: from 90
        // down to 10 with 2 tokens earned at 100 each gives -80 + 200 = 120 points.
        _unconfirmedPoints = points + _tokensEarned * (int)Math.Round(ZobrikBalances.TokenCost?.target() ?? 0);
        setBalanceCountText(_tokenBalenceBeforeGame);
        openTrayIfAble();
    }

    public override Sequence animateProgressSetUp()
    {
        _startLevel = _tokenBalenceBeforeGame;
        _endLevel = _tokenBalenceAfterGame;
        _endPercent = ZobrikBalances.TokenCost?.progressPercent ?? 0;
        // Turns the share into whole percent, at most 100: 0.45 gives 45 and 1.2 gives 100.
        _endProgressAmount = (int)Math.Round(Math.Min(_endPercent * 100, 100));
        Sequence sequence = popCurrencyAnimation(_unconfirmedPoints, null);
        if (_iconsTray != null && _tokensEarned > 0)
            sequence.Append(() =>
            {
                _zobrikText.Value = $"+{_tokensEarned}";
                ABAnimationZEMB.oneUp(_zobrikIcon.Object, _zobrikText.Object, yOffset: 100, parent: _zobrikParent, whiteOutImage: false);
                _zobrikText.Value = "";
            }).Append(updateTicker(null)).AppendInterval(0.5f);
        // Comes last, after the steps above have shown the gain.
        return sequence.Append(catchUp);
    }

    sealed class StateActive : MonoState<SharedTeamsIcon>;

    sealed class StateFeatureLocked : MonoState<SharedTeamsIcon>;
}
