using System.Text;

namespace Desktop;

/// <summary>The console of a game that outlives its terminal: what can't be written there is left out.</summary>
internal sealed class ForgivingWriter(TextWriter console) : TextWriter
{
    public override Encoding Encoding => console.Encoding;

    public override void Write(char value) => Try(() => console.Write(value));

    public override void Write(string? value) => Try(() => console.Write(value));

    public override void WriteLine(string? value) => Try(() => console.WriteLine(value));

    public override void Flush() => Try(console.Flush);

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (IOException)
        {
            // The terminal was closed. That may end the game, but in good order and not by a failure to write.
        }
    }
}
