/*
 * Checks the JSON reader in its three forms: whole values, the raw items of a list, and the fields
 * of an object as text. In each form, input that can't be read gives null, not an exception.
 */
namespace GameTests;

public sealed class JsonTests
{
    /// <summary>
    /// Without a second argument the text must come back unchanged, and null means it is refused.
    /// Of two equal keys the last value stays in the first one's place, and a number too big for a
    /// long becomes a double.
    /// </summary>
    [Theory]
    [InlineData("""{"a":[1,2.5,{"b":null}],"c":"ü\n","d":[],"e":{}}""")]
    [InlineData(" [ true , false , -3 ] ", "[true,false,-3]")]
    [InlineData("""{"a":1,"b":2,"a":3}""", """{"a":3,"b":2}""")]
    [InlineData("9223372036854775807")]
    [InlineData("9223372036854775808", "9.223372036854776E+18")]
    [InlineData("null", "null")]
    [InlineData("""{"a":1} x""", null)]
    [InlineData("""{"a":1""", null)]
    [InlineData("""["\ud83d"]""", null)]
    [InlineData("[1,]", null)]
    [InlineData("", null)]
    public void Text_becomes_values_or_nothing(string text, string? again = "same")
    {
        object? value = Json.Parse(text);
        Assert.Equal(again == "same" ? text : again ?? "null", Json.Write(value));
    }

    /// <summary>
    /// With a limit of 3, reading stops after a fourth item, so the missing bracket behind it goes
    /// unnoticed. A shorter list without its end gives null.
    /// </summary>
    [Theory]
    [InlineData("""[1, {"a": [2]} ,"x]"]""", "1", """{"a": [2]}""", "\"x]\"")]
    [InlineData("[]")]
    [InlineData("[1,[2],3,4,5", "1", "[2]", "3", "4")]
    [InlineData("[1,2", null)]
    [InlineData("[1] 2", null)]
    [InlineData("""{"a":1}""", null)]
    [InlineData("", null)]
    public void A_list_is_taken_apart_as_far_as_it_may_be_long(string text, params string[]? items) =>
        Assert.Equal(items, Json.Items(text, 3)?.Select(static item => System.Text.Encoding.UTF8.GetString(item.Span)));

    /// <summary>
    /// Nested values keep their raw text, spaces included, while 1.0 is written as 1 and null
    /// becomes empty text.
    /// </summary>
    [Theory]
    [InlineData("""{"a": "ü\n", "b": 1.0, "c": [ 1, {"d": 2}], "e": true, "f": null}""", """{"a":"ü\n","b":"1","c":"[ 1, {\"d\": 2}]","e":"True","f":""}""")]
    [InlineData("""{"a": 1""", "null")]
    [InlineData("""{"a": "\ud83d"}""", "null")]
    [InlineData("[1]", "null")]
    public void Fields_are_text(string text, string fields) => Assert.Equal(fields, Json.Write(Json.Fields(System.Text.Encoding.UTF8.GetBytes(text))));

    /// <summary>
    /// Nesting this deep must end in null, not in an overflowing stack.
    /// </summary>
    [Fact]
    public void Lists_without_end_are_refused() => Assert.Null(Json.Parse(new string('[', 100_000)));
}
