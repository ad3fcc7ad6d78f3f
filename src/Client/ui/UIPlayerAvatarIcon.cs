using Engine;

namespace Client;

/// <summary>A player's picture with its frame.</summary>
public class UIPlayerAvatarIcon : Component
{
    public void SetData(velmorprotocol.SelfAvatar? avatarInfo) => Unfinished.Request();
}
