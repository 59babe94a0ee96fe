using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Ridar;

/// <summary>Packs values into bytes, little-endian and one after the other. Who reads them has to know their order.</summary>
public static class ByteBuilder
{
    /// <summary>Ends a text, which therefore can't contain it.</summary>
    const byte End = 1;

    public sealed class ByteWriter
    {
        readonly List<byte> _data = [];

        public void queue(bool value) => _data.Add(value ? (byte)1 : (byte)0);

        public void queue(byte value) => _data.Add(value);

        public void queue(ushort value)
        {
            Span<byte> bytes = stackalloc byte[2];
            BinaryPrimitives.WriteUInt16LittleEndian(bytes, value);
            _data.AddRange(bytes);
        }

        public void queue(int value)
        {
            Span<byte> bytes = stackalloc byte[4];
            BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
            _data.AddRange(bytes);
        }

        public void queue(float value) => queue(BitConverter.SingleToInt32Bits(value));

        /// <summary>Letters outside ASCII become question marks.</summary>
        public void queue(string value)
        {
            if (value.Contains((char)End))
                throw new ArgumentException("The text contains the character that ends texts.", nameof(value));
            _data.AddRange(Encoding.ASCII.GetBytes(value));
            _data.Add(End);
        }

        public void queue(Vector3 value)
        {
            queue(value.X);
            queue(value.Y);
            queue(value.Z);
        }

        public void queue(Quaternion value)
        {
            queue(new Vector3(value.X, value.Y, value.Z));
            queue(value.W);
        }

        /// <summary>All that another one has written so far.</summary>
        public void queue(ByteWriter send) => _data.AddRange([.. send._data]);

        public byte[] toArray() => [.. _data];

        /// <summary>The bytes themselves: what is written later shows in them.</summary>
        public List<byte> toList() => _data;
    }

    public sealed class ByteReader(byte[] v)
    {
        int _index;

        /// <summary>No value is left: at most a single byte.</summary>
        public bool isComplete => _index >= v.Length - 1;

        public bool popBool() => popByte() != 0;

        public byte popByte() => v[_index++];

        public ushort popUInt16() => BinaryPrimitives.ReadUInt16LittleEndian(Pop(2));

        public int popInt() => BinaryPrimitives.ReadInt32LittleEndian(Pop(4));

        /// <summary>The next number, which stays the next one.</summary>
        public int peakInt() => BinaryPrimitives.ReadInt32LittleEndian(v.AsSpan(_index, 4));

        public float popFloat() => BinaryPrimitives.ReadSingleLittleEndian(Pop(4));

        public string popString()
        {
            int length = v.AsSpan(_index).IndexOf(End);
            if (length < 0)
                throw new FormatException("The text has no end.");
            string text = Encoding.ASCII.GetString(Pop(length));
            _index++;
            return text;
        }

        public Vector3 popVector3() => new(popFloat(), popFloat(), popFloat());

        public Quaternion popQuaternion() => new(popFloat(), popFloat(), popFloat(), popFloat());

        ReadOnlySpan<byte> Pop(int count)
        {
            ReadOnlySpan<byte> popped = v.AsSpan(_index, count);
            _index += count;
            return popped;
        }
    }
}
