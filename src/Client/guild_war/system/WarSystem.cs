using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// A war on the map of twelve buildings, as the server has told it. Guilds fight one kind and rooms the other; here a room
/// counts as a guild. Screens and the map ask <see cref="SYSGuildAndGlobleInterface"/>, which knows the war that is shown.
/// </summary>
public abstract partial class WarSystem
{
    public const int m_siCityCount = 12;

    /// <summary>Seconds for which a leader's command marks its building.</summary>
    public const float CmdValidTime = 120;

    /// <summary>The side of somebody who has none.</summary>
    public const uint NoSide = 99999999;

    public readonly Dictionary<int, T_SYSBuildingData> m_kBuildInfoList = [];
    public readonly Dictionary<int, T_BattleWarriorData> m_kWarriors = [];
    public readonly Dictionary<int, PlayerInfo> m_kPlayers = [];
    public readonly List<uint> m_lFocusCity = [];
    public readonly MapDoor Door = new();

    /// <summary>What the player has earned in this round.</summary>
    public readonly List<T_RewardFeedData> m_kRewardFeedDataList = [];

    public T_PlayerRanking? PlayerRankInfo;
    public T_SCBattleFeed? m_kBattleFeed;

    /// <summary>The server and the guild whose war was asked for last.</summary>
    public uint m_nReqServerID;
    public uint m_nReqGuildID;

    public uint m_iRoundID;
    public uint m_iStage;
    public uint m_iStageEndTime;

    public string m_strNameRed = "";
    public string m_strNameBlue = "";
    public uint m_iGuildIDRed;
    public uint m_iGuildIDBlue;
    public uint m_iServerIDRed;
    public uint m_iServerIDBlue;
    public uint m_iTotalMemberRed;
    public uint m_iTotalMemberBlue;

    /// <summary>0 while they fight.</summary>
    public uint m_iGuildIDWin;
    public uint m_iGuildIDLose;

    public uint m_iMyGuildID = NoSide;

    /// <summary>0 while the player's warrior is on his way.</summary>
    public uint m_iMyCityID;

    public int m_iMyState = -1;
    public EActionStateType m_eMyStatyType;
    public int m_iGuildTitle;
    public uint m_iMyKillCount;
    public uint m_iMyBattleCount;
    public uint m_iBuyCount;
    public uint m_iTired;
    public uint m_iTargetBuilding;

    /// <summary>The player has given an order in this round.</summary>
    public bool m_bStageDeploy;

    /// <summary>Where the player was put before the battle.</summary>
    public uint m_iDefenceCity;

    public bool m_bKicked;
    public bool m_bFightingWhenEnter;
    public uint m_iRoundContribution;

    /// <summary>Taken from the server once a round, then moved on by each reward that the player sees.</summary>
    public uint m_iShowRoundContribution;
    public bool m_bShowRoundContributionInit;

    /// <summary>
    /// The leader's own command: its building until the server has confirmed it,
    /// and when he gave it and the one before.
    /// </summary>
    public int m_iCmdBuilding;
    public float m_fCmdTime;
    public float m_fLastCmdTime;

    public bool m_bInit;

    /// <summary>The map is open or being opened.</summary>
    public bool m_bInBattle;

    /// <summary>The camera is moving by itself.</summary>
    public bool m_bMove = true;

    public EGuideState m_ePreviewPath = EGuideState.Over;

    private const int ADay = 86400;

    public int m_nBattleDirty { get; set; }

    public int m_nFeedDirty { get; set; }

    /// <summary>The channel of chat in which those who fight together talk.</summary>
    protected abstract EChatMsgType Channel { get; }

    private static uint OwnId => PlayerData.Instance().GetPlayerID();

    public T_BattleWarriorData? GetWarriorData(int iID) => m_kWarriors.GetValueOrDefault(iID);

    /// <param name="iCityID">-1 for the building that is selected on the map.</param>
    public T_SYSBuildingData? GetBuildingData(int iCityID) =>
        m_kBuildInfoList.GetValueOrDefault(iCityID == -1 ? SYSGuildAndGlobleInterface.Instance().m_iCityID : iCityID);

    public abstract WarBuilding? RowOf(int building);

    public string GetCityName(uint nId) => GetBuildName((int)nId) ?? "";

    public string? GetBuildName(int id) => RowOf(id)?.Name;

    /// <summary>How many of a side are on the map.</summary>
    public int GetAliveCount(EGuildType type)
    {
        var side = type switch { EGuildType.EGT_RED => m_iGuildIDRed, EGuildType.EGT_BLUE => m_iGuildIDBlue, _ => 0u };
        return m_kBuildInfoList.Values.Sum(building =>
            building.m_iIDRed == side ? building.m_iGuildPlayerCountRed
            : building.m_iIDBlue == side ? building.m_iGuildPlayerCountBlue
            : 0);
    }

    public EGuildType SideOf(uint guild) => guild == m_iGuildIDBlue ? EGuildType.EGT_BLUE : EGuildType.EGT_RED;

    public EGuildType GetMySide() => SideOf(m_iMyGuildID);

    /// <summary>The player is one of those who fight, not somebody who looks on.</summary>
    public bool GetJoin() => m_iMyGuildID == m_iGuildIDRed || m_iMyGuildID == m_iGuildIDBlue;

    public void SetPlayer(int id, string name, int zhanli, List<int> csvids, List<int> skinids) =>
        m_kPlayers[id] = new PlayerInfo { id = id, name = name, zhanli = zhanli, csvids = csvids, skinids = skinids };

    public PlayerInfo? GetPlayer(int id) => m_kPlayers.GetValueOrDefault(id);

    public abstract void RequestFeed(uint iRedID, uint iBlueID);

    /// <summary>Asks for the war of a guild or a room. The answer opens the map.</summary>
    public virtual void GetBattleData(uint nServerId, uint nSideId)
    {
        (m_nReqServerID, m_nReqGuildID) = (nServerId, nSideId);
        AskAgain();
    }

    /// <summary>Back to the map, after a fight or from another window.</summary>
    public void ReEntryWar()
    {
        Door.WaitAt(null);
        if (m_iGuildIDWin == 0)
        {
            AskAgain();
        }

        OpenMap();
    }

    /// <summary>Tells the server that the player looks at the map, and so at what his warrior does.</summary>
    public void LookAround() => LookAt(m_iMyCityID == 0 ? WarRoads.RedHome : m_iMyCityID);

    /// <summary>A warrior whose rest is over marches on. The server is told once.</summary>
    protected void MarchOn()
    {
        if (!GetJoin())
        {
            return;
        }

        foreach (var warrior in m_kWarriors.Values)
        {
            if (warrior.m_iState == (int)player_state.STATE_RESTING && warrior.m_fEndTime < FrameTime.Now)
            {
                warrior.m_fEndTime += ADay;
                Act(player_act_type.ACT_CONTINUE_MOVE, warrior);
            }
        }
    }

    protected abstract void AskAgain();

    protected abstract void Act(player_act_type act, T_BattleWarriorData warrior);

    protected abstract void LookAt(uint building);

    /// <summary>
    /// The first full information opens the map; later ones only refresh it.
    /// The way back leads to the same town.
    /// </summary>
    protected void OpenMap()
    {
        if (Door.Opens() && !m_bInBattle)
        {
            m_bInBattle = true;
            SYSGuildAndGlobleInterface.Instance().Show(this);
            if (Game.Instance()?.GetCurScene() is { } town && SYSSceneHelp.Instance().IsInCityScene(town))
            {
                SYSInfoSystem.Instance().SetLastScene(town);
            }

            Game.Instance()?.LoadScene(ELevel.LVL_Guild_Battle, true, false, 1);
        }
    }

    protected static bool IsFresh(uint sendTime) => (long)UT_TimeSystem.Instance().GetServerTime() - sendTime < CmdValidTime;
}
