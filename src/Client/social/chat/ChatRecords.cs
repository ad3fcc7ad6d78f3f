using velmorprotocol;

namespace Client;

/// <summary>A channel or a private conversation, with its messages from the oldest on.</summary>
public class ChatRecords
{
    public List<ChatMessage> msgList = [];
    public bool beRead;

    /// <summary>The other player in a private conversation, else 0.</summary>
    public int channelID;

    public int channelType;
    public string channelName = "";
    public int nSort;
    public FriendData? kFriendData;
}
