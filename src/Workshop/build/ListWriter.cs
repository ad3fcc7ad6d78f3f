using Engine;
using TVG;

namespace Workshop;

/// <summary>Writes the lists by which the client finds its bundles and keeps them up to date.</summary>
public sealed class ListWriter(string target, IReadOnlyList<string> languages)
{
    public void Write(List<Bundle> bundles, BundleState state)
    {
        // One version for all languages, since they share the version file. It depends on the content, not on the time:
        // the same content gives the same lists.
        var version =
            InputDigests.OfText(string.Join('\n', bundles.Select(state.ItemOf).Select(item => item.Name + item.Checksum)))[..8];

        // The names without a language serve whoever asks for none.
        Write(new PathProvider(target, null, null), languages[0], version, bundles, state);
        foreach (var language in languages)
        {
            Write(new PathProvider(target, null, language), language, version, bundles, state);
        }

        SafeFile.Write(new PathProvider(target, null, null).ResVersionPath, version);

        // By this file a server tells which version of the game its content is for.
        SafeFile.Write(Path.Combine(target, "V.txt"), LaunchData.GameVersion);
    }

    private void Write(PathProvider paths, string language, string version, List<Bundle> all, BundleState state)
    {
        var bundles = all.Where(bundle => bundle.Languages.Contains(language)).ToList();

        // Tables, settings and scripts go with the code: they are few, and checked on disk at every update.
        new CodeInfoFile { Version = version }.SaveAs(paths.CodeListPath,
            [.. bundles.Where(bundle => bundle.IsText).Select(state.ItemOf).Select(AsCode)]);

        var list = new UabInfoFile
        {
            Header = new UabInfoHeader { Version = version, CreateTime = "", MachineInfo = "" },
            UabList = [.. bundles.Where(bundle => !bundle.IsText).Select(state.ItemOf)],
        };
        foreach (var bundle in bundles)
        {
            if (bundle.Batch is { } batch)
            {
                list.UabMap.TryAdd(batch.Name, batch);
            }

            if (bundle.Scene is { } scene)
            {
                list.SceneUabMap.Add(scene, bundle.Name);
            }
        }

        list.SaveAs(paths.UabListPath);
        KeepCopy(paths.CodeListPath);
        KeepCopy(paths.UabListPath);
    }

    /// <summary>The game replaces its lists with every update, and takes these when one is damaged.</summary>
    private void KeepCopy(string list)
    {
        var folder = Directory.CreateDirectory(Path.Combine(target, "builtin")).FullName;
        SafeFile.Write(Path.Combine(folder, Path.GetFileName(list)), File.ReadAllBytes(list));
    }

    private static CodeItem AsCode(UabItem item) =>
        new() { Name = item.Name, Checksum = item.Checksum, Size = item.Size, Version = item.Version };
}
