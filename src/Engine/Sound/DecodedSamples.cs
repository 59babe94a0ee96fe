/*
 * Hands out samples held in memory; Read returns 0 at the end.
 */
namespace Engine;

sealed class DecodedSamples(float[] samples, int rate, int channels) : ISamples
{
    int _at;

    public int Read(Span<float> into)
    {
        ReadOnlySpan<float> next = samples.AsSpan(_at, Math.Min(into.Length, samples.Length - _at));
        next.CopyTo(into);
        _at += next.Length;
        return next.Length;
    }

    /// <summary>
    /// Cuts to a whole frame before multiplying, so channels stay aligned: 1.5 seconds at rate 3 in
    /// stereo gives 8, not 9.
    /// </summary>
    public void Seek(float seconds) => _at = Math.Min((int)(seconds * rate) * channels, samples.Length);

    public void Dispose() { }
}
