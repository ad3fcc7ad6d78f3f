using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The player information hub: notices, resources, names, power levels and reports.</summary>
public class SYSInfoSystem
{
    public enum SdkGameEvent { Create, Login, LvUp }
    public enum EExpandType { EET_WEAPON, EET_RUNE, EET_COUNT }

    public static SYSInfoSystem? s_kInstance;
    public bool bBuyWithoutCheckOfClient;
    public bool bFistTimeGetCharInfo;
    public bool bFirstLogin = true;
    public bool m_bFirstLogin;
    public bool m_bShowSpecialUI;
    public bool m_bInteredGift;
    public bool m_bSDKLogin;
    public bool m_bToolBarState;
    public int m_iMaxJunLinLimit = 60;
    public HotUpdataType m_iHotUpdateNecessary;

    public int NHotReminderTips { get; set; }

    public static SYSInfoSystem Instance() => s_kInstance ??= new SYSInfoSystem();

    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit() => s_kInstance = null;
    public void AddUIMessageNotice(string str, MessageBoxType type) => Unfinished.Request();
    public void AddUIRewardNotice(string content, string res, int count) => Unfinished.Request();
    public void SetCanShowRewardNotice(bool show) => Unfinished.Request();
    public void AddGuideNotice(string strTexPath, string strName, string strContent, string strVoicePath) => Unfinished.Request();
    public void SetGuideNoticeFlag(bool flag) => Unfinished.Request();
    public bool GetGuideNoticeFlag() => false;
    public void AskHotUpdate() => Unfinished.Request();
    public void OnMyAssetDataUpdate() => Unfinished.Request();
    public Dictionary<string, string>? GetCrashReportInfo(EClientLogType eType) => null;

    /// <summary>The device as the platform names it.</summary>
    public string GetMacInfo() => Game.Instance()?.GetSdk()?.CallSdkMethodReturnString("TVGSdkIDFAOrIMEI") is { Length: > 0 } id ? id : "STUMB";

    public void AddBtnCount(EBtnClickCount eType) => Unfinished.Request();
    public void ShowDebugInfo(string strContent) => Unfinished.Request();
    public bool ResetShowEvaluteUI() => false;
    public void SetFirstLogin(bool flag) => bFirstLogin = flag;
    public bool IsOpened(int limitIndex, bool getOpenFlag) => false;
    public string GetSystemOpenDesc(int nIndex) => "";
    public bool IsDLXsdktype() => false;
    public bool IsRegionLanguage(int nLanguage) => false;
    public int GetAssetDirty() => 0;
    public ulong GetOrderTime() => 0;
    public bool GetFirstRecharge() => false;
    public int GetMoney() => 0;
    public int GetCardSoul() => 0;
    public int GetGoldKey() => 0;
    public int GetSilverKey() => 0;
    public int GetMilitaryOrder() => 0;
    public int GetTechPower() => 0;
    public int GetFreeLotteryCount() => 0;
    public int GetGodLotteryValue() => 0;
    public int GetGodTicketValue() => 0;
    public int GetMaxZhanli() => 0;
    public int GetMyZhanLi() => 0;
    public int GetZhanliLevel() => 0;
    public int GetZhanliLevel(int iZhanli) => 0;
    public string GetZhanliTitle(int iZhanli) => "";
    public string GetZhanliLevelTitle(int iZhanliLevel) => "";
    public string GetMyZhanliLevelTitle() => "";
    public string ZhanliLevelTitle(int zhanli) => "";

    public bool GetNextLevelZhanli(int iZhanli, out int nZhanliMin, out int nZhanliMax)
    {
        nZhanliMin = 0;
        nZhanliMax = 0;
        return false;
    }

    public void UpdateZhanli() => Unfinished.Request();
    public string GetResourceName(ERewardType eType, int subType, int nCardParam1, int nCardParam2) => "";
    public string GetResourceDesc(int nType, int nParam1) => "";
    public string GetCommonResConsumeDesc(int nType, int nParam1) => "";
    public string GetResourceTextureName(ERewardType eType, int nTextureType, int iSubType, int nParam1) => "";
    public int GetResourceNum(ERewardType eType, int nParam1) => 0;
    public int GetResourceNumByType(ERewardType eType) => 0;
    public string CheckResource(int nNeedNum, ERewardType eType, int nParam1) => "";
    public Shared.CSVResources.Item? GetCSVResourcesItem(int nType, int nSubType) => null;
    public Shared.CSVRewardSourceType.Item? GetSourceTypeItem(int eType) => null;
    public int GetResRareFx(int nClass, int nSub) => 0;
    public string GetResIconRareFxPath(int rare) => "";
    public List<TipData> GetResSourceList(ERewardType eType, int nSubType) => [];
    public List<TipData> GetResSourceList(int nType, int nSubType) => [];
    public bool IsSpecialResource(ERewardType iResType) => false;
    public bool HaseExpiredRes() => false;
    public ulong GetResLimitEndTime(int iResClass, int iResType) => 0;
    public ResData FillResData(string strData) => new();
    public ResData FillResData(ERewardType eType, int nParam, int nCount) => SetNewResData(eType, nParam, 0, nCount);
    public ResData SetNewResData(ERewardType eType, int nID, int nParam, int nCount) => new() { eType = eType, kParam = [nID, nParam], nCount = nCount };
    public ResData FormatReward(int strType, string strParam, int strCount) => new();
    public List<ResData> GetDropBagReward(int nBagID, int nMaxRune) => [];
    public List<ResData> FillMailAttachment(int nMailId) => [];
    public UIResIcon? GetResIcon() => TVG.ResourceMgr.SyncLoadResource("Prefab/UIResIcon_Prefab", true, false)?.Get<UIResIcon>();
    public UIResItem? GetResItem() => TVG.ResourceMgr.SyncLoadResource("Prefab/UIResItem_Prefab", true, false)?.Get<UIResItem>();
    public UISmallMessage? GetSmallMsg() => TVG.ResourceMgr.SyncLoadResource("Prefab/UI_MessageSmall_Prefab", true, false)?.Get<UISmallMessage>();
    public UIZhanliTitle? GetZhanliItem() => TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Zhanli_Prefab", true, false)?.Get<UIZhanliTitle>();

    public UIRewardBox? ShowRewardBoxInfo(List<ResData> kList, string title, bool showRareFx, bool autoClose)
    {
        Unfinished.Request();
        return null;
    }

    public void ShowRewardBoxInfo(velmorprotocol.SCNormalRewardInfo? data) => Unfinished.Request();
    public NoticeInfo? SingleNoticeInfo(ResData? data) => null;
    public void ShowNoticeInfo(NoticeInfo? objInfo, string titleStr) => Unfinished.Request();
    public TipTextData GetNormalTextData(string strTitle, string strContent) => new() { eType = ETipType.ETT_Text, strTitle = strTitle, strContent = strContent };
    public TipTextData GetCardSkillDesc(Card? kCard) => new() { eType = ETipType.ETT_Skill };
    public TipTextData GetPassiveSkillDesc(int nId, Card? kCard) => new() { eType = ETipType.ETT_Skill };
    public string? GetPassiveSkillDesc(int guid, int skillid) => null;
    public string SetColor(string strContent, ETextColor eType) => strContent;
    public string GetChineseNum(int nNum) => "";
    public string GetCommonChapterAndLevelName(int nId, bool bChapterOnly) => "";
    public string GetCommonSpriteBgName(ECommonSpriteBgType eType, bool bSelect) => "";
    public string FormatFullTime(int nHour, int nMinute, int nSecond) => $"{nHour:D2}:{nMinute:D2}:{nSecond:D2}";
    public string CheckContent(string strContent, int nMin, int nMax) => "";
    public int GetNameLimit(int nType) => nType == 0 ? 2 : Game.Instance()!.Data!.GetCurrentLanguage(true) is ELanguage.en or ELanguage.th or ELanguage.vi ? 12 : 8;
    public int GetTimeSpanOffset() => 0;
    public ulong GetDateTimeAtServerTimeZone(DateTime date) => 0;
    public int GetSubtracDay(long time1, long time2) => 0;
    public float GetComOffsetX(bool bLeft) => 0;
    public float GetCommOffset(bool bLeft, bool bLimit) => 0;
    public float GetMaxScreenWidthOffset() => 0;
    public List<(int Id, int Count)> GetDisanxiPieceData() => [];
    public List<(int Id, int Count)> GetChaoFanPieceData() => [];
    public string GetLoadingDesc() => "";
    public int GetLoadingIndex() => 1;
    public bool IsHideAllThingsAboutProgress() => false;
    public System.Text.RegularExpressions.Regex GetRegex() => new(@"[\s""'?|*/\[\]]+");
    public void SetCreateCharName(string strName) => Unfinished.Request();
    public void AdjustBackgroundImage(SceneObject? bg) => Unfinished.Request();
    public void SetAnchorAlign(SceneObject? obj, int alignment, bool bForBG) => Unfinished.Request();
    public string GetLocalRegionServerName(int nServerId) => "";
    public string GetAllRegionServerName(int nServerId) => "";
    public int GetBagLimit(EExpandType eType) => 0;
    public bool GetDecomposeFlag(ERewardType eReward, FULLSCREENUI eUIType) => false;
    public void SetDecomposeFlag(bool bFlag, ERewardType eReward, FULLSCREENUI eUIType) => Unfinished.Request();
    public List<int> GetPhaseRewardCsvItem(ERewardBoxType eType, int nId) => [];
    public bool GetShared() => false;
    public bool GetInvited() => false;
    public int GetShareIndex() => 0;
    public int GetInviteIndex() => 0;
    public bool SetSocialShareType(int hideType, int shareType) => false;
    public int[] GetSocialShareType() => [0, 0];
    public bool CanSocialShare() => false;
    public void SubmitPlayerInfo(SdkGameEvent gameEvent, int nZhanli) => Unfinished.Request();
    public void SDKTrackEventIOStory(int nId) => Unfinished.Request();
    public void SDKTrackEventIOZhanliLevel(int newLevel, int oldLevel) => Unfinished.Request();
    public void AddNotice(int iRewardType, int iRewardValue, int iRewardSourceType, int iRewardSubClass) => Unfinished.Request();
    public void AddNoticeObj(NoticeInfo? info) => Unfinished.Request();
    public void AddConfirmObj(ConfirmAskInfo? info) => Unfinished.Request();
    public void ClearConfirmList() => Unfinished.Request();
    public void AddClientLog(EClientLogType type, string text) => Unfinished.Request();
    public ELevel GetLastScene() => default;
    public void SetLastScene(ELevel eLevel) => Unfinished.Request();
    public int GetSmritiReel() => -1;
    public int GetBlood() => 0;
    public int GetNewResources(ERewardType eType, int nSubType) => 0;
    public stValueGroup GetRewResourceGroup(ERewardType eType) => new();
    public bool IsEnoughResourceCount(int nNeedCount, ERewardType eType, int nSubType, bool showTip) => false;
    public bool IsResourceEnough(string strCost) => false;
    public bool CheckResourceSpace(ERewardType eType, int nCount) => true;
    public bool IsResCanBuyInShop(ERewardType eType, int nSubType) => false;
    public ResData? GetResDataByCSVResourceItem(int nId) => null;
    public List<ResData> GetComRewardResData(string strRewardParam1, string strRewardParam2, string strRewardParam3) => [];
    public EActivityrRewardState GetComRewardState(int nCurCount, int nNeedCount, bool bReward, int nType) => EActivityrRewardState.EABT_NONE;
    public TipRewardsData GetNormalRewardsData(string strTitle, string strContent, List<ResData> kList) => new() { strTitle = strTitle, strContent = strContent, kListData = kList };
    public string FormartResDataToString(ResData? data) => "";
    public string GetNeedResourceNumStringFromat(int nNeed, ERewardType eType, int nParam1) => "";
    public string GetResourceNumDesc(string strReward) => "";
    public string GetResourceTextureBorder(ERewardType eType, int nSubType) => "";
    public SceneObject? GetResRareFxObj(int nType) => null;
    public string GetCharBigTexName(int avatar) => "";
    public string GetCharBigHeadTexName(int avatar) => "";
    public string GetHeadSprite(int iAvatarID) => "";
    public string GetFormatTextByLimitLength(string text, int n) => text.Length > n ? text[..n] + "..." : text;
    public List<int> FilterSameTypePassiveSkill(List<int> list) => [.. list];
    public List<NoticeInfo> GetBattleResultNoticeList() => [];
    public void ClearBattleResultNoticeList() => Unfinished.Request();
    public void SetAutoFightAnimationPlaying(bool flag) => Unfinished.Request();
    public velmorprotocol.EquipmentResourceAsset? GetEquipmentResAsset() => null;
    public int GetEquipmentAssetFlag() => 0;
    public int GetZhanliByLevel(int nLevel) => 0;
    public void RefreshObj(SceneObject? go) => Unfinished.Request();

    public static void SetWidgetSize(UIWidget? widget, int x, int y)
    {
        if (widget == null)
        {
            DebugEx.LogError("SetWidgetSize - UIWidget is null !");
            return;
        }

        (widget.width, widget.height) = (x, y);
    }

    public bool m_bHasExtraInherit;

    public void UpdataConfirmInfo() => Unfinished.Request();

    public void ResolveParameterOfPassiveSkillDesc(CSVPassiveSkill.Item? item, out string desc)
    {
        desc = "";
    }

    public ResData? SetNewResIconData(string strBorder, string strIcon, string strText1, string strText2, ERewardType eType) => null;
    public void ShowDelaryRewardMsg() => Unfinished.Request();
    public CSVBagExpansionConfig.Item? FindNextConfig(EExpandType eType) => null;
    public string GetInherit() => "";
    public bool IsSmarketOpen(int id) => false;
    public void OnReqInherit(string code) => Unfinished.Request();
    public void RequestExpand(int id) => Unfinished.Request();
    public ResData? GetBookResData(int nBookID) => null;
    public string GetNumSet02Atlas(int digit) => "";
    public string GetComRewardTitle(EComSystemType eSysType, int nType, int nCurCount, int nNeedCount, int nParam1, int nParam2) => "";
    public List<ComRewardPanelData> GetPlayerReturnComRewardPanelData() => [];
    public int GetLotLuckPoint() => 0;
    public void ChangeBuyWithoutCheckOfClientState() => Unfinished.Request();

    public TipTextData? GetEquipmentTextData() => null;
    public TipTextData? GetEvclusiveDesc(CSVMagicWeaponFormula.Item? kItem) => null;
}
