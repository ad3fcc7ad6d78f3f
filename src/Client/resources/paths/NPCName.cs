/*
 * Lists the template names of city people and of a few objects, such as a portal effect and a gift
 * box, as bare names without a folder, so a caller has to know where they lie.
 */
namespace ResourcePaths;

/// <summary>Templates of city people.</summary>
public static class NPCName
{
    public const string NPC_HANXIANDI = "hanxiandi_prefab";
    public const string NPC_ZHANGRANG = "zhangrang_prefab";
    public const string NPC_HETUI = "hetui_prefab";
    public const string NPC_WANGWEIFENG = "wangweifeng_prefab";
    public const string NPC_WANGYUYAN = "wangyuyan_prefab";
    public const string NPC_PORTALFX = "PortalFx_prefab";
    public const string NPC_ROBOT = "robot_prefab";
    public const string NPC_SHANGREN = "shangren_prefab";
    public const string NPC_HETAIHOU = "hetaihou_prefab";
    public const string GIFT_BOX = "Item_GiftBox";
}
