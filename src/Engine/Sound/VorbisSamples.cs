using NVorbis;

namespace Engine;

sealed class VorbisSamples(byte[] file) : ISamples
{
    VorbisReader reader = Open(file);

    public int Read(Span<float> into) => reader.ReadSamples(into);

    /// <summary>Reads through from the start, since the reader's own way to a place can get stuck there.</summary>
    public void Seek(float seconds)
    {
        reader.Dispose();
        reader = Open(file);
        Span<float> skipped = stackalloc float[4096];
        for (long left = (long)(seconds * reader.SampleRate) * reader.Channels; left > 0;)
        {
            int read = Read(skipped[..(int)Math.Min(left, skipped.Length)]);
            if (read == 0)
                return;
            left -= read;
        }
    }

    static VorbisReader Open(byte[] file) => new(new MemoryStream(file));

    public void Dispose() => reader.Dispose();
}
