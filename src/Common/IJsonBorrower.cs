using System.Buffers;

namespace Common;

/// <summary>Takes JSON that is written, and what lies ready without a copy.</summary>
public interface IJsonBorrower : IBufferWriter<byte>
{
    /// <summary>Bytes that are worth it.</summary>
    const int Least = 1 << 10;

    /// <summary>They come next, and stay as they are.</summary>
    void Borrow(ReadOnlyMemory<byte> text);
}
