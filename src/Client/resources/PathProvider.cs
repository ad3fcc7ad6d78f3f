using System.Text.Json;
using Shared;

namespace TVG;

/// <summary>Names every file and folder of the hot update below one root.</summary>
[ClosedToScripts]
public class PathProvider
{
    private string _root = "";
    private string _uabExtension = "";
    private string _uabFilesDirName = "";
    private string _uabListFileName = "";
    private string _codeListFileName = "";
    private string _codeVersionFileName = "";
    private string _resVersionFileName = "";

    public PathProvider(string rootPath, string? configFile, string? formatContent) => Load(rootPath, configFile, formatContent);

    public string UabExt => _uabExtension;
    public string UabListFileName => _uabListFileName;
    public string UabFilesDirName => _uabFilesDirName;
    public string CodeListFileName => _codeListFileName;
    public string CodeVersionFileName => _codeVersionFileName;
    public string ResVersionFileName => _resVersionFileName;
    public string UabListPath => Path.Combine(_root, _uabListFileName);
    public string UabRootPath => Path.Combine(_root, _uabFilesDirName);
    public string ListFileExtractDir => Path.Combine(_root, "temp");
    public string CodeListPath => Path.Combine(_root, _codeListFileName);
    public string ResVersionPath => Path.Combine(_root, _resVersionFileName);

    /// <summary>Sets all names; formatContent is the language that the list names carry, null for names without one.</summary>
    public void Load(string rootPath, string? configFile, string? formatContent)
    {
        _root = rootPath;
        _uabFilesDirName = "dlcs";
        _uabExtension = ".uab";
        _uabListFileName = formatContent is null ? "uab.list" : $"uab_{formatContent}.list";
        _codeListFileName = formatContent is null ? "code.list" : $"code_{formatContent}.list";
        _codeVersionFileName = "codeVersion.txt";
        _resVersionFileName = "uabVersion.txt";
        if (!string.IsNullOrEmpty(configFile))
        {
            ReadConfig(configFile);
        }
    }

    public void Reload(string rootPath, string? configFile, string? formatContent) => Load(rootPath, configFile, formatContent);

    private void ReadConfig(string configFile)
    {
        var config = JsonText.ParseObject(File.ReadAllText(configFile));
        if (config is null)
        {
            Log.LogError($"Decode {configFile} Failed!");
            return;
        }

        using (config)
        {
            void Take(string key, ref string field) =>
                field = config.RootElement.TryGetProperty(key, out var value) ? JsonText.Of(value) : field;

            Take("UabListFileName", ref _uabListFileName);
            Take("UabFilesDirName", ref _uabFilesDirName);
            Take("UabExtension", ref _uabExtension);
            Take("CodeListFileName", ref _codeListFileName);
            Take("CodeVersionFileName", ref _codeVersionFileName);
            Take("ResVersionFileName", ref _resVersionFileName);
        }
    }
}
