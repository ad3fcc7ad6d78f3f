using velmorprotocol;

namespace Client;

/// <summary>A message as the chat keeps it.</summary>
public class ChatMessage(ChatMsg msg)
{
    public ChatMsg m_extraInfo = msg;

    /// <summary>The text as it came; notices are put into words later.</summary>
    public readonly string? Came = msg.strContent;

    public ChatMessage() : this(new ChatMsg()) { }
}
