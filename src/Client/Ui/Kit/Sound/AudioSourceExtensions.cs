/*
 * Adds a fade-out to SoundSource, whose callback comes from a separate timer of the same length,
 * not from the source.
 */
namespace Ridar;

public static class AudioSourceExtensions
{
    extension(SoundSource source)
    {
        /// <summary>Grows quiet, stops, and then calls back.</summary>
        public void fadeOut(float fadeDuration, Action? onFadeoutComplete = null)
        {
            source.Stop(fadeDuration);
            if (onFadeoutComplete != null)
                Game.DelayedCallback(onFadeoutComplete, fadeDuration);
        }
    }
}
