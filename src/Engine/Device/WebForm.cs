namespace Engine;

/// <summary>Named fields to post.</summary>
public sealed class WebForm
{
    private readonly List<(string Name, string Text)> _fields = [];

    public WebForm Add(string name, string value)
    {
        _fields.Add((name, value));
        return this;
    }

    public WebForm Add(string name, int value) => Add(name, value.ToString(System.Globalization.CultureInfo.InvariantCulture));

    internal HttpContent ToContent() =>
        new FormUrlEncodedContent(_fields.Select(static field => KeyValuePair.Create(field.Name, field.Text)));
}
