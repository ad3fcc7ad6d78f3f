/*
 * Loads the portrait prefab and returns the requested UIPortrait component from it. The result is
 * null when the prefab doesn't load or lacks that component, so callers must accept null.
 */
namespace Client;

/// <summary>Makes the widgets that show cards.</summary>
public static class UICardFactory
{
    public static UIPortraitById? GetUIPortraitById() => Portrait<UIPortraitById>();
    public static UIPortraitByGuid? GetUIPortraitByGuid() => Portrait<UIPortraitByGuid>();
    public static UIRemoteCard? GetUIRemoteCard() => null;
    public static UIPlayerCard? GetUIPlayerCard() => null;

    public static UILotteryShow? GetUILotteryCardItem(bool bFlag) => null;

    private static T? Portrait<T>() where T : UIPortrait => TVG.ResourceMgr.SyncLoadResource("Prefab/UIPortrait_Prefab", true, false)?.Get<T>();
}
