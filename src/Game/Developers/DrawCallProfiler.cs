/*
 * Copies the renderer's current counts of draws, batches and sheets into three labels on every
 * update, without adding up or averaging them over time.
 */
namespace Ridar;

/// <summary>What a picture of the window takes.</summary>
public sealed class DrawCallProfiler : Component
{
    [Field] Text _drawCallCountDisplay, _totalBatchCountDisplay, _setPassCallsDisplay;

    protected override void Update()
    {
        DrawingCounts counts = Renderer.Counts;
        _drawCallCountDisplay.Value = $"Draw Calls: {counts.Draws}";
        _totalBatchCountDisplay.Value = $"Batches: {counts.Batches}";
        _setPassCallsDisplay.Value = $"Set Pass Calls: {counts.Sheets}";
    }
}
