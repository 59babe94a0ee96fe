namespace Ridar;

/// <summary>Short effects that many screens use.</summary>
public static class TweenExtensions
{
    extension<T>(T picture) where T : Graphic, IBlended
    {
        /// <summary>Blends a picture or figure towards a colour: 1 leaves only its shape, 0 gives its own colours back.</summary>
        public Tween DOFadeToColour(Color colour, float fadeAmount, float duration) =>
            Tween.To(picture, static p => p.Blend.A, (p, amount) => p.Blend = colour.WithAlpha(amount), fadeAmount, duration);

        public Tween DOFadeToWhite(float fadeAmount, float duration) => picture.DOFadeToColour(Color.White, fadeAmount, duration);

        /// <summary>All of that colour at once, then slowly back to its own.</summary>
        public Tween DOFlashColor(Color colour, float duration) =>
            Tween.To(picture, static _ => 1f, (p, amount) => p.Blend = colour.WithAlpha(amount), 0, duration);

        public Tween DOFlashWhite(float duration) => picture.DOFlashColor(Color.White, duration);

        /// <summary>Swells and lights up once in every interval, for that long.</summary>
        public Sequence DOPulseAndFlash(float duration, float interval, float flashOpacity = 0.5f, float scaleMag = 1.2f)
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(interval);
            var pulses = new Sequence();
            for (float time = 0; time < duration; time += interval)
                pulses.Append(picture.Object.ScaleTo(scaleMag, interval * 0.3f)).Join(picture.DOFadeToWhite(flashOpacity, interval * 0.3f))
                    .Append(picture.Object.ScaleTo(1, interval * 0.6f)).Join(picture.DOFadeToWhite(0, interval * 0.6f));
            return pulses;
        }
    }

    extension(Sequence sequence)
    {
        public Sequence AppendSound(Sound? clip, float volume = 1, float pitch = 1) => sequence.Append(() => SoundPlayer.PlaySoundClip(clip, volume, pitch));

        public Sequence AppendSound(string path, float volume = 1, float pitch = 1) => sequence.Append(() => SoundPlayer.PlaySound(path, volume, pitch));

        /// <summary>Moves the object to another layer when its turn comes, without moving it on the screen.</summary>
        public Sequence AppendLayer(SceneObject t, CanvasManager.Layer layer) => sequence.Append(() => t.SetCanvasLayer(layer, worldPositionStays: true));

        public Sequence InsertSound(float seconds, Sound? clip, float volume = 1, float pitch = 1) =>
            sequence.Insert(seconds, () => SoundPlayer.PlaySoundClip(clip, volume, pitch));

        public Sequence InsertSound(float seconds, string path, float volume = 1, float pitch = 1) =>
            sequence.Insert(seconds, () => SoundPlayer.PlaySound(path, volume, pitch));
    }

    extension(SceneObject o)
    {
        /// <summary>Grows to that size and back without end.</summary>
        public Tween DOGrowAndShrink(float toAmount, float duration = 1) => o.ScaleTo(toAmount, duration).Ease(Engine.Ease.Linear).Loops(-1, LoopKind.YoYo);
    }
}
