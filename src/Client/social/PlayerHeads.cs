using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>A player's portrait in a place of a layout.</summary>
internal static class PlayerHeads
{
    /// <summary>Made on first use. Without a portrait of his own a player shows his general.</summary>
    public static UIPlayerAvatarIcon? Show(UIPlayerAvatarIcon? icon, SceneObject place, SelfAvatar? avatar, int card)
    {
        var avatars = SYSPlayerAvatarIconSystem.Instance();
        icon = icon.OrNull() ?? UIManager.Instance().GetPlayerAvatarIcon(place);
        icon.OrNull()?.SetData(avatars.ValidSelfAvatar(avatar) ? avatar : avatars.GetDefultAvatar(card, (int)EAvatarIconType.EAIT_CARD));
        return icon;
    }
}
