/*
 * Saves each picture as a PNG and also draws it, with its name below, into a grid of 4 by 5 that
 * is written as a JPEG when it is full. Dispose writes the last, partly filled sheet, so an album
 * has to be disposed of.
 */
using SkiaSharp;

namespace GameTests;

/// <summary>Pictures of a tour in a folder, and all of them on sheets, with their names.</summary>
sealed class Album(string folder) : IDisposable
{
    const int Columns = 4, Rows = 5, Width = 480, Label = 22, Gap = 6;

    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKFont font = new(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "content/fonts/Medium.ttf")), 15);
    readonly SKPaint ink = new() { Color = SKColors.White };
    SKSurface? sheet;
    int count, height;

    public void Add(string name, SKImage picture)
    {
        Directory.CreateDirectory(folder);
        picture.SavePng(Path.Combine(folder, $"{name}.png"));
        int at = count++ % (Columns * Rows);
        if (at == 0)
        {
            // The first picture of a sheet sets the height of all its cells; one of another shape
            // would be stretched.
            height = Width * picture.Height / picture.Width;
            sheet = SKSurface.Create(new SKImageInfo(Columns * (Width + Gap), Rows * (height + Label + Gap)));
            sheet.Canvas.Clear(SKColors.Black);
        }
        float x = at % Columns * (Width + Gap), y = at / Columns * (height + Label + Gap);
        sheet!.Canvas.DrawImage(picture, SKRect.Create(x, y, Width, height), _smooth);
        sheet.Canvas.DrawText(name, x + 4, y + height + Label - 6, SKTextAlign.Left, font, ink);
        if (at == Columns * Rows - 1)
            End();
    }

    void End()
    {
        // Nothing is open after exactly 20 pictures, so Dispose then writes no empty sheet.
        if (sheet == null)
            return;
        // Cuts off the rows that stayed empty: with 7 pictures, 6 / 4 + 1 = 2 rows are kept.
        int rows = ((count - 1) % (Columns * Rows) / Columns) + 1;
        using SKImage all = sheet.Snapshot(SKRectI.Create(Columns * (Width + Gap), rows * (height + Label + Gap)));
        using SKData data = all.Encode(SKEncodedImageFormat.Jpeg, 88);
        // Rounds up: picture 21 stands on sheet (21 + 19) / 20 = 2.
        File.WriteAllBytes(Path.Combine(folder, $"sheet-{(count + Columns * Rows - 1) / (Columns * Rows):00}.jpg"), data.ToArray());
        sheet.Dispose();
        sheet = null;
    }

    public void Dispose()
    {
        End();
        font.Dispose();
        ink.Dispose();
    }
}
