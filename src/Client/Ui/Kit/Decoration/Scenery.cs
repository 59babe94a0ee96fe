namespace Ridar;

/// <summary>The place behind a screen, as the running skin has it. Places that are drawn here have something that moves in them.</summary>
public sealed class Scenery : Component
{
    [Field] Image _picture;
    [Field] RigPlayer _life;
    [Field] AssetBundleSpriteLoader _skin;

    public void Show(string place)
    {
        Helpers.SetContent(_picture, place, callback: _skin.Dress);
        _life.Object.Active = Assets.Has<Rig>(place);
        if (_life.Object.Active)
            (_life.Rig, _life.Animation) = (Assets.Get<Rig>(place), "idle");
    }
}
