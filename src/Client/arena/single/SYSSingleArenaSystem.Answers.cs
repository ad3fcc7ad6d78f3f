using Shared;
using velmorprotocol;
using static Shared.EGlobalArenaOp;

namespace Client;

/// <summary>What the server says of the grand arena.</summary>
public partial class SYSSingleArenaSystem
{
    private const string Script = "system_single_arena";
    private const int NumbersOfABet = 6;
    private const int Champions = 3;

    public void OnSingleArenaAssetHandle(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<GameEvent>(kStream, true) is not { } told)
        {
            return;
        }

        var (numbers, first) = (told.intparam ?? [], told.bytesparam?.FirstOrDefault());
        switch ((EGlobalArenaOp)told.eventtype)
        {
            case EGA_DETAIL_FRAME when numbers.Count > 0:
                OnGetMySingleArenaLevelHandle(numbers[0]);
                break;
            case EGA_QUALIFICATION_INFO when numbers.Count > 0:
                OnRankInfoHandle(numbers);
                break;
            case EGA_UPDATE when first is not null:
                OnGetCompetitionData(first);
                break;
            case EGA_FAVORITE when numbers.Count > 0:
                OnFocusListHandle(told, numbers);
                break;
            case EGA_BET_CHEER_INFO:
                OnTimesHandle(numbers);
                break;
            case EGA_HONOR_BOARD:
                OnStatuesHandle(told);
                break;
            case EGA_RECOMAND_MATCH when numbers.Count > 0:
                OnRecommandHandle(numbers);
                break;
            case EGA_NEW_WATCHER when first is not null:
                OnGetNewWatchersHandle(first);
                break;
            case EGA_CHANGE_TROOP_ORDER when numbers.Count > 0:
                OnTroopOrderChangeHandle(numbers);
                break;
            case EGA_GET_BATTLE_RECORD when first is not null && told.strparam is [var id, ..]:
                OnBattleRecordHandle(id, first);
                break;
            case EGA_GET_TROOP_INFO when numbers.Count > 1:
                OnPlayerTroopDataHandle(numbers[0], numbers[1], numbers[2..], told.bytesparam?.ConvertAll(Read<TroopAbstract>));
                break;
            case EGA_GET_BET_INFO or EGA_GET_BET_REWARD:
                OnBetInfoHandle(numbers);
                break;
            case EGA_GET_TROOP_DETAIL when first is not null && numbers.Count > 0:
                OnTroopDataHandle(numbers[0], Read<PVPRegister>(first));
                break;
        }
    }

    private void OnGetMySingleArenaLevelHandle(int level) => m_nDetailFrame = level;

    private static void OnRankInfoHandle(List<int> numbers) => Tell("OnRankInfoHandle", numbers);

    private void OnGetCompetitionData(byte[] told)
    {
        if (Read<DivisionInfo>(told) is { } division)
        {
            mDivisionInfoDic[division.DivisionIdx] = division;
        }
    }

    private static void OnTimesHandle(List<int> numbers) => Tell("OnTimesHandle", numbers);

    private static void OnRecommandHandle(List<int> numbers) => Tell("OnCheerAndBetMsg", numbers);

    private static void OnGetNewWatchersHandle(byte[] watcher) => Tell("OnGetNewWatcherHandle", Read<GlobalPlayer>(watcher));

    private static void OnTroopOrderChangeHandle(List<int> numbers) => Tell("OnTroopOrderChangeHandle", numbers.ToList());

    private static void OnBattleRecordHandle(string id, byte[] record) =>
        Tell("OnBattleRecordHandle", id, SYSBattleSystem.ReadRecord(record));

    /// <summary>The server has the oldest bet first.</summary>
    private static void OnBetInfoHandle(List<int> numbers) => Tell(
        "OnBetInfoHandle", numbers.Chunk(NumbersOfABet).Where(static bet => bet.Length == NumbersOfABet).Reverse()
            .Select(static bet => bet.ToList()).ToList());

    private static void OnMatchInfoDataHandle(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<GlobalArenaMatchDetail>(kStream, true) is { } detail)
        {
            Tell("OnMatchInfoDataHandle", detail);
        }
    }

    private static void OnMatchResultHandle(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<MatchInfo>(kStream, true) is { } match)
        {
            Tell("OnMatchResultHandle", match.nDivisionIdx, match.nStage + 1, match.nMatchIdx + 1, match);
        }
    }

    private static void OnFocusListHandle(GameEvent told, List<int> numbers)
    {
        switch ((EGlobalArenaFollow)numbers[0])
        {
            case EGlobalArenaFollow.List:
                Tell("OnInitFocusList", (told.uintparam ?? []).Chunk(2).Where(static pair => pair.Length == 2)
                    .Select(static pair => pair.ToList()).ToList());
                break;
            case EGlobalArenaFollow.Add when numbers.Count > 2:
                Tell("AddFocus", numbers[1], numbers[2]);
                break;
            case EGlobalArenaFollow.Remove when numbers.Count > 2:
                Tell("RemoveFocus", numbers[1], numbers[2]);
                break;
        }
    }

    private static void OnStatuesHandle(GameEvent told)
    {
        if (told.bytesparam is null)
        {
            DebugEx.LogError("OnStatuesHandle bytesparam is null ");
        }
        else if (told.bytesparam.Count != Champions)
        {
            DebugEx.LogError($"OnStatuesHandle error count {told.bytesparam.Count}");
        }
        else
        {
            Tell("on_statues_handle", told.bytesparam.ConvertAll(Read<GlobalPlayer>), told.intparam);
        }
    }

    /// <summary>The player's own troops are asked for one by one, so that they can be arranged.</summary>
    private void OnPlayerTroopDataHandle(int region, int player, List<int> order, List<TroopAbstract?>? summaries)
    {
        Tell("OnPlayerTroopDataHandle", order, region, player, summaries);
        if (summaries is null || player != PlayerData.Instance().GetPlayerID()
            || summaries.Exists(static troop => troop?.csvid is not { Count: > 0 }))
        {
            return;
        }

        troops.Clear();
        foreach (var (place, type) in battleTypes.Index())
        {
            if (SYSBuduiSystem.Instance().GetDefendTroopInfo(type) is not { } defence)
            {
                DebugEx.LogError($"DefendTroopInfo is null{type}");
                return;
            }

            troops.Add(defence.nUsingPlan);
            GetTroopData(place + 1);
        }

        Tell("OnRecieveTroop", order, troops, summaries);
    }

    private void OnTroopDataHandle(int troop, PVPRegister? register)
    {
        if (register is not null && troop > 0 && troop <= battleTypes.Length)
        {
            SYSBuduiSystem.Instance().SetBattleTroopData(
                battleTypes[troop - 1],
                [new TroopData { abstractTroop = register.abs, battleTroop = register.troop, iTroopIndex = troop }]);
        }
    }

    private static T? Read<T>(byte[] bytes) where T : class =>
        NetReciever.Serializer.Deserialize(new MemoryStream(bytes), null, typeof(T)) as T;

    private static void Tell(string function, params object?[] values) =>
        ScriptMgr.Instance().CallLuaFunction(Script, function, values);
}
