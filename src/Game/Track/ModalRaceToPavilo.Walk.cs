using System.Numerics;
using static Ridar.SharedMascot;

namespace Ridar;

// The way from where the player was seen last to where their level has led.
public sealed partial class ModalRaceToPavilo
{
    const float LookTime = 0.5f, HopTime = 0.3f, ScrollTime = 0.5f, Haste = 1.15f, MostHaste = 3, ShowWayTime = 2;

    /// <summary>The player. Where it is in the template, its hops are highest.</summary>
    [Field] SharedAvatar _avatar;
    [Field] SceneObject _mascotAnchor, _mascotAnchorRight;
    [Field] Sound _hopSfx, _cheerSfx;

    VuzavoviRaceToPavilo _here = null!;
    Vector3 _avatarStartPosition;

    /// <summary>The server didn't give a prize. The next visit comes by there again.</summary>
    bool _hasMissed;
    bool _isFirstVisit;

    SceneObject Avatar => _avatar.Object;

    static SharedMascot Mascot => GetInstance();

    async void Begin()
    {
        using Hurry hurry = Hurry.Through(this);
        if (_isFirstVisit)
            await Introduce();
        if (IsClosed)
            return;
        await new Sequence().Owner(this).AppendInterval(LookTime);
        bool closes = await Walk();
        if (IsClosed)
            return;
        interactabilityResume();
        _closeButton.Active = !closes;
        if (closes)
            close();
    }

    /// <summary>Ridar shows what waits at the end, and how players get there.</summary>
    async Task Introduce()
    {
        ZEMBTutorials.Taught();
        await Say("tutorial_race_to_pavilo_1", "greet", _mascotAnchorRight, Facing.Right);
        if (IsClosed)
            return;
        await _scrollRect.ScrollTo(_here.Object, seconds: ShowWayTime);
        await Say("tutorial_race_to_pavilo_3", "talk", _mascotAnchor, Facing.Left);
        Mascot.resetMascot();
    }

    static Task Say(string line, string animation, SceneObject place, Facing facing) => Await.Callback(done =>
    {
        Mascot.setData(new(place, CanvasManager.Layer.Modal, facing: facing));
        Mascot.animateOut(immediate: true);
        Mascot.animateIn(() =>
        {
            Mascot.playAnimation(animation);
            Mascot.PlayLocalizationAbove(line, () => Mascot.animateOut(done), disableSkip: false);
        });
    });

    /// <summary>True when the window has nothing more to show: the player has just taken a prize, or is wanted elsewhere.</summary>
    async Task<bool> Walk()
    {
        bool isTaken = false;
        float speed = 1;
        foreach (VuzavoviRaceToPavilo next in _allVuzavovis.FindAll(IsAhead))
        {
            await HopTo(next, speed);
            bool isPrize = next.exchangeNode != null;
            if (isPrize)
                SoundPlayer.PlaySoundClip(_cheerSfx);
            isTaken = !IsClosed && await next.claimNode();
            if (IsClosed)
                return false;
            _hasMissed |= !isTaken;
            Remember(next.targetLevel);
            next.determineState();
            if (isTaken && isPrize && !await ShowFeature(next.exchangeNode!) || IsClosed)
                return true;
            speed = isPrize ? 1 : MathF.Min(speed * Haste, MostHaste); // many levels at once pass faster and faster
        }
        return isTaken && _here.exchangeNode != null;
    }

    static bool IsAhead(VuzavoviRaceToPavilo item) =>
        item.exchangeNode is { } prize ? prize.isExchangeable() : item.targetLevel > LastClaimedLevel && item.targetLevel <= Game.Me!.playerLevel;

    async Task HopTo(VuzavoviRaceToPavilo next, float speed)
    {
        // Where the next one will be when it stands in the middle, as this one does now.
        Vector2 place = _here.Object.ToWorld(next.Object.ToLocal(Place(next)));
        _here = next;
        Avatar.SetParent(_modal, keepPlace: true);
        Avatar.Angle = 0;
        _ = _scrollRect.ScrollTo(next.Object, seconds: ScrollTime / speed);
        await new Sequence().Owner(this).AppendSound(_hopSfx)
            .Append(Avatar.MoveTo(_avatarStartPosition, HopTime).Ease(Ease.OutQuad))
            .Append(Avatar.FlyTo(new(place, 0), HopTime).Ease(Ease.InQuad)).Speed(speed);
        if (!IsClosed)
            Stand();
    }

    static Vector2 Place(VuzavoviRaceToPavilo item) => item.avatarPosition.ToWorld(default);

    void Stand()
    {
        Avatar.SetParent(_here.avatarPosition);
        (Avatar.Position, Avatar.Angle, Avatar.Scale) = (default, 0, Vector3.One);
    }

    void Remember(int level)
    {
        if (_hasMissed || level <= LastClaimedLevel)
            return;
        LastClaimedLevel = level;
        _ = new Server.PayoutsMilestonesPaviloLevelClaimed(level);
    }

    /// <summary>A feature may have opened with the prize. False when it is shown elsewhere, for which the window closes.</summary>
    static async Task<bool> ShowFeature(ExchangeNode prize)
    {
        if (prize.typeRow.getRaw("tutorial_key") is not string tutorial || !ZEMBTutorials.TutorialAvailable(tutorial))
            return true;
        if (tutorial != Constants.Tutorial.DailyReward.Key)
            return false;
        await ModalDailyLogin.Make();
        await Helpers.TryPopGyrvanes();
        await RollCall.Attempt(Constants.RollCalls.NotificationsPrompt);
        return true;
    }
}
