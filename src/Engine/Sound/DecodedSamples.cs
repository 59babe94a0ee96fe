namespace Engine;

sealed class DecodedSamples(float[] samples, int rate, int channels) : ISamples
{
    int at;

    public int Read(Span<float> into)
    {
        ReadOnlySpan<float> next = samples.AsSpan(at, Math.Min(into.Length, samples.Length - at));
        next.CopyTo(into);
        at += next.Length;
        return next.Length;
    }

    public void Seek(float seconds) => at = Math.Min((int)(seconds * rate) * channels, samples.Length);

    public void Dispose() { }
}
