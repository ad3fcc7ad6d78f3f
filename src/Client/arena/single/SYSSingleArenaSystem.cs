using Shared;
using velmorprotocol;
using static Shared.EGlobalArenaOp;

namespace Client;

/// <summary>
/// The grand arena, in which each player fights with three troops. Its windows are scripts: this keeps the divisions, sends what
/// the scripts ask, and hands every answer to "system_single_arena". There stages and matches count from 0, as on the wire.
/// </summary>
public partial class SYSSingleArenaSystem : Singleton<SYSSingleArenaSystem>
{
    public readonly int[] battleTypes =
        [(int)EBattleType.EBT_GLOBAL_ARENA, (int)EBattleType.EBT_GLOBAL_ARENA_2, (int)EBattleType.EBT_GLOBAL_ARENA_3];

    /// <summary>The plan that stands for each of these battle types.</summary>
    public List<int> troops = [];

    public int m_nDetailFrame;
    public int mat_match_info_num = 6;

    /// <summary>By index, in the order in which they first came.</summary>
    public OrderedDictionary<int, DivisionInfo> mDivisionInfoDic = [];

    public void Init()
    {
        mDivisionInfoDic = [];
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_GLOBALARENA, OnSingleArenaAssetHandle);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_GA_MATCH_DETAIL, OnMatchInfoDataHandle);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_GA_MATCH_INFO, OnMatchResultHandle);
    }

    public void Exit()
    {
        MessageDispatcher.Instance().UnRegeditMsgFunc((int)ProtocolType.SC_GLOBALARENA, OnSingleArenaAssetHandle);
        MessageDispatcher.Instance().UnRegeditMsgFunc((int)ProtocolType.SC_GA_MATCH_DETAIL, OnMatchInfoDataHandle);
        MessageDispatcher.Instance().UnRegeditMsgFunc((int)ProtocolType.SC_GA_MATCH_INFO, OnMatchResultHandle);
    }

    public int GetMySingleArenaLevel() => m_nDetailFrame;

    public void GetRankInfo() => Request(EGA_QUALIFICATION_INFO);

    public void GetMatchResult(int divisionIndex, int matchIndex, int match_info_index) =>
        Request(EGA_BATTLE_RESULT, divisionIndex, matchIndex, match_info_index);

    public void OnGetFocusList(int type, int regionId, int playerId) => Request(EGA_FAVORITE, type, regionId, playerId);

    public void OnBuyBetTimes(int times) => Request(EGA_BUY_BET, times);

    public void OnBuyCheerTimes(int times) => Request(EGA_BUY_CHEER, times);

    public void OnRegisterChat(int divisionIndex, int matchInfoIndex) =>
        Request(EGA_REGISTER_CHAT, divisionIndex, matchInfoIndex);

    public void OnCancelRegisterChat() => Request(EGA_UNREGISTER_CHAT);

    public void RequestStatues() => Request(EGA_HONOR_BOARD);

    public void GetRecommand() => Request(EGA_RECOMAND_MATCH);

    public void OnTroopOrder(int division, int match_index, int troop1, int troop2, int troop3) =>
        Request(EGA_CHANGE_TROOP_ORDER, division, match_index, troop1, troop2, troop3);

    public void OnCheer(int divisionIndex, int matchInfoIndex, int playerIndex) =>
        Request(EGA_CHEER_PLAYER, divisionIndex, matchInfoIndex, playerIndex);

    public void OnBet(int divisionIndex, int matchInfoIndex, int playerIndex) =>
        Request(EGA_BET_MATCH, divisionIndex, matchInfoIndex, playerIndex);

    /// <summary>The server wants the match before its stage.</summary>
    public void GetMatchInfoData(int divisionIndex, int matchIndex, int matchInfoIndex) =>
        Request(EGA_MATCH_DETAIL, divisionIndex, matchInfoIndex, matchIndex);

    public void GetBattleRecord(string battleId) =>
        Send(new GameEvent { eventtype = (int)EGA_GET_BATTLE_RECORD, strparam = [battleId] }, ProtocolType.CS_GLOBALARENA);

    public void OnReqCopyBattleTroop(int troop1, int troop2, int troop3) => Request(EGA_SET_TROOP_INFO, troop1, troop2, troop3);

    public void GetPlayerTroopData(int regionId, int playId) => Request(EGA_GET_TROOP_INFO, regionId, playId);

    public void OnGetBetInfo() => Request(EGA_GET_BET_INFO);

    public void OnGetBetReward(int divisionIndex, int matchIndex, int match_info_index) =>
        Request(EGA_GET_BET_REWARD, divisionIndex, matchIndex, match_info_index);

    public void OnGetBetBox(int divisionIndex, int matchIndex, int matchInfoIndex) =>
        Request(EGA_GET_CHEER_REWARD, divisionIndex, matchIndex, matchInfoIndex);

    public void GetTroopData(int troopId) => Request(EGA_GET_TROOP_DETAIL, troopId);

    /// <summary>From a battle that is being watched.</summary>
    public void OnSendChatMsg(string content) => Say(content, null);

    public void OnSendChatMsgForLua(string content, int division, int match_index, int match_info_index) =>
        Say(content, [division, match_index, match_info_index]);

    public void GetChatMsg(ChatMsg? msg) => Tell("OnResolveChatMsg", msg);

    public void OnWatchRecord(BattleData battleData) => SYSBattleSystem.Instance().WatchRecord(battleData, false, null, true);

    /// <summary>A division has been drawn.</summary>
    public bool IsOpen() => mDivisionInfoDic.Values.Any(static division => division.kMatchStageInfo is [not null, ..]);

    public bool MatchDataExist(int division, int match_index) =>
        mDivisionInfoDic.TryGetValue(division, out var info)
        && info.kMatchStageInfo?.ElementAtOrDefault(match_index) is { kMatchInfo: [not null, ..] };

    /// <summary>Hands all divisions to the scripts.</summary>
    public void OnResolveCompetitionData()
    {
        foreach (var division in mDivisionInfoDic.Values.ToList())
        {
            Tell("OnRecieveData", division);
        }
    }

    private static void Request(EGlobalArenaOp operation, params int[] numbers) =>
        Send(new GameEvent { eventtype = (int)operation, intparam = numbers.Length == 0 ? null : [.. numbers] },
            ProtocolType.CS_GLOBALARENA);

    private static void Say(string content, List<int>? match)
    {
        var words = SYSSensitiveWord.Instance();
        if (words.CheckSensitiveWord(content))
        {
            words.FilterSensitiveWord(ref content);
        }

        Send(new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_SingleArena,
            iSrcID = (int)PlayerData.Instance().GetPlayerID(),
            strSrcName = PlayerData.Instance().GetPlayerName(),
            strParams = [content],
            iParams = match,
        }, ProtocolType.CHAT_MSG);
    }
}
