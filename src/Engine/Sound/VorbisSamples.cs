using NVorbis;

namespace Engine;

sealed class VorbisSamples(byte[] file) : ISamples
{
    VorbisReader _reader = Open(file);
    long _read;

    /// <summary>The reader would go on to the end of the last block, which may hold more than the sound.</summary>
    public int Read(Span<float> into)
    {
        int left = (int)Math.Min(into.Length, _reader.TotalSamples * _reader.Channels - _read);
        int read = left > 0 ? _reader.ReadSamples(into[..left]) : 0;
        _read += read;
        return read;
    }

    /// <summary>Reads through from the start, since the reader's own way to a place can get stuck there.</summary>
    public void Seek(float seconds)
    {
        _reader.Dispose();
        (_reader, _read) = (Open(file), 0);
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
