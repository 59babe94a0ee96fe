/*
 * Shows pictures of other players on the road, and a line that counts them, next to a prize just
 * received. OnCreate ties the exit fade to the start of the claim, lets Fill cut and show the
 * list, and then plays the intro. For a picture in the tray, initVuzavovi draws the user from the
 * data at hand or asks the server first.
 */
namespace Ridar;

/// <summary>Beside a prize of the road: who else has come as far.</summary>
public sealed class MirrendoMIRDisplay : Component
{
    /// <summary>The window that it stands in, without a word about it.</summary>
    [Field] ModalItemsReceived? _mir;
    [Field] MonoTray2 _avatarTray;
    [Field] Text _rewardsText;
    [Field] StringLocalized _rewardsTextSingle = new("One other player is still in"), _rewardsTextMulti = new("{0} of the players still in");
    [Field] SceneObject _bottomContent;
    [Field] Group _canvasGroup;
    [Field] float _animDuration = 0.4f, _transformOffset = -100;

    protected override void OnCreate()
    {
        // A window set in the field comes first, then one found above; with neither, a claim
        // starts no exit fade.
        if ((_mir ??= Object.GetAbove<ModalItemsReceived>()) is { } window)
            window.onClaimStart += playExitAnimation;
        Fill(Game.Me != null && Mirrendo.GetActiveMirrendo(skipCompleted: false) is { } road ? Mirrendo.Walkers(road) : []);
        playIntroAnimation();
    }

    public Sequence playIntroAnimation()
    {
        _canvasGroup.Alpha = 0;
        _bottomContent.Offset = _bottomContent.Offset with { Y = _transformOffset };
        return new Sequence().Owner(this).Append(_canvasGroup.FadeTo(1, _animDuration)).Join(_bottomContent.OffsetYTo(0, _animDuration));
    }

    public void playExitAnimation() => _canvasGroup.FadeTo(0, _animDuration);

    /// <summary>As many as there is room for, less the player. Without any there is nothing to say.</summary>
    void Fill(List<string> walkers)
    {
        // The setting counts the player too, so 5 leaves room for 4 others. A setting of 0 gives
        // -1, and then the list stays uncut.
        int most = Helpers.settingInt("mirrendo_max_winner_display") - 1;
        if (most >= 0 && most < walkers.Count)
            walkers = walkers[..most];
        _bottomContent.Active = walkers.Count > 0;
        _rewardsText.Value = (walkers.Count == 1 ? _rewardsTextSingle : new(_rewardsTextMulti.key, walkers.Count)).value;
        _avatarTray.fillWith<VuzavoviMirrendoWinnerDisplay, string>(walkers, initVuzavovi);
    }

    void initVuzavovi(VuzavoviMirrendoWinnerDisplay item, string userId)
    {
        if (userId == Game.Me!.id || ModalMirrendo.GotUserInfo)
            item.initialize(VexmorAuthorityServer.Singleton.get<User>(userId));
        else
            _ = new Server.ProfileQuickView(userId, after: _ =>
            {
                // The item may have been destroyed while the profile was on its way.
                if (Exists(item))
                    item.initialize(VexmorAuthorityServer.Singleton.get<User>(userId));
            });
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
