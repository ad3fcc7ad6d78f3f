using System.Text.Json;

namespace TVG;

/// <summary>Reads values of JSON files whose kind the writer may choose, as text.</summary>
internal static class JsonText
{
    /// <summary>The document when the text is one JSON object, else null.</summary>
    public static JsonDocument? ParseObject(string text)
    {
        try
        {
            var document = JsonDocument.Parse(text);
            if (document.RootElement.ValueKind == JsonValueKind.Object)
            {
                return document;
            }

            document.Dispose();
        }
        catch (JsonException)
        {
        }

        return null;
    }

    /// <summary>A text as it stands, a number or flag as it is written; null is the empty text.</summary>
    public static string Of(JsonElement value) => value.ToString();

    public static string Of(JsonElement parent, string key) => parent.TryGetProperty(key, out var value) ? Of(value) : "";
}
