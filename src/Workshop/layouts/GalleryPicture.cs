using Client;
using SkiaSharp;
using Widgets;

namespace Workshop;

/// <summary>
/// The gallery of common pieces in one picture:
/// its pages, or with "--alt" one page, all that a page opens, or one of those, by name.
/// </summary>
internal static class GalleryPicture
{
    public static bool Draw(string file, PreviewOptions options)
    {
        var assets = new PreviewAssets(options.Language);
        var layout = LayoutFiles.Compile(file, LayoutFiles.ReadShared(), new LayoutSources(),
            new LayoutOptions(false, options.Language));
        layout.Problems.ForEach(Console.WriteLine);
        var views = Views(options.Alternative).ToList();
        if (layout.Made is null || views.Count == 0)
        {
            return false;
        }

        var columns = (int)Math.Ceiling(Math.Sqrt(views.Count / 2.0));
        using var sheet = new SKBitmap(options.Width * columns, options.Height * ((views.Count + columns - 1) / columns));
        using var canvas = new SKCanvas(sheet);
        foreach (var (i, (page, open)) in views.Index())
        {
            using var stage = new LayoutStage(assets, options.Width, options.Height, options.Language);
            PreviewGame.Use(assets, options.Language);
            UIManager.Release();
            UIManager.Instance().Init();
            stage.Open(layout.Made).Get<UIGallery>()!.SetParamData(page, 0);
            stage.Settle(0.5f);
            open?.Invoke();
            stage.Settle(options.At);
            using var picture = SKBitmap.Decode(stage.TakePicture());
            canvas.DrawBitmap(picture, i % columns * options.Width, i / columns * options.Height, SKSamplingOptions.Default);
            stage.Logs.ForEach(Console.WriteLine);
        }

        using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(options.Out, png.ToArray());
        return true;
    }

    private static IEnumerable<(int Page, Action? Open)> Views(string? name)
    {
        foreach (var (place, page) in UIGallery.Pages.Index())
        {
            if (name is null || (Is(page.Name) && page.Exhibits.Length == 0))
            {
                yield return (place, null);
            }

            foreach (var exhibit in page.Exhibits.Where(exhibit => Is(page.Name) || Is(exhibit.Name)))
            {
                yield return (place, exhibit.Open);
            }
        }

        bool Is(string other) => other.Equals(name, StringComparison.OrdinalIgnoreCase);
    }
}
