using Engine;

namespace Client;

/// <summary>A player's picture with its frame.</summary>
public class UIPlayerAvatarIcon : Component
{
    public void SetData(velmorprotocol.SelfAvatar? avatarInfo) => Unfinished.Request();

    public void SetFakeAvatatIcon(string strHead, string strFrame, string strEffect) => Unfinished.Request();
}
