using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Opens and closes the windows, dialogs and popups.</summary>
public class UIManager : Singleton<UIManager>
{
    public FULLSCREENUI m_kLastShowUI;
    public int m_nLasUIParam1;
    public Dictionary<FULLSCREENUI, bool> m_kAutoOpenUIState = [];
    public bool isShowItemID;
    public bool m_bIsMessageOpenOnlyOne;

    public void Init()
    {
    }

    public SceneObject? ShowUI(FULLSCREENUI uiType, bool bHideFrontUI, int nParam1, int nParam2, string? strParam1, string? strParam2) => Unopened(uiType);
    public SceneObject? ShowUI(FULLSCREENUI uiType, int nParam1, int nParam2) => Unopened(uiType);
    public SceneObject? ShowUI(FULLSCREENUI uiType, bool bHideFrontUI, SceneObject? kParent, int nParam1, int nParam2) => Unopened(uiType);
    public void CloseUI(FULLSCREENUI uiType, bool bShowFrontUI) => Unfinished.Request();
    public void CloseUI(FULLSCREENUI uiType) => Unfinished.Request();
    public SceneObject? CreateObj(FULLSCREENUI uiType) => Unopened(uiType);
    public void DestroyObj(FULLSCREENUI uiType) => Unfinished.Request();
    public void SetObjActive(FULLSCREENUI uiType, bool bActive) => Unfinished.Request();
    public void ClearUI() => Unfinished.Request();
    public void SetLastShowUI() => Unfinished.Request();
    public void SetLastUIParams(int nParam) => m_nLasUIParam1 = nParam;
    public void ControlMainCamera() => Unfinished.Request();
    public void ControlFullScreenBlackFrame() => Unfinished.Request();
    public FULLSCREENUI GetStackTopUIType() => FULLSCREENUI.UI_NONE;
    public SceneObject? GetStackTopUIObj() => null;
    public SceneObject? GetUIObject(FULLSCREENUI uiType) => null;
    public bool IsUIOpen(FULLSCREENUI uiType, bool checkActive) => false;
    public bool IsUIOpened(FULLSCREENUI uiType) => false;
    public bool IsUIStackIn(FULLSCREENUI uiType) => false;
    public bool AnyFullSceenUIOpen() => false;
    public bool AnyNotInListScreenOpen() => false;
    public bool AnyNotFullUIIsOpen() => false;
    public SceneObject? GetTopUI() => null;
    public bool IsNoneFULLSCREENUI(int nParam) => (uint)nParam > 228;
    public void SetFullScreenUIConfig(int eType, bool bFlag, int nIndex) => Unfinished.Request();
    public SceneObject? AddChild(SceneObject? parent, SceneObject? child) => child;
    public void SetDepth(SceneObject? go, int depth) => Unfinished.Request();
    public int GetDepth(SceneObject? go) => 0;
    public void AddDepth(SceneObject? kFront, SceneObject? kNew) => Unfinished.Request();
    public void SetUICustomWidget(SceneObject? go, int depth) => Unfinished.Request();
    public void SetWidgetSize(SceneObject? kGo, int width, int height) => Unfinished.Request();
    public void SetGray(SceneObject? go, bool gray) => Unfinished.Request();
    public void SetWidgetGray(SceneObject? go, bool gray) => Unfinished.Request();
    public void SetSceneObjectGray(SceneObject? go, bool bGray) => Unfinished.Request();
    public void SetGrayAndInteractable(SceneObject? go, bool gray) => Unfinished.Request();
    public void AdjustUIDraggablePanel(SceneObject? dp, SceneObject? grid, float fDefautGridPos) => Unfinished.Request();
    public void DestroySceneObject(SceneObject? obj, Action? callback) => Unfinished.Request();

    public UITitle? AddTitleToPanel(SceneObject? go, ERewardType eType1, ERewardType eType2, ERewardType eType3, bool notShow)
    {
        Unfinished.Request();
        return null;
    }

    public UIAnchorLeft? AddAnchorLeftToPanel(SceneObject? go)
    {
        Unfinished.Request();
        return null;
    }

    public UIAnchorButtom? AddAnchorButtomToPanel(SceneObject? go, UIHelp.HelpItem eType)
    {
        Unfinished.Request();
        return null;
    }

    public UICommoneWindow1? AddCommonWindow1ToPanel(SceneObject? go, string strTitle, UICommoneWindow1.OnClickButton? kFunClick, UICommoneWindow1.OnCloseWindow? kFunClose, ECommonWindowSize eType)
    {
        Unfinished.Request();
        return null;
    }

    public UICommoneWindow2? AddCommonWindow2ToPanel(SceneObject? go, string strTitle, UICommoneWindow2.OnCloseFunc? kFun1, UICommoneWindow2.OnHelpFunc? kFun2, ECommonWindowSize eType)
    {
        Unfinished.Request();
        return null;
    }

    public TabData GetTabData(string strName, bool bShowIcon, bool bOpen, int nIndex, SceneObject? kUI) => new() { strName = strName, m_bShowSpecialIcon = bShowIcon, m_bOpen = bOpen, m_nIndex = nIndex, m_kPanel = kUI };
    public TabData GetNewTabData(string strName, bool bShowIcon, bool bOpen, int nbigIndex, int nIndex, SceneObject? kUI) => new() { strName = strName, m_bShowSpecialIcon = bShowIcon, m_bOpen = bOpen, m_nBigIndex = nbigIndex, m_nIndex = nIndex, m_kPanel = kUI };
    public TabData GetTabIconData(string strBaseIonc, string strSelectIcon, bool bOpen) => new() { strBaseIcon = strBaseIonc, strSelectIcon = strSelectIcon, m_bOpen = bOpen };
    public UICommonButton? GetCommonButton(SceneObject? kParent) => null;
    public UICommonButton? GetCommonButton(SceneObject? kParent, Vector3 vec) => null;
    public UIPlayerAvatarIcon? GetPlayerAvatarIcon(SceneObject? kParent) => null;

    public SceneObject? ShowConfirmAskUI()
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowConfirmAskUI(string strAskDesc)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowConfirmAskUI(string strAskDesc, string strBtnText, UIMessageBoxConfirm.OnConfirm? FuncConfirm)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowConfirmAskUI(string strAskDesc, UIMessageBoxConfirm.OnConfirm? FuncConfirm, UIMessageBoxConfirm.OnCancel? FuncCancel)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowConfirmAskUI(string strAskDesc, string strBtnText, UIMessageBoxConfirm.OnConfirm? FuncConfirm, UIMessageBoxConfirm.OnCancel? FuncCancel, string strBtnCance, UIMessageBoxConfirm.OnClose? FuncClose)
    {
        Unfinished.Request();
        return null;
    }

    public bool IsConfirmAskUIOpen() => false;
    public void OnCloseConfirmAskUI() => Unfinished.Request();

    public SceneObject? ShowMessageUI(string strMessage, MessageBoxType type)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowMessageUI(string strMessage, UIMessageBox.OnExternMsgBtnClick? kExterFunc)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowMessageUI(string strMessage, UIMessageBox.OnExternMsgBtnClick? kExterFunc, string strExternText, MessageBoxType type)
    {
        Unfinished.Request();
        return null;
    }

    public bool IsMessageUIOpen() => false;
    public void OnCloseMessageUI() => Unfinished.Request();

    public SceneObject? ShowMessageUIOnlyOne(string strMessage, UIMessageBox.OnExternMsgBtnClick? kExterFunc, string strExternText, MessageBoxType type)
    {
        Unfinished.Request();
        return null;
    }

    public void OnCloseMessageUIOnlyOne() => Unfinished.Request();
    public void ShowNoticeUI(string strContent, int nType) => Unfinished.Request();

    public SceneObject? ShowInputUI(SceneObject? kParent, string strTitle, string strDefaultNotice, Func<string, int, int, string>? kFuncCheck, Action<string>? FuncConfirm, Action? FuncCancel, int nMin, int nMax, ERewardType eType, int nPrice, Func<string>? FuncRandom, bool isShowDefault)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowRewardUI(RewardShowData data)
    {
        Unfinished.Request();
        return null;
    }

    public bool IsRewardUIOpen() => false;

    public SceneObject? ShowZhanliUpUI(int nCurZhanli, int nNewZhanli)
    {
        Unfinished.Request();
        return null;
    }

    public bool IsUIZhanliUpOpen() => false;

    public SceneObject? ShowTip(bool bCancelRoot, bool bNeddPanelDepthAdd)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowWeaponTip()
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowWeaponSpiritTip()
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowCommonRewardTip()
    {
        Unfinished.Request();
        return null;
    }

    public void ShowKungfuCardTip(int nCsvID, bool bSingle) => Unfinished.Request();
    public void ShowCommonRewardUI(List<ComRewardPanelData> kPanelData, string strTitle, int nDecorateIndex, MessageName msg, ECommonWindowSize eWindowType) => Unfinished.Request();
    public void ShowMovie(string path, bool bCanClose, Action? callback, object? callback_parmas) => Unfinished.Request();
    public void ShowUseGoodsPanelUI(SceneObject? kParent, string label, ERewardType eType, int nSubType, int count) => Unfinished.Request();

    public bool ShowBuyGoodsUI(SceneObject? kParent, ERewardType eType, int nSubType, int nBuyCount)
    {
        Unfinished.Request();
        return false;
    }

    public SceneObject? GetUIAnn() => null;
    public SceneObject? GetLoadingUI() => null;
    public SceneObject? GetChatMiniPanel(SceneObject? kParent) => null;
    public SceneObject? GetGeneralTeamChatMiniPanel(SceneObject? kParent) => null;
    public SceneObject? GetChatFaceSelect() => null;
    public UIComRank? GetComRankUI(SceneObject? kParent) => null;
    public UIScript? GetGlobalBossBlood(SceneObject? kParent) => null;
    public void JumpToNewUI(int id) => Unfinished.Request();
    public void ShowUIByActivity(int nActivity) => Unfinished.Request();
    public void ShowUIByParams(int nParam1, int nParam2, List<int>? kParam) => Unfinished.Request();
    public void EnterGuild(bool checkFullUI) => Unfinished.Request();
    public void ShowCardShopUI(ECardShopType eType) => Unfinished.Request();

    public UICardAdvance? ShowCardAdvance()
    {
        Unfinished.Request();
        return null;
    }

    public UICardDetail? ShowCardDetail()
    {
        Unfinished.Request();
        return null;
    }

    public void OpenCardOperationUI(List<int> guid_list, int index) => Unfinished.Request();

    public SceneObject? ShowSelectCardUI(SceneObject? kFront)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowSimpleSelectCardUI(SceneObject? kFront)
    {
        Unfinished.Request();
        return null;
    }

    public void OnCloseSelectCardUI() => Unfinished.Request();
    public bool IsCardSelectUIOpen() => false;
    public void CloseWeaponSelectUI() => Unfinished.Request();
    public void OnCloseFriendList() => Unfinished.Request();

    public SceneObject? ShowDefeatUI()
    {
        Unfinished.Request();
        return null;
    }

    public void CloseDefeatUI() => Unfinished.Request();
    public void CloseDefeatUI(bool bFrontUI) => Unfinished.Request();
    public void CloseAdventureUI(velmorprotocol.SCAdventureResult? kResult) => Unfinished.Request();

    public SceneObject? ShowLevelInfoUI()
    {
        Unfinished.Request();
        return null;
    }

    public void CloseLevelInfo() => Unfinished.Request();

    public SceneObject? ShowRepeatResult()
    {
        Unfinished.Request();
        return null;
    }

    public void ShowEquipmentRepeatResult(List<RepeatResultData> data) => Unfinished.Request();
    public void CloseRepeatResult() => Unfinished.Request();

    public SceneObject? ShowAutoFightResultUI(string strTitle, Action? FuncConfirm, Action? FuncAuto)
    {
        Unfinished.Request();
        return null;
    }

    public void ShowKakaoFlaunt(string key, string message, string tempid, byte[] pic) => Unfinished.Request();
    public void ShowCupTeam() => Unfinished.Request();

    public SceneObject? ShowTeamBattleUI()
    {
        Unfinished.Request();
        return null;
    }

    public void CloseTeamBattleUI() => Unfinished.Request();
    public bool GetTeamBattleFlag() => false;

    public SceneObject? ShowWaitingTime()
    {
        Unfinished.Request();
        return null;
    }

    public void CloseTeamBattleWaitingUI() => Unfinished.Request();
    public bool GetTeamBattleWaitingFlag() => false;

    public SceneObject? ShowGeneralTeamMainUI(SceneObject? kParent, int nParam1, int nParam2)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowTeamFightChat()
    {
        Unfinished.Request();
        return null;
    }

    public void SetChatUIOpenFlag(bool flag) => Unfinished.Request();
    public bool GetChatUIOpenFlag() => false;

    public UINPCTalk? ShowNpcTalk()
    {
        Unfinished.Request();
        return null;
    }

    public UILotteryStone? ShowLotteryStoneUI(SceneObject? kParent)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowSelectWeaponUI()
    {
        Unfinished.Request();
        return null;
    }

    public void OpenFormationFight(int left, int right) => Unfinished.Request();

    public SceneObject? ShowRewardTexUI(string strPath)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowFriendList()
    {
        Unfinished.Request();
        return null;
    }

    public string GetButtonTex(EButtonBgType eType, EButtonState eState) => "";
    public void DestroyGameObject(SceneObject? obj, Action? callback) => Unfinished.Request();

    public SceneObject? ShowResProduceMangerUI(int index)
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowResProduceFightUI()
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowResProduceDefendUI()
    {
        Unfinished.Request();
        return null;
    }

    public SceneObject? ShowResProduceTaskUI()
    {
        Unfinished.Request();
        return null;
    }

    private static SceneObject? Unopened(FULLSCREENUI uiType)
    {
        Unfinished.Request($"{nameof(ShowUI)}({uiType})");
        return null;
    }

    public UINormalSliderBox? GetNormalSliderBoxUI(SceneObject? kParent) => null;
    public UIWeaponOperation? GetUIWeaponOperation(SceneObject? kParent) => null;
    public UIWarFactory? GetWarFactoryUI() => null;
    public SceneObject? GetCommonVSUI() => null;
    public SceneObject? GetUnitSkillUI() => null;
    public SceneObject? GetChangePlanUI() => null;
    public SceneObject? GetFriendSelectUI() => null;
    public SceneObject? GetCommonFriendList() => null;
    public void SetButtonState(UIPicture? tex, EButtonBgType eType, EButtonState eState) => Unfinished.Request();
    public void ShowCardTraining() => Unfinished.Request();
    public UICommonRewardPanel1? GetCommonRewardPanel(SceneObject? kParent) => null;
    public SceneObject? GetAnswerPanel(SceneObject? kParent) => null;
    public SceneObject? GetJigsawPanel(SceneObject? kParent) => null;
    public SceneObject? GetPlayerReturnCDKeyPanel(SceneObject? kParent) => null;
    public SceneObject? GetRuneSmritiPanel(SceneObject? kParent) => null;
    public void OnShowStoreUI(int nParam1, int nParam2, List<int> kList) => Unfinished.Request();
}
