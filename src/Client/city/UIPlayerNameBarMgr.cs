using Engine;
using Widgets;

namespace Client;

/// <summary>The name bars over the players in the city, made once and lent out.</summary>
public class UIPlayerNameBarMgr : Component
{
    public const int ms_nMaxLen = 51;

    public static UIPlayerNameBarMgr? ms_kInstance;

    [Layout] public SceneObject m_kItem;
    public UIPlayerNameBarItem? m_kStatueItem;
    public UIPlayerNameBarItem? m_kGoldStatueItem;
    public List<UIPlayerNameBarItem> m_kUIItems = [];

    public static UIPlayerNameBarMgr? Instance => ms_kInstance.OrNull();

    /// <summary>The city isn't to be seen.</summary>
    public static bool IsCovered() => UIManager.Instance().AnyNotInListScreenOpen() || Game.Instance()?.IsLoadingScene() == true
        || SYSInfoSystem.Instance().m_bShowSpecialUI;

    /// <summary>Naming it marks it as taken.</summary>
    public UIPlayerNameBarItem? GetFreeNameBar()
    {
        if (m_kUIItems.Find(static i => !i.m_bInUse) is { } free)
        {
            return free;
        }

        DebugEx.LogError("There should be item to be used");
        return null;
    }

    public void Release(UIPlayerNameBarItem kItem)
    {
        kItem.m_bInUse = false;
        kItem.m_kTrans = null;
        kItem.Owner.SetActive(false);
    }

    public void ShowAll(bool bShow) => Owner.SetActive(bShow);

    public UIPlayerNameBarItem GetStatueItem() => m_kStatueItem = m_kStatueItem.OrNull() ?? Make("Statue");

    public UIPlayerNameBarItem GetGoldStatueItem() => m_kGoldStatueItem = m_kGoldStatueItem.OrNull() ?? Make("GoldStatue");

    protected override void OnCreated()
    {
        if (ms_kInstance == null)
        {
            ms_kInstance = this;
        }
        else
        {
            DebugEx.LogError("UIPlayerNameBarMgr is a singleton!?");
        }

        m_kItem.SetActive(false);
        for (int i = 0; i < ms_nMaxLen; i++)
        {
            Make(m_kItem.Name).Owner.SetActive(false);
        }
    }

    protected override void OnEveryFrame()
    {
        FloatingName.NextFrame(Transform);
        bool isCovered = IsCovered();
        foreach (UIPlayerNameBarItem item in m_kUIItems)
        {
            if (item.Owner.Active ? isCovered : item.m_bInUse && !isCovered)
            {
                item.Owner.SetActive(!isCovered);
            }
        }
    }

    private UIPlayerNameBarItem Make(string name)
    {
        SceneObject bar = UITree.Copy(m_kItem.Transform.Parent!.Owner, m_kItem);
        bar.Name = name;
        bar.Transform.LocalScale = m_kItem.Transform.LocalScale;
        bar.SetActive(true);
        UIPlayerNameBarItem item = bar.Get<UIPlayerNameBarItem>()!;
        m_kUIItems.Add(item);
        return item;
    }
}
