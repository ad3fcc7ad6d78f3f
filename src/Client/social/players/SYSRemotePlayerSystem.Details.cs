using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What is known about individual players: asked from the server, kept, and summed up for the screens.</summary>
public partial class SYSRemotePlayerSystem
{
    private const int Troops = 5;

    public class RemotePlayerDetailedInfo
    {
        public uint m_uiPlayerid;
        public string m_strPlayerName = "";
        public int m_iZhanValue;
        public int m_iZhanLvl;
        public int m_iArenaLvl;
        public int m_iChallengeDisable;
        public int m_iTechGong;
        public int m_iTechQiang;
        public int m_iTechQi;
        public string m_strGuildName = "";
        public SelfAvatar? m_kAvatarInfo;
        public int m_iSingleArenaLevel;
        public int m_nWarriorsOnBattle;
        public Card?[] m_kWarriorCards = new Card?[Troops];
        public Card?[] m_kMercenaryCards = new Card?[Troops];
        public int m_nMaxWarriors;
    }

    public class CommonPlayerInfo
    {
        public uint m_nPlayerId;
        public string m_strPlayerName = "";
        public string m_strGuildName = "";
        public int m_nArenaLevel;
        public int m_nMaxZhanli;
        public int m_nFriendCard;
        public int m_nTechLevelQiang;
        public int m_nTechLevelGong;
        public int m_nTechLevelQi;
        public int m_nRankType;
        public int m_nRankNum;
        public int m_nRankLevel1;
        public int m_nRankLevel2;
        public List<Card?> m_kWarriorCards = [];
        public List<Card?> m_kMercenaryCards = [];
        public bool m_bChallengeDisable;
        public SelfAvatar? m_kAvatarInfo;
        public int m_nSingleArenaLevel;
    }

    public int m_nSelectPlayerID;
    public Dictionary<uint, RemotePlayerDetailedInfo> m_kRemotePlayerDetailedInfo = [];

    public int GetSelectPlayerID() => m_nSelectPlayerID;

    public RemotePlayerDetailedInfo? GetRemotePlayerDetailedInfo(uint uiRemotePlayerId) =>
        m_kRemotePlayerDetailedInfo.GetValueOrDefault(uiRemotePlayerId);

    public void ReqRemotePlayerDetailedInfo(uint targetID)
    {
        m_nSelectPlayerID = unchecked((int)targetID);
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_REQ_REMOTEPLAYER_DETAILEDINFO, m_nSelectPlayerID);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO, 0.1f, 3);
    }

    public void OnReceiveRemotePlayerDetailedInfo()
    {
        if (PlayerData.Instance().GetDataObject<SCRemotePlayerDetailedInfo>(DataTypeIndex.DTI_RemotePlayerDetailedInfo)
            is not { } told)
        {
            return;
        }

        uint id = unchecked((uint)told.iRemotePlayerID);
        if (!m_kRemotePlayerDetailedInfo.TryGetValue(id, out RemotePlayerDetailedInfo? info))
        {
            m_kRemotePlayerDetailedInfo[id] = info = new RemotePlayerDetailedInfo();
        }

        info.m_uiPlayerid = id;
        info.m_strPlayerName = told.strRemotePlayerName ?? "";
        info.m_iZhanValue = told.iZhanValue;
        info.m_iZhanLvl = told.iZhanLvl;
        info.m_iArenaLvl = told.iArenaLvl;
        info.m_iChallengeDisable = told.challengeDisable;
        (info.m_iTechGong, info.m_iTechQiang, info.m_iTechQi) = (told.iTechGong, told.iTechQiang, told.iTechQi);
        info.m_strGuildName = told.guildName ?? "";
        info.m_kAvatarInfo = told.avatarinfo;
        info.m_iSingleArenaLevel = told.iPlayerDetailFrame;
        if (told.kTroopInfo is { } troops)
        {
            info.m_nWarriorsOnBattle = troops.Count;
            info.m_kWarriorCards = CardsOf(troops);
        }

        if (told.kMercenaryTroopInfo is { } mercenaries)
        {
            info.m_kMercenaryCards = CardsOf(mercenaries);
        }

        MessageHelper.Broadcast(MessageName.MN_Rec_RemotePlayerInfo, id);
    }

    /// <summary>None for somebody else whose details haven't come.</summary>
    public CommonPlayerInfo? FillCommonPlayerInfo(uint nPlayerId) =>
        nPlayerId == PlayerData.Instance().GetPlayerID() ? OwnInfo(nPlayerId)
        : GetRemotePlayerDetailedInfo(nPlayerId) is { } info ? new CommonPlayerInfo
        {
            m_nPlayerId = nPlayerId,
            m_strPlayerName = info.m_strPlayerName,
            m_strGuildName = info.m_strGuildName,
            m_nArenaLevel = info.m_iArenaLvl,
            m_nMaxZhanli = info.m_iZhanValue,
            m_nFriendCard = info.m_nWarriorsOnBattle,
            m_nTechLevelQiang = info.m_iTechQiang,
            m_nTechLevelGong = info.m_iTechGong,
            m_nTechLevelQi = info.m_iTechQi,
            m_kWarriorCards = [.. info.m_kWarriorCards],
            m_kMercenaryCards = [.. info.m_kMercenaryCards],
            m_bChallengeDisable = info.m_iChallengeDisable == 1,
            m_kAvatarInfo = info.m_kAvatarInfo,
            m_nSingleArenaLevel = info.m_iSingleArenaLevel,
        }
        : null;

    private static Card?[] CardsOf(List<OneCard> cards) =>
        [.. Enumerable.Range(0, Troops).Select(i => i < cards.Count ? SYSCardSystem.ParseOneCardFromProto(cards[i]) : null)];

    private static CommonPlayerInfo? OwnInfo(uint id)
    {
        PlayerData own = PlayerData.Instance();
        if (own.GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops is not { Count: <= Troops } troops)
        {
            return null;
        }

        List<SCDataSoldiresTech.OneSoldireTech>? tech = own.GetDataObject<SCDataSoldiresTech>(DataTypeIndex.DTI_Tech)?.soldires;
        int Tech(int arm) => tech is not null && arm < tech.Count ? tech[arm].level : 0;
        int rank = SYSRankingSystem.Instance().GetMyRank((int)ERankType.ERT_Zhanli);
        return new CommonPlayerInfo
        {
            m_nPlayerId = id,
            m_strPlayerName = own.GetPlayerName(),
            m_strGuildName = SYSGuild.Instance().GetMyGuildName(),
            m_nMaxZhanli = SYSInfoSystem.Instance().GetMaxZhanli(),
            m_bChallengeDisable = Prefs.Text("CasualAutoFight") == "1",
            m_nFriendCard = own.GetShowCardID(),
            m_nArenaLevel = own.GetDataObject<ArenaAsset>(DataTypeIndex.DTI_ArenaAesst)?.iArenaLevel ?? 0,
            m_nRankType = (int)ERankType.ERT_Zhanli,
            m_nRankNum = Math.Max(rank, 0),
            m_nTechLevelQiang = Tech(0),
            m_nTechLevelGong = Tech(1),
            m_nTechLevelQi = Tech(2),
            m_kWarriorCards = OwnCards(troops),
            m_kMercenaryCards = OwnCards(SYSBuduiSystem.Instance().GetMercenaryTroopData()?.troops),
            m_kAvatarInfo = SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData(),
            m_nSingleArenaLevel = SYSSingleArenaSystem.Instance().GetMySingleArenaLevel(),
        };
    }

    private static List<Card?> OwnCards(List<SCDataTroops.OneTroop>? troops) =>
        [.. (troops ?? [])
            .Where(static t => t.commandercardguid != SYSCardSystem.INVALID_GUID)
            .Select(static t => SYSCardSystem.Instance().FindOneCard(t.commandercardguid))
            .Where(static c => c is not null)];
}
