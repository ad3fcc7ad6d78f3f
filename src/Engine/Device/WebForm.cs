using System.Net.Http.Headers;

namespace Engine;

/// <summary>Named fields to post. With files among them it goes in parts, otherwise as one percent-encoded text.</summary>
public sealed class WebForm
{
    private readonly List<(string Name, string Text)> _fields = [];
    private readonly List<(string Name, byte[] Bytes, string FileName)> _files = [];

    public WebForm Add(string name, string value)
    {
        _fields.Add((name, value));
        return this;
    }

    public WebForm Add(string name, int value) => Add(name, value.ToString(System.Globalization.CultureInfo.InvariantCulture));

    public WebForm AddFile(string name, byte[] bytes, string fileName)
    {
        _files.Add((name, bytes, fileName));
        return this;
    }

    internal HttpContent ToContent()
    {
        if (_files.Count == 0)
        {
            return new FormUrlEncodedContent(_fields.Select(f => KeyValuePair.Create(f.Name, f.Text)));
        }
        var parts = new MultipartFormDataContent();
        foreach (var (name, text) in _fields)
        {
            parts.Add(new StringContent(text), name);
        }
        foreach (var (name, bytes, fileName) in _files)
        {
            var file = new ByteArrayContent(bytes);
            file.Headers.ContentType = new MediaTypeHeaderValue("application/octet-stream");
            parts.Add(file, name, fileName);
        }
        return parts;
    }
}
