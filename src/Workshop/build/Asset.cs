using System.Runtime.InteropServices;
using Engine;

namespace Workshop;

/// <summary>One file of the game.</summary>
/// <param name="Path">
/// The asset path that the game asks for, with the extension of its kind: "UI/Icon/icon_gold_tex.png". A path that begins with
/// "csv.uab/", "ini.uab/" or "lua.uab/" is an entry of that text bundle, one that begins with "builtin/" a built-in resource.
/// </param>
/// <param name="Make">Makes the bytes: the same ones whenever recipe,
/// inputs and the maker's code and sources are the same.</param>
public sealed record Asset(string Path, Func<byte[]> Make)
{
    /// <summary>What sets this asset apart from the maker's others, beyond its path: its line of data.</summary>
    public string Recipe { get; init; } = "";

    /// <summary>Further files and folders that <see cref="Make"/> reads.</summary>
    public IReadOnlyList<string> Inputs { get; init; } = [];

    /// <summary>The one language that the asset is for, as "zh_CN"; null for all languages that have none of their own.</summary>
    public string? Language { get; init; }

    /// <summary>Pixels of a picture for one unit of the screen.</summary>
    public float Density { get; init; } = 1;

    /// <summary>Gives way to any other asset of the same path.</summary>
    public bool IsStandIn { get; init; }

    /// <summary>An asset that the engine writes itself: models, meshes, clips, materials, layouts.</summary>
    public static Asset Of(string path, Func<Engine.Asset> make) => new(path, () =>
    {
        var asset = make();
        if (asset is Mesh mesh && !IsWhole(mesh))
        {
            throw new InvalidDataException("a corner's place, side, colour or texture point is not a number");
        }

        if (asset.Name.Length == 0)
        {
            asset.Name = System.IO.Path.GetFileNameWithoutExtension(path);
        }

        return AssetCodec.Write(asset).Bytes;
    });

    /// <summary>An asset that is a file as it stands.</summary>
    public static Asset Copy(string path, string file) =>
        new(path, () => File.ReadAllBytes(Checkout.File(file))) { Inputs = [file] };

    /// <summary>A corner with something else than numbers leaves a hole, and different bytes each time.</summary>
    private static bool IsWhole(Mesh mesh) =>
        AreNumbers(mesh.Points) && AreNumbers(mesh.Normals) && AreNumbers(mesh.Colours) && AreNumbers(mesh.Uv);

    private static bool AreNumbers<T>(T[] corners)
        where T : unmanaged => !MemoryMarshal.Cast<T, float>(corners).Contains(float.NaN);
}
