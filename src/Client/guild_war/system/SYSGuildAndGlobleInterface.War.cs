using Shared;

namespace Client;

/// <summary>What the war on the map knows.</summary>
public partial class SYSGuildAndGlobleInterface
{
    private const uint PenaltyOfALayer = 10;
    private const uint WorstPenalty = 75;

    /// <inheritdoc cref="WarSystem.m_bStageDeploy"/>
    public bool m_bStageDeploy
    {
        get => War.m_bStageDeploy;
        set => War.m_bStageDeploy = value;
    }

    /// <summary>The title of the player's own warrior; 0 for none.</summary>
    public int mCurGuildTitleID => GetWarriorData((int)PlayerData.Instance().GetPlayerID())?.m_iTitleID ?? 0;

    public uint GetIDRed() => War.m_iGuildIDRed;

    public uint GetIDBlue() => War.m_iGuildIDBlue;

    public uint GetIDWin() => War.m_iGuildIDWin;

    public string GetNameRed() => War.m_strNameRed;

    public string GetNameBlue() => War.m_strNameBlue;

    public int GetMyTeamID() => (int)War.m_iMyGuildID;

    public int GetPointRed() => War.m_iPointRed;

    public int GetPointBlue() => War.m_iPointBlue;

    public int GetPerPointRed() => War.m_iPerPointRed;

    public int GetPerPointBlue() => War.m_iPerpointBlue;

    public uint GetTotalMemberRed() => War.m_iTotalMemberRed;

    public uint GetTotalMemberBlue() => War.m_iTotalMemberBlue;

    public int GetMyState() => War.m_iMyState;

    public EActionStateType GetMyStatyType() => War.m_eMyStatyType;

    public int GetMyCityID() => (int)War.m_iMyCityID;

    public uint GetMyBattleCount() => War.m_iMyBattleCount;

    public uint GetBuyCount() => War.m_iBuyCount;

    public uint GetTired() => War.m_iTired;

    /// <summary>What the player's fatigue takes from his army, in per cent.</summary>
    public static uint Penalty => Math.Min(Instance().GetTired() * PenaltyOfALayer, WorstPenalty);

    public uint GetMyKillCount() => War.m_iMyKillCount;

    public uint GetRoundContribution() => War.m_iRoundContribution;

    public int GetTitleID() => War.m_iGuildTitle;

    public uint GetStageEndTime() => War.m_iStageEndTime;

    public int GetBattleDirty() => War.m_nBattleDirty;

    public int GetFeedDirty() => War.m_nFeedDirty;

    public T_SCBattleFeed? GetBattleFeed() => War.m_kBattleFeed;

    public T_PlayerRanking? GetKillRank() => War.PlayerRankInfo;

    public List<T_RewardFeedData> GetRewardFeedList() => War.m_kRewardFeedDataList;

    public List<uint> GetFocusCity() => War.m_lFocusCity;

    public Dictionary<int, T_BattleWarriorData> GetWarriorDataList() => War.m_kWarriors;

    public bool GetInBattleFlag() => War.m_bInBattle;

    public void SetInBattleFlag(bool value) => War.m_bInBattle = value;

    public bool GetMoveFlag() => War.m_bMove;

    public void SetMoveFlag(bool value) => War.m_bMove = value;

    public EGuideState GetPreviewPath() => War.m_ePreviewPath;

    public void SetPreviewPath(EGuideState value) => War.m_ePreviewPath = value;

    public float GetCmdTime() => War.m_fCmdTime;

    public void SetCmdTime(float value) => War.m_fCmdTime = value;

    public float GetLastCmdTime() => War.m_fLastCmdTime;

    public void SetLastCmdTime(float value) => War.m_fLastCmdTime = value;

    public int GetCmdBuilding() => War.m_iCmdBuilding;

    public void SetCmdBuilding(int value) => War.m_iCmdBuilding = value;

    public bool GetFightingWhenEnter() => War.m_bFightingWhenEnter;

    public void SetFightingWhenEnter(bool value) => War.m_bFightingWhenEnter = value;

    public uint GetTargetBuilding() => War.m_iTargetBuilding;

    public void SetTargetBuilding(uint value) => War.m_iTargetBuilding = value;

    public bool GetKickedFlag() => War.m_bKicked;

    public void SetKickedFlag(bool value) => War.m_bKicked = value;

    public uint GetDefenceCity() => War.m_iDefenceCity;

    public void SetDefenceCity(uint value) => War.m_iDefenceCity = value;

    /// <inheritdoc cref="WarSystem.GetBuildingData"/>
    public T_SYSBuildingData? GetBuildingData(int iCityID) => War.GetBuildingData(iCityID);

    public T_BattleWarriorData? GetWarriorData(int iID) => War.GetWarriorData(iID);

    public T_BattleWarriorData? GetWarriorDataByID(int id) => War.GetWarriorData(id);

    public int GetAliveCount(EGuildType type) => War.GetAliveCount(type);

    /// <summary>The building as its table describes it.</summary>
    public WarBuilding? RowOf(int building) => War.RowOf(building);

    public string GetCityName(uint nId) => War.GetCityName(nId);

    public string? GetBuildName(int iCityID) => War.GetBuildName(iCityID);

    /// <summary>The map tells its news itself, and has none for the chat.</summary>
    public ChatMessage? GetChatMsg() => null;

    public string GetTitleNotice() => War.GetTitleNotice();

    public string GetNoticeKillInfo() => War.GetNoticeKillInfo();

    public void ClearNotice() => War.ClearNotice();

    public void SetPlayer(int id, string name, int zhanli, List<int> csvids, List<int> skinids) =>
        War.SetPlayer(id, name, zhanli, csvids, skinids);

    public PlayerInfo? GetPlayer(int id) => War.GetPlayer(id);

    public void RequestFeed(uint iRedID, uint iBlueID) => War.RequestFeed(iRedID, iBlueID);

    public void ReEntryWar() => War.ReEntryWar();

    public void DoCalCulateTotalPoint(int redPoint, int bluePoint, bool isGetBasic) =>
        War.DoCalTotalPoint(redPoint, bluePoint, isGetBasic);

    public EGuildType GetMySide() => War.GetMySide();

    public bool GetJoin() => War.GetJoin();

    /// <summary>The player's side, as far as he is known to be in the war at all.</summary>
    public EGuildType GetGuildType()
    {
        var guilds = SYSGuildBattleSystem.Instance();
        return isInGuildBattle ? (guilds.GuildWarSituation is { } own ? guilds.SideOf(own.guild_id) : EGuildType.EGT_RED)
            : PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_GlobalWarInfo) is null ? EGuildType.EGT_RED : War.GetMySide();
    }

    public uint GetStageFlag(EBattleSytem eType) => Named(eType).m_iStage;

    /// <summary>The war on the map takes the stage too, whichever is named.</summary>
    public void SetStageFlag(uint iStage, EBattleSytem eType) => Named(eType).m_iStage = War.m_iStage = iStage;

    private WarSystem Named(EBattleSytem war) => war switch
    {
        EBattleSytem.EVT_Guild => SYSGuildBattleSystem.Instance(),
        EBattleSytem.EVT_Global => SYSGlobalBattleSystem.Instance(),
        _ => War,
    };

    /// <summary>What a fight against somebody this tired earns on top.</summary>
    public int GetExtraReward(int tired) =>
        isInGuildBattle ? CSVGuildWarReward.Instance().ExtraFor(tired) : CSVGlobalWarReward.Instance().ExtraFor(tired);
}
