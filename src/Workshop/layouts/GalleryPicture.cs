using Client;
using SkiaSharp;
using Widgets;

namespace Workshop;

/// <summary>The gallery of common pieces: all its pages in one picture, or with "--alt 3" the third alone.</summary>
internal static class GalleryPicture
{
    public static bool Draw(string file, PreviewOptions options)
    {
        var assets = new PreviewAssets(options.Language);
        var pages = new List<SKBitmap>();
        _ = int.TryParse(options.Alternative, out var only);
        var count = Math.Max(only, 1);
        for (var page = Math.Max(only - 1, 0); page < count; page++)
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
            count = only > 0 ? count : gallery.PageCount;
            gallery.SetParamData(page, 0);
            stage.Settle(options.At);
            pages.Add(SKBitmap.Decode(stage.TakePicture()));
            stage.Logs.ForEach(Console.WriteLine);
        }

        var columns = Math.Min(pages.Count, 2);
        var rows = (pages.Count + columns - 1) / columns;
        using var sheet = new SKBitmap(options.Width * columns, options.Height * rows);
        using (var canvas = new SKCanvas(sheet))
        {
            for (var i = 0; i < pages.Count; i++)
            {
                canvas.DrawBitmap(pages[i], i % columns * options.Width, i / columns * options.Height, SKSamplingOptions.Default);
                pages[i].Dispose();
            }
        }

        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(options.Out, png.ToArray());
        return true;
    }
}
