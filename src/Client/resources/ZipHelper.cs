using System.IO.Compression;

namespace TVG;

public static class ZipHelper
{
    /// <summary>The bytes of the entry of that name in any letter case, or null after a line in the log.</summary>
    public static byte[]? ExtractFileToMemory(ZipArchive zf, string fileName)
    {
        try
        {
            var entry = zf.GetEntry(fileName)
                ?? zf.Entries.FirstOrDefault(e => e.FullName.Equals(fileName, StringComparison.OrdinalIgnoreCase));
            if (entry is null)
            {
                // A directory is stored with a closing slash.
                var isDirectory = zf.Entries.Any(e => e.FullName.Equals(fileName + "/", StringComparison.OrdinalIgnoreCase));
                Log.LogError(fileName + (isDirectory ? " is not a valid file in zip file" : " not find in zip file"));
                return null;
            }

            if (entry.FullName.EndsWith('/'))
            {
                Log.LogError(fileName + " is not a valid file in zip file");
                return null;
            }

            var bytes = new byte[entry.Length];
            using var content = entry.Open();
            content.ReadExactly(bytes);
            return bytes;
        }
        catch (Exception failure)
        {
            Log.LogError($"{fileName} Caught Exception in ExtractZipFileToMemory {failure.Message}");
            return null;
        }
    }
}
