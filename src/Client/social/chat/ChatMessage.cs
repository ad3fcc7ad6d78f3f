using velmorprotocol;

namespace Client;

/// <summary>A message as the chat keeps it.</summary>
public class ChatMessage(ChatMsg msg)
{
    public ChatMsg m_extraInfo = msg;

    public ChatMessage() : this(new ChatMsg()) { }
}
