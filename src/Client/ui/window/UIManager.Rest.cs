using Engine;
using Shared;

namespace Client;

public partial class UIManager
{
    public UITitle? AddTitleToPanel(SceneObject? go, ERewardType eType1, ERewardType eType2, ERewardType eType3, bool notShow) => null;
    public UIAnchorLeft? AddAnchorLeftToPanel(SceneObject? go) => null;
    public UIAnchorButtom? AddAnchorButtomToPanel(SceneObject? go, UIHelp.HelpItem eType) => null;
    public UICommoneWindow1? AddCommonWindow1ToPanel(SceneObject? go, string strTitle, UICommoneWindow1.OnClickButton? kFunClick, UICommoneWindow1.OnCloseWindow? kFunClose, ECommonWindowSize eType) => null;
    public UICommoneWindow2? AddCommonWindow2ToPanel(SceneObject? go, string strTitle, UICommoneWindow2.OnCloseFunc? kFun1, UICommoneWindow2.OnHelpFunc? kFun2, ECommonWindowSize eType) => null;
    public TabData GetTabData(string strName, bool bShowIcon, bool bOpen, int nIndex, SceneObject? kUI) => new() { strName = strName, m_bShowSpecialIcon = bShowIcon, m_bOpen = bOpen, m_nIndex = nIndex, m_kPanel = kUI };
    public TabData GetNewTabData(string strName, bool bShowIcon, bool bOpen, int nbigIndex, int nIndex, SceneObject? kUI) => new() { strName = strName, m_bShowSpecialIcon = bShowIcon, m_bOpen = bOpen, m_nBigIndex = nbigIndex, m_nIndex = nIndex, m_kPanel = kUI };
    public TabData GetTabIconData(string strBaseIonc, string strSelectIcon, bool bOpen) => new() { strBaseIcon = strBaseIonc, strSelectIcon = strSelectIcon, m_bOpen = bOpen };
    public UIPlayerAvatarIcon? GetPlayerAvatarIcon(SceneObject? kParent) => null;
    public SceneObject? ShowRewardUI(RewardShowData data) => null;
    public bool IsRewardUIOpen() => false;
    public SceneObject? ShowZhanliUpUI(int nCurZhanli, int nNewZhanli) => null;
    public bool IsUIZhanliUpOpen() => false;
    public SceneObject? ShowTip(bool bCancelRoot, bool bNeddPanelDepthAdd) => null;
    public void ShowCommonRewardUI(List<ComRewardPanelData> kPanelData, string strTitle, int nDecorateIndex, MessageName msg, ECommonWindowSize eWindowType) => Unfinished.Request();
    public SceneObject? ShowRewardTexUI(string strPath) => null;
    public UICommonRewardPanel1? GetCommonRewardPanel(SceneObject? kParent) => null;
}
