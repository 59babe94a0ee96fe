/*
 * Reads one parsed reply through the dictionary extensions and checks how values, lists and
 * records are converted. The reply holds the awkward cases on purpose: numbers as text, null,
 * empty text, and a list and a record kept as JSON text.
 */
namespace GameTests;

public class DictionaryTests
{
    readonly HeadlessHost host = new();
    readonly Map reply = Json.ParseMap("""
        {"count": 2.5, "text": "7", "on": "true", "none": null, "empty": "", "ids": "[1, \"2\", 3]", "names": ["a", 5],
         "amounts": {"x": "5", "y": 6}, "cards": [{"bingos": 2}, {"bingos": 1}], "card": "{\"bingos\": 3}"}
        """)!;

    sealed class Card : ISerialized
    {
        /// <summary>
        /// Deserialize falls back to 0, so -1 shows that it was never run, as for the missing
        /// record below.
        /// </summary>
        public int Bingos { get; private set; } = -1;

        public Map Serialize() => new() { ["bingos"] = Bingos };
        public void Deserialize(Map serializedObject) => Bingos = serializedObject.GetValueForKey("bingos", 0);
    }

    [Fact]
    public void Values_take_the_type_that_is_asked_for()
    {
        // 2.5 is cut to 2, and both null and a missing key give the default.
        Assert.Equal((2, 7, 1.5f, true, 4), (reply.GetValueForKey("count", 0), reply.GetValueForKey("text", 0L), reply.GetValueForKey("missing", 1.5f),
            reply.GetValueForKey("on", false), reply.GetValueForKey("none", 4)));
        Assert.Equal(AnimationEase.EaseOut, new Map { ["ease"] = "easeout" }.GetValueForKey("ease", AnimationEase.EaseIn1));
        // A value that is there but can't be converted throws instead of giving the default.
        Assert.Throws<FormatException>(() => reply.GetValueForKey("ids", 0));
    }

    [Fact]
    public void Lists_come_as_they_are_or_as_text()
    {
        Assert.Equal([1, 2, 3], reply.GetList<int>("ids"));
        Assert.Equal(["a", "5"], reply.GetList<string>("names"));
        // Empty text is an empty list, while a missing key gives null.
        Assert.Empty(reply.GetList<int>("empty"));
        Assert.Null(reply.GetInts("missing"));
        Assert.Equal(11, reply.GetDictionary<int>("amounts").Values.Sum());
        Assert.Throws<FormatException>(() => reply.GetList<int>("on"));
    }

    [Fact]
    public void Records_are_read_from_their_members()
    {
        Assert.Equal([2, 1], reply.GetSerializedObjectList<Card>("cards").Select(card => card.Bingos));
        Assert.Equal((3, -1), (reply.GetSerializedObject<Card>("card").Bingos, reply.GetSerializedObject<Card>("missing").Bingos));
    }
}
