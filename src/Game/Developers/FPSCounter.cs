/*
 * Writes the rate of each frame into a ring of frameRange slots and shows the mean of the whole
 * ring.
 */
namespace Ridar;

/// <summary>Pictures in a second, on the average of the last ones.</summary>
public sealed class FPSCounter : Component
{
    [Field] Text? _fpsDisplay;
    [Field] int frameRange = 30;

    int[] frameBuffer = [];
    int bufferIndex;

    public float instantFPS { get; private set; }
    public int averageFPS { get; private set; }

    protected override void OnCreate() => frameBuffer = new int[frameRange];

    protected override void Update()
    {
        // A frame without time would make the division infinite.
        if (Clock.RealDelta <= 0)
            return;
        instantFPS = 1 / Clock.RealDelta;
        calculateFPS();
        _fpsDisplay?.Value = Values.Text(averageFPS);
    }

    void calculateFPS()
    {
        frameBuffer[bufferIndex] = (int)MathF.Min(instantFPS, 100_000);
        bufferIndex = (bufferIndex + 1) % frameBuffer.Length;
        int sum = 0;
        foreach (int frame in frameBuffer)
            sum += frame;
        // Slots not yet written count as zero, so the number climbs at first: one frame at 60
        // gives 60 / 30 = 2.
        averageFPS = sum / frameRange;
    }
}
