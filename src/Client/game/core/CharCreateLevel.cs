using Engine;
using TVG;

namespace Client;

/// <summary>The scene in which a new player makes his character.</summary>
public class CharCreateLevel : Component
{
    protected override void OnFirstFrame()
    {
        if (PlayerData.Instance().GetCharAvatarID() == VelmorDef.INVALID_CHARID)
        {
            ResourceMgr.SyncLoadResource("Prefab/UI_CHAR_CREATE_Prefab", true, false);
        }
    }

    protected override void OnDestroyed() => Game.Instance()?.GetFullscreenBlackFrame()?.SetActive(true);
}
