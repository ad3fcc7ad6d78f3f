using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// Knows which chests of the campaigns are claimed and where the map stood last,
/// and answers questions about levels.
/// </summary>
public partial class SYSLevelSystem : Singleton<SYSLevelSystem>
{
    private readonly Dictionary<int, int> m_kDicCurChapterIndex = [];
    private int m_nDirtyFlag = -1;
    private int m_nSpeedTuituDirtyFlag = -1;
    private int m_nLastTuiTuType = -1;
    private List<int> m_lnStatus = [];
    private List<bool> m_nSpeedTuituStatus = [];
    private List<bool> m_nMasterTuituStatus = [];

    // Red dots ask for these in every frame.
    private Dictionary<int, int>? _levelCounts;

    private static PlayerData Data => PlayerData.Instance();

    public void Init()
    {
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_TempShop, OnShopEvent);
        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_Level, LevelParser);
        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_Challenge, ChallengeParser);
    }

    public void Exit() => MessageDispatcher.Instance().UnRegeditEventFunc((int)EGameEvent.GE_TempShop, OnShopEvent);

    public void Update()
    {
        if (TakeOverChests())
        {
            TakeOverMasterChests();
        }
    }

    public void OnShopEvent()
    {
        if (Data.GetGameEvent() is { eventtype: (int)EGameEvent.GE_TempShop, intparam: [var first, ..] })
        {
            MessageHelper.Broadcast(MessageName.MN_ClearMoneyState, first);
        }
    }

    public void SetCurLevelIndexByType(int nType, int nIndex) => m_kDicCurChapterIndex[nType] = nIndex;

    /// <summary>The chapter that the map showed last, or -1.</summary>
    public int GetCurLevelIndexByType(int nType) => m_kDicCurChapterIndex.GetValueOrDefault(nType, -1);

    /// <summary>The story leads to its next level, whichever chapter was looked at last.</summary>
    public void ShowNextLevel()
    {
        SetCurLevelIndexByType((int)EGuanQiaType.GQ_Normal, -1);
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_TUITU, 0, 0);
    }

    public void SetLastTuiTuType(int nType) => m_nLastTuiTuType = nType;

    public int GetLastTuiTuType() => m_nLastTuiTuType;

    public int GetMaxLevelIndexByType(int nType) =>
        (_levelCounts ??= CSVLevel.Instance().m_kItems.Values.CountBy(static row => row.nType)
            .ToDictionary()).GetValueOrDefault(nType) - 1;

    public bool IsMasterGuanQia(int nType) => CampaignLevels.IsMaster(nType);

    public bool IsMasterGuanQiaByLevel(int level) => CSVLevel.Instance().GetItem(level) is { } row && IsMasterGuanQia(row.nType);

    public bool IsGlobalBossGuanQia(int nType) => nType == (int)EGuanQiaType.GQ_GlobalBoss;

    public List<int> GetLevelWarriors(int iLevel) => [.. CSVLevel.Instance().GetItem(iLevel)?.Warriors() ?? []];

    public List<int> GetLevelNeutralWarriors(int iLevel) =>
        [.. CSVMasterLevel.Instance().GetItem(iLevel)?.arrExWarriors.Where(static id => id != 0) ?? []];

    public int GetLevelNPCZhanli(int iLevel) => CSVLevel.Instance().GetItem(iLevel)?.EnemyPower() ?? 0;

    /// <summary>Place and tactic of each warrior: x, z and the tactic's id.</summary>
    public List<Vector3> GetLevelStrategyParam(int nCSVID) =>
        [.. CSVStrategy.Instance().PlacesOf(nCSVID).Select(static place => new Vector3(place.X, place.Z, place.Tactic))];

    public List<ResData> GetLevelReward(int nLevelID) => CSVLevel.Instance().GetItem(nLevelID) is not { } level ? [] :
    [
        .. from line in CSVMagicWeaponBag.Instance().m_kItems.Values
           where line.nEntry == level.nDropBagID
           let item = CSVResourceItem.Instance().GetItem(line.nItemID)
           where item is not null
           select SYSInfoSystem.Instance().FormatReward(item.nItemClass, item.nItemType, item.nItemCount),
    ];

    public bool HasGetReward(int nIndex) => m_lnStatus.Contains(nIndex);

    public string GetTuituRewardState(int nMapId) =>
        LastFirst(Chests(ERewardBoxType.ERB_TUITU, nMapId).Select(chest => HasGetReward(chest.nIndex)));

    public string GetMasterTuiTuRewardState(int nMapID) =>
        LastFirst(Chests(ERewardBoxType.ERB_MASTERTUITU, nMapID)
            .Select(chest => HasMastersReward(chest.nIndex)));

    public string GetSpeedTuituRewardState() => LastFirst(m_nSpeedTuituStatus);

    /// <summary>Words the news that somebody has finished a chapter.</summary>
    public bool LevelParser(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = "";
        if (nBroadcastID != (int)EBroadcastType.EB_Level || strParam is not [var player] || intParam is not [var map]
            || CSVLevel.Instance().m_kItems.Values.FirstOrDefault(row => row.nMap == map) is not { } level
            || (EGuanQiaType)level.nType is not (EGuanQiaType.GQ_Normal or EGuanQiaType.GQ_Hell))
        {
            return false;
        }

        var kind = level.nType == (int)EGuanQiaType.GQ_Normal ? ConstString.Lan("LevelNormal") : ConstString.Lan("LevelHero");
        strOutput = ConstString.LanFormat("BroadcastFormatterLevel", player, level.strChapterID, kind);
        return true;
    }

    /// <summary>Words the news that somebody has beaten a challenge's boss.</summary>
    public bool ChallengeParser(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = "";
        if (nBroadcastID != (int)EBroadcastType.EB_Challenge || strParam is not [var player] || intParam is not [var id]
            || CSVLevelBossBattle.Instance().GetItem(id) is not { } battle
            || CSVLevel.Instance().GetItem(battle.nSubLevel5) is not { } level)
        {
            return false;
        }

        strOutput = ConstString.LanFormat("BroadcastFormatterChallenge", player, level.strSectionName);
        return true;
    }

    private static IEnumerable<CSVPhaseReward.Item> Chests(ERewardBoxType kind, int map) =>
        SYSInfoSystem.Instance().GetPhaseRewardCsvItem(kind, map).Select(CSVPhaseReward.Instance().GetItem)
            .OfType<CSVPhaseReward.Item>();

    private bool HasMastersReward(int nIndex) => m_nMasterTuituStatus.ElementAtOrDefault(nIndex - 1);

    private static string LastFirst(IEnumerable<bool> claimed) =>
        string.Concat(claimed.Reverse().Select(static taken => taken ? '1' : '0'));

    /// <summary>False until the server has sent them.</summary>
    private bool TakeOverChests()
    {
        var dirty = Data.GetDataDirtyFlag(DataTypeIndex.DTI_TuituReward);
        if (dirty == m_nDirtyFlag)
        {
            return true;
        }

        var told = Data.GetDataObject<SCTuituRewardAsset>(DataTypeIndex.DTI_TuituReward);
        m_lnStatus = told?.status ?? [];
        if (told is null)
        {
            return false;
        }

        m_nDirtyFlag = dirty;
        MessageHelper.Broadcast(MessageName.MN_TuituReward_Update);
        return true;
    }

    private void TakeOverMasterChests()
    {
        var dirty = Data.GetDataDirtyFlag(DataTypeIndex.DIT_MasterLevel);
        if (dirty != m_nSpeedTuituDirtyFlag
            && Data.GetDataObject<MasterLevelInfo>(DataTypeIndex.DIT_MasterLevel) is { bMirrorRewards: { } speed } told)
        {
            (m_nSpeedTuituStatus, m_nMasterTuituStatus, m_nSpeedTuituDirtyFlag) = (speed, told.bRewards ?? [], dirty);
            MessageHelper.Broadcast(MessageName.MN_TuituReward_Update);
            MessageHelper.Broadcast(MessageName.MN_REFRESHMASTERLEVEL);
        }
    }
}
