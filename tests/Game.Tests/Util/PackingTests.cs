/*
 * Pins the two forms in which values are stored: bytes through ByteWriter and ByteReader, and maps
 * or lists through UtilsSerialization and Helpers. The expected bytes and JSON are spelled out, so
 * a change of format fails here even when writing and reading still agree.
 */
using System.Numerics;

namespace GameTests;

public class PackingTests
{
    readonly HeadlessHost host = new();

    [Fact]
    public void Bytes_are_read_as_they_were_written()
    {
        var more = new ByteBuilder.ByteWriter();
        more.queue(1.5f);
        more.queue(new Vector3(1, 2, 3));
        more.queue(new Quaternion(1, 2, 3, 4));
        more.queue((ushort)513);
        var writer = new ByteBuilder.ByteWriter();
        writer.queue(true);
        writer.queue(258);
        writer.queue("abc");
        writer.queue(more);
        // One byte for true, 258 as 02 01 00 00 with the low byte first, three letters, 01 as the
        // end of the string, then 1.5 from the nested writer. As 01 ends a string, a text that
        // contains it is refused below.
        Assert.Equal("0102010000616263010000C03F", Convert.ToHexString(writer.toArray()[..13]));
        Assert.Throws<ArgumentException>(() => writer.queue("a\u0001b"));

        var reader = new ByteBuilder.ByteReader(writer.toArray());
        // peakInt leaves the position where it is, so 258 comes twice.
        Assert.Equal((true, 258, 258, "abc", 1.5f), (reader.popBool(), reader.peakInt(), reader.popInt(), reader.popString(), reader.popFloat()));
        Assert.Equal((new(1, 2, 3), new(1, 2, 3, 4), false), (reader.popVector3(), reader.popQuaternion(), reader.isComplete));
        Assert.Equal((513, true), (reader.popUInt16(), reader.isComplete));
    }

    [Fact]
    public void Places_are_written_as_maps_and_lists()
    {
        Assert.Equal("""{"x":1,"y":2,"z":3}""", Json.Write(UtilsSerialization.Serialize(new Vector3(1, 2, 3))));
        Map map = Json.ParseMap("""{"x": "7", "z": 2.5}""")!;
        // The missing y counts as 0, a number may be a text, and 2.5 becomes 2 in whole
        // coordinates.
        Assert.Equal((new(7, 0, 2.5f), (7, 0), (7, 0, 2)),
            (UtilsSerialization.DeserializeVec3(map), UtilsSerialization.DeserializeVec2Int(map), UtilsSerialization.DeserializeVec3Int(map)));
        Assert.Equal(new Quaternion(1, 2, 3, 4), Helpers.listToQuaternion(Helpers.vector4toList(new(1, 2, 3, 4))));
        Assert.Equal(new Vector2(1, 2.5f), Helpers.listToVector2(Json.ParseList("""[1, "2.5"]""")));
        Assert.Throws<ArgumentOutOfRangeException>(() => Helpers.listToVector3(new List<float> { 1, 2 }));
    }
}
