/*
 * Takes the default channel and the channel list, and passes both calls to Unfinished.Request.
 */
using Shared;

namespace Client;

/// <summary>The chat window.</summary>
public class UIChat : UIScriptBase
{
    public void SetDefaultChannel(EChatMsgType eType, velmorprotocol.FriendData? kData) => Unfinished.Request();
    public void SetChannelList(List<EChatMsgType> kList) => Unfinished.Request();
}
