using NVorbis;

namespace Engine;

sealed class VorbisSamples(byte[] file) : ISamples
{
    VorbisReader _reader = Open(file);

    /// <summary>The reader would go on to the end of the last block, which may hold more than the sound.</summary>
    public int Read(Span<float> into)
    {
        long left = (_reader.TotalSamples - _reader.SamplePosition) * _reader.Channels;
        return left <= 0 ? 0 : _reader.ReadSamples(into[..(int)Math.Min(left, into.Length)]);
    }

    /// <summary>Reads through from the start, since the reader's own way to a place can get stuck there.</summary>
    public void Seek(float seconds)
    {
        _reader.Dispose();
        _reader = Open(file);
        Span<float> skipped = stackalloc float[4096];
        for (long left = (long)(seconds * _reader.SampleRate) * _reader.Channels; left > 0;)
        {
            int read = Read(skipped[..(int)Math.Min(left, skipped.Length)]);
            if (read == 0)
                return;
            left -= read;
        }
    }

    static VorbisReader Open(byte[] file) => new(new MemoryStream(file));

    public void Dispose() => _reader.Dispose();
}
