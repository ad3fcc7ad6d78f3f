using Client;
using SkiaSharp;
using Widgets;

namespace Workshop;

/// <summary>The gallery of common pieces, all its pages in one picture.</summary>
internal static class GalleryPicture
{
    private const int Columns = 2;

    public static bool Draw(string file, PreviewOptions options)
    {
        var assets = new PreviewAssets();
        var pages = new List<SKBitmap>();
        var count = 1;
        for (var page = 0; page < count; page++)
        {
            using var stage = new LayoutStage(assets, options.Width, options.Height, options.Language);
            PreviewGame.Use(assets, options.Language);
            var layout = LayoutFiles.Compile(file, LayoutFiles.ReadShared(), new LayoutSources(), new LayoutOptions(false, options.Language));
            if (layout.Made is null)
            {
                layout.Problems.ForEach(Console.WriteLine);
                return false;
            }

            var gallery = stage.Open(layout.Made).Get<UIGallery>()!;
            count = gallery.PageCount;
            gallery.SetParamData(page, 0);
            stage.Settle(options.At);
            pages.Add(SKBitmap.Decode(stage.TakePicture()));
            stage.Logs.ForEach(Console.WriteLine);
        }

        var rows = (pages.Count + Columns - 1) / Columns;
        using var sheet = new SKBitmap(options.Width * Columns, options.Height * rows);
        using (var canvas = new SKCanvas(sheet))
        {
            for (var i = 0; i < pages.Count; i++)
            {
                canvas.DrawBitmap(pages[i], i % Columns * options.Width, i / Columns * options.Height, SKSamplingOptions.Default);
                pages[i].Dispose();
            }
        }

        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(options.Out, png.ToArray());
        return true;
    }
}
