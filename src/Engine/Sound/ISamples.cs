namespace Engine;

/// <summary>The samples of a sound, read from front to back; those of all channels alternate.</summary>
interface ISamples : IDisposable
{
    /// <summary>Fills as much as it can; 0 at the end.</summary>
    int Read(Span<float> samples);

    void Seek(float seconds);
}
