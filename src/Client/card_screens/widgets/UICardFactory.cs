using Engine;

namespace Client;

/// <summary>Makes the widgets that show cards; with a parent they stand at its origin.</summary>
public static class UICardFactory
{
    private const string Portrait = "Prefab/UIPortrait_Prefab";
    private const string BigCard = "Prefab/UIBigCard_Prefab";

    public static UIPortraitById? GetUIPortraitById() => Make<UIPortraitById>(Portrait, null);
    public static UIPortraitByGuid? GetUIPortraitByGuid() => Make<UIPortraitByGuid>(Portrait, null);
    public static UIRemoteCard? GetUIRemoteCard() => Make<UIRemoteCard>(BigCard, null);
    public static UIPlayerCard? GetUIPlayerCard() => Make<UIPlayerCard>(BigCard, null);

    public static UILotteryShow? GetUILotteryCardItem(bool bSingle)
    {
        var show = Make<UILotteryShow>("Prefab/UI_LotteryCard_Prefab", null);
        show?.Init(bSingle);
        return show;
    }

    public static UIPortraitById PortraitIn(SceneObject parent) => Make<UIPortraitById>(Portrait, parent)!;
    public static UIPortraitByGuid OwnPortraitIn(SceneObject parent) => Make<UIPortraitByGuid>(Portrait, parent)!;
    public static UIRemoteCard RemoteCardIn(SceneObject parent) => Make<UIRemoteCard>(BigCard, parent)!;
    public static UIPlayerCard PlayerCardIn(SceneObject parent) => Make<UIPlayerCard>(BigCard, parent)!;
    public static UISmallCard SmallCardIn(SceneObject parent) => Make<UISmallCard>("Prefab/UISmallCard_Prefab", parent)!;

    internal static T? Make<T>(string path, SceneObject? parent) where T : Component
    {
        var made = TVG.ResourceMgr.SyncLoadResource(path, true, false);
        if (parent != null)
        {
            UIManager.Instance().AddChild(parent, made);
        }

        return made?.Get<T>();
    }
}
