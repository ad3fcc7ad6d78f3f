using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>Shows a picture from the web, which is fetched once for all who show it.</summary>
public class GetWebImage : Component
{
    private const int Patience = 60;
    private const int LongestFile = 1 << 20;
    private const int LargestSide = 1024;

    // Of all pictures together, which stay until the game ends.
    private const int MostBytes = 1 << 26;

    private static readonly Dictionary<string, Texture> mCacheTexture = [];

    private Material? material;
    private bool loading;
    private bool init;
    private string _url = "";

    /// <summary>Writing it fetches and shows the picture.</summary>
    public string url
    {
        get => _url;
        set
        {
            init = true;
            if (value == _url)
            {
                return;
            }

            _url = value;
            if (material != null)
            {
                material.MainTexture = null;
                Owner.Get<UIPicture>()?.Enabled = false;
            }

            if (mCacheTexture.TryGetValue(value, out var known))
            {
                Fill(known);
            }
            else if (value.Length > 0)
            {
                // The game object goes on with it while the row is out of sight.
                loading = true;
                Game.Instance()?.RunRoutine(Download(value));
            }
        }
    }

    /// <summary>The picture is there.</summary>
    public bool finish => init && _url.Length > 0 && !loading;

    private IEnumerator Download(string address)
    {
        using var call = WebCall.Get(address, Patience, LongestFile);
        yield return call;
        if (this != null && address == _url && call.Error.Length == 0 && Read(call.Bytes, address) is { } picture)
        {
            Fill(picture);
        }
    }

    // Whoever runs the address may answer with anything: a hundred bytes can promise more pixels than the machine has memory for.
    private static Texture? Read(byte[] file, string address)
    {
        try
        {
            return Texture.FromFile(file, address) is { Width: <= LargestSide, Height: <= LargestSide } picture
                && Texture.IsWhole(file) && mCacheTexture.Values.Sum(static known => known.File!.Length) + file.Length <= MostBytes
                    ? picture
                    : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private void Fill(Texture picture)
    {
        if (material == null)
        {
            material = RenderUtility.CreateMaterial(RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED);
        }

        var widget = Owner.GetOrAdd<UIPicture>();
        if (material != null)
        {
            material.MainTexture = picture;
            widget.material = material;

            // A picture of the widget's own would lie over the material's.
            widget.Texture = null;
        }

        widget.Enabled = true;
        widget.MarkChanged();
        mCacheTexture.TryAdd(_url, picture);
        loading = false;
    }
}
