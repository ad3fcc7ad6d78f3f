namespace TVG;

/// <summary>Empties and copies directories.</summary>
public static class Utils
{
    public static void DeleteAllInDirectory(string dir)
    {
        DirectoryInfo directory = new(dir);
        if (!directory.Exists)
        {
            return;
        }

        foreach (FileInfo file in directory.EnumerateFiles())
        {
            file.Delete();
        }

        foreach (DirectoryInfo below in directory.EnumerateDirectories())
        {
            below.Delete(true);
        }
    }

    /// <summary>Copies the files that lie directly in a directory; the callback gets the progress in percent.</summary>
    public static bool CopyDirectoryNonRecursive(string sourceDir, string targetDir, Action<int>? callback)
    {
        DirectoryInfo source = new(sourceDir);
        if (!source.Exists)
        {
            Log.LogError($"Source Directory: {sourceDir} Not Exist !");
            return false;
        }

        Directory.CreateDirectory(targetDir);
        FileInfo[] files = source.GetFiles();
        for (int i = 0; i < files.Length; i++)
        {
            if (!files[i].Attributes.HasFlag(FileAttributes.Hidden))
            {
                files[i].CopyTo(Path.Combine(targetDir, files[i].Name), true);
                callback?.Invoke((int)(i / (float)files.Length * 100));
            }
        }

        return true;
    }
}
