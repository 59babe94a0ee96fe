namespace Ridar;

/// <summary>Paints the letters of its text one after another, with the one colour and then with the other.</summary>
public sealed class CustomVertexColorizer : Component
{
    const float Interval = 0.05f;

    [Field] Color _fromColor = Color.White, _toColor = Color.White;

    int _painted;
    float _left;

    protected override void Update()
    {
        Text text = Get<Text>()!;
        int count = text.CharacterCount;
        for (_left -= Clock.Delta; _left <= 0 && count > 0; _left += Interval, _painted++)
            text.Look(_painted % count).Color = _painted / count % 2 == 0 ? _fromColor : _toColor;
    }
}
