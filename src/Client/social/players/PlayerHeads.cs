using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>A player's portrait in a place of a layout.</summary>
internal static class PlayerHeads
{
    /// <summary>
    /// Made on first use. A player without a portrait of his own shows his general;
    /// one who has neither stays a shadow.
    /// </summary>
    public static UIPlayerAvatarIcon? Show(UIPlayerAvatarIcon? icon, SceneObject place, SelfAvatar? avatar, int card)
    {
        var avatars = SYSPlayerAvatarIconSystem.Instance();
        icon = icon.OrNull() ?? UIManager.Instance().GetPlayerAvatarIcon(place);
        if (avatars.ValidSelfAvatar(avatar))
        {
            icon.OrNull()?.SetData(avatar);
        }
        else if (card > 0)
        {
            icon.OrNull()?.SetData(avatars.GetDefultAvatar(card, (int)EAvatarIconType.EAIT_CARD));
        }
        else
        {
            icon.OrNull()?.SetFakeAvatatIcon("", "", "");
        }

        return icon;
    }
}
