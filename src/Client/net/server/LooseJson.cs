using System.Globalization;
using System.Text;

namespace Client;

/// <summary>
/// A value of a server list. Its writers don't agree on quotes: keys may come without them, numbers with them, and a value may
/// be missing altogether. Every plain value is therefore a text.
/// </summary>
public sealed class LooseJson
{
    private const int DeepestNesting = 64;

    public string Text { get; private init; } = "";

    /// <summary>In the order of the text.</summary>
    public List<KeyValuePair<string, LooseJson>> Members { get; } = [];

    public List<LooseJson> Items { get; } = [];

    public LooseJson? this[string key] => Members.Find(m => m.Key == key).Value;

    public static LooseJson Parse(string text) => new Reader(text).Whole();

    /// <summary>0 for a missing member; anything but a whole number is an error.</summary>
    public int Number(string key) => this[key] is { } value ? int.Parse(value.Text, CultureInfo.InvariantCulture) : 0;

    public string TextOf(string key) => this[key]?.Text ?? "";

    private sealed class Reader(string text)
    {
        private int _at;

        private char Next => _at < text.Length ? text[_at] : throw new FormatException("The server list ends too early.");

        public LooseJson Whole()
        {
            LooseJson all = Value(0);
            SkipBlanks();
            return _at == text.Length ? all : throw new FormatException($"The server list goes on after its end, at {_at}.");
        }

        private LooseJson Value(int depth)
        {
            if (depth > DeepestNesting)
            {
                throw new FormatException("The server list is nested too deeply.");
            }

            SkipBlanks();
            return _at == text.Length ? new LooseJson() : Next switch
            {
                '{' => Group('}', depth),
                '[' => Group(']', depth),
                _ => new LooseJson { Text = Plain(",}]") },
            };
        }

        private LooseJson Group(char end, int depth)
        {
            LooseJson group = new();
            _at++;
            SkipBlanks();
            while (Next != end)
            {
                if (end == '}')
                {
                    string key = Plain(":");
                    Expect(':');
                    group.Members.Add(new(key, Value(depth + 1)));
                }
                else
                {
                    group.Items.Add(Value(depth + 1));
                }

                SkipBlanks();
                if (Next != end)
                {
                    Expect(',');
                    SkipBlanks();
                }
            }

            _at++;
            return group;
        }

        private string Plain(string ends)
        {
            if (_at < text.Length && Next == '"')
            {
                return Quoted();
            }

            int start = _at;
            while (_at < text.Length && !ends.Contains(text[_at]))
            {
                _at++;
            }

            return text[start.._at].Trim();
        }

        private string Quoted()
        {
            StringBuilder content = new();
            _at++;
            while (Next != '"')
            {
                content.Append(Next == '\\' ? Escaped() : Next);
                _at++;
            }

            _at++;
            return content.ToString();
        }

        /// <summary>Ends on the escape's last character.</summary>
        private char Escaped()
        {
            _at++;
            switch (Next)
            {
                case 'n': return '\n';
                case 'r': return '\r';
                case 't': return '\t';
                case 'b': return '\b';
                case 'f': return '\f';
                case 'u' when _at + 4 < text.Length:
                    _at += 4;
                    return (char)int.Parse(text.AsSpan(_at - 3, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
                default: return Next;
            }
        }

        private void Expect(char sign)
        {
            SkipBlanks();
            if (Next != sign)
            {
                throw new FormatException($"The server list has '{Next}' in place of '{sign}' at {_at}.");
            }

            _at++;
        }

        private void SkipBlanks()
        {
            while (_at < text.Length && char.IsWhiteSpace(text[_at]))
            {
                _at++;
            }
        }
    }
}
