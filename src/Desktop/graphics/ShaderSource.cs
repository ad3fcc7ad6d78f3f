using System.Text;

namespace Desktop;

/// <summary>Puts shader texts together from the files in the shaders folder.</summary>
internal static class ShaderSource
{
    /// <summary>The parts in their order; words in front of them switch parts of the text on.</summary>
    public static string Build(ReadOnlySpan<string> switches, params ReadOnlySpan<string> files)
    {
        var text = new StringBuilder("#version 330 core\n");
        foreach (string word in switches)
        {
            text.Append("#define ").AppendLine(word);
        }

        foreach (string file in files)
        {
            using var stream = typeof(ShaderSource).Assembly.GetManifestResourceStream(file)
                ?? throw new FileNotFoundException($"There is no shader text {file}.");
            using var reader = new StreamReader(stream);
            text.Append(reader.ReadToEnd());
        }

        return text.ToString();
    }
}
