using System.Text.Json;
using System.Text.Json.Nodes;

namespace TVG;

/// <summary>Reads JSON that somebody else has written: it may be none, and numbers may come as texts.</summary>
internal static class JsonText
{
    /// <summary>Null for a text that is no JSON, such as an error page.</summary>
    public static JsonDocument? Parse(string text)
    {
        try
        {
            return JsonDocument.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The document when the text is one JSON object, else null.</summary>
    public static JsonDocument? ParseObject(string text)
    {
        var document = Parse(text);
        if (document is null or { RootElement.ValueKind: JsonValueKind.Object })
        {
            return document;
        }

        document.Dispose();
        return null;
    }

    /// <inheritdoc cref="Parse"/>
    public static JsonNode? ParseNode(string text)
    {
        try
        {
            return JsonNode.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>A text as it stands, a number or flag as it is written; null is the empty text.</summary>
    public static string Of(JsonElement value) => value.ToString();

    public static string Of(JsonElement parent, string key) => parent.TryGetProperty(key, out var value) ? Of(value) : "";
}
