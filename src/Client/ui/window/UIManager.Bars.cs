using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The bars and frames that windows carry.</summary>
public partial class UIManager
{
    private const string TitleBar = "Prefab/UI_Anchor_Title_Prefab";
    private const string TabBar = "Prefab/UI_Anchor_Left_Prefab";

    /// <summary>A title bar with up to three counters.</summary>
    public UITitle? AddTitleToPanel(SceneObject? go, ERewardType eType1, ERewardType eType2, ERewardType eType3, bool notShow)
    {
        var title = LoadInto<UITitle>(go, TitleBar);
        title?.SetTitleType(eType1, eType2, eType3, 0, false, false, 0, 0, 0, notShow);
        return title;
    }

    public SceneObject? GetTitleUI() => Load(TitleBar);

    public UIAnchorLeft? AddAnchorLeftToPanel(SceneObject? go) => LoadInto<UIAnchorLeft>(go, TabBar);
    public SceneObject? GetLeftTabUI() => Load(TabBar);

    public UIAnchorButtom? AddAnchorButtomToPanel(SceneObject? go, UIHelp.HelpItem eType)
    {
        var bar = LoadInto<UIAnchorButtom>(go, "Prefab/UI_Anchor_Buttom_Prefab");
        bar?.SetData(eType);
        return bar;
    }

    public UICommoneWindow1? AddCommonWindow1ToPanel(SceneObject? go, string strTitle, UICommoneWindow1.OnClickButton? kFunClick,
        UICommoneWindow1.OnCloseWindow? kFunClose, ECommonWindowSize eType)
    {
        var frame = LoadInto<UICommoneWindow1>(go, "Prefab/UI_CommonWindows1_Prefab");
        frame?.SetType(strTitle, kFunClick, kFunClose, eType);
        return frame;
    }

    public UICommoneWindow2? AddCommonWindow2ToPanel(SceneObject? go, string strTitle, UICommoneWindow2.OnCloseFunc? kFun1,
        UICommoneWindow2.OnHelpFunc? kFun2, ECommonWindowSize eType)
    {
        var frame = LoadInto<UICommoneWindow2>(go, "Prefab/UI_CommonWindows2_Prefab");
        frame?.SetType(strTitle, kFun1, kFun2, eType, false);
        return frame;
    }

    /// <param name="kUI">The panel that the tab shows.</param>
    public TabData GetTabData(string strName, bool bShowIcon, bool bOpen, int nIndex, SceneObject? kUI) =>
        new() { strName = strName, m_bShowSpecialIcon = bShowIcon, m_bOpen = bOpen, m_nIndex = nIndex, m_kPanel = kUI };

    public TabData GetTabData(string strName, string redpt, bool bShowIcon, bool bOpen, int nIndex, SceneObject? kUI) =>
        new()
        {
            strName = strName,
            redPoint = redpt,
            m_bShowSpecialIcon = bShowIcon,
            m_bOpen = bOpen,
            m_nIndex = nIndex,
            m_kPanel = kUI,
        };

    public TabData GetNewTabData(string strName, bool bShowIcon, bool bOpen, int nbigIndex, int nIndex, SceneObject? kUI) =>
        new()
        {
            strName = strName,
            m_bShowSpecialIcon = bShowIcon,
            m_bOpen = bOpen,
            m_nBigIndex = nbigIndex,
            m_nIndex = nIndex,
            m_kPanel = kUI,
        };

    /// <summary>A tab of two icons in place of a name.</summary>
    public TabData GetTabIconData(string strBaseIonc, string strSelectIcon, bool bOpen) =>
        new() { strBaseIcon = strBaseIonc, strSelectIcon = strSelectIcon, m_bOpen = bOpen };
}
