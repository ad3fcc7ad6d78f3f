using Client;
using Engine;
using Lua;
using Shared;
using velmorprotocol;

namespace Script;

public static partial class GameLogicExport2Lua
{
    public static int GetPlayerID(in LuaArguments a) => a.Return(PlayerData.Instance().GetPlayerID());

    public static int GetPlayerName(in LuaArguments a) => a.Return(PlayerData.Instance().GetPlayerName());

    public static int GetPlayerRepeatBattleCount(in LuaArguments a) => a.Return(PlayerData.Instance().m_iRepeatBattleCount);

    public static int GetMaxOpenedIndex(in LuaArguments a) => a.Return(PlayerData.Instance().GetMaxOpenedIndex(a.Int(1)));

    public static int GetLevelStar(in LuaArguments a) => a.Return(PlayerData.Instance().GetLevelStar(a.Int(1), a.Int(2)));

    public static int CreateCard(in LuaArguments a) => a.Return(SYSCardSystem.Instance().KungfuCard(a.Int(1)));

    public static int CreateMagicWeapon(in LuaArguments a) => a.Return(SYSMagicWeapon.Instance().KungfuMagicWeapon(a.Int(1)));

    public static int GetFirstCardCSV(in LuaArguments a) =>
        a.Return(SYSBuduiSystem.Instance().GetChiefCsvID(0, EBattleType.EBT_None, 0));

    public static int GetBattleDataList(in LuaArguments a) => a.ReturnTable(SYSBattleSystem.Instance().GetSavedBattleData());

    public static void BattleDataListRemoveItem(in LuaArguments a)
    {
        var (saved, place) = (SYSBattleSystem.Instance().GetSavedBattleData(), a.Int(1));
        if (place < 1 || place > saved.Count)
        {
            throw new ArgumentOutOfRangeException(nameof(a), place, "There is no such saved battle.");
        }

        SYSBattleSystem.Instance().BattleDataRemoveItem(place - 1);
    }

    public static int GetCurrentBattleData(in LuaArguments a) => a.Return(SYSBattleSystem.Instance().GetCleanBattleData());

    public static void WatchRecord(in LuaArguments a)
    {
        if (a.Find<BattleData>(1) is { } record)
        {
            List<string> texts = [];
            for (var i = 2; i <= a.Count; i++)
            {
                texts.Add(a.Text(i) ?? "");
            }

            SYSBattleSystem.Instance().WatchRecord(record, true, texts, true);
        }
    }

    /// <summary>Zero bytes follow the record, as in the texts that others send.</summary>
    public static int ConvertRecord2String(in LuaArguments a)
    {
        var bytes = new MemoryStream();
        NetReciever.Serializer.Serialize(bytes, a.Get<BattleData>(1));
        return a.Return(Convert.ToBase64String(bytes.GetBuffer()));
    }

    public static int ConvertString2Record(in LuaArguments a) =>
        a.Return(SYSBattleSystem.ReadRecord(Convert.FromBase64String(a.String(1))));

    public static void SendBattleRecord(in LuaArguments a) =>
        SYSChat.Instance().SendBattleRecord((EChatMsgType)a.Int(1), a.Int(2), a.String(3));

    public static void DisplayBattle(in LuaArguments a) => SYSBuzhen.Instance().DisplayBattle(a.Get<BattleInfo>(1).battledata);

    public static void DisplayKungfuBattle(in LuaArguments a) =>
        SYSYanwuBuzhen.Instance().DisplayBattle(a.Get<BattleInfo>(1).battledata);

    public static void ShowKungfuBudui(in LuaArguments a) =>
        SYSKungfuSystem.Instance().ShowBuduiUI((int)FULLSCREENUI.UI_Kungfu_Fight);

    public static void SetTopTeamChampionData(in LuaArguments a) =>
        SYSBuzhen.Instance().SetChampionData(a.Int(1), a.Int(2), a.Int(3), a.Int(4));

    public static void SetBattleFormationData(in LuaArguments a) =>
        SYSBuduiSystem.Instance().OnRecBattleFormationLevelData(a.Get<GameEvent>(1).intparam);

    public static void SetGeneralTeamInfo(in LuaArguments a) =>
        SYSBuzhen.Instance().SetGeneralTeamInfo(a.Int(1), a.Any(2) as OneTeam);

    public static void SetGeneralTeamMyPos(in LuaArguments a) => SYSBuzhen.Instance().SetGeneralTeamMyPos(a.Int(1));

    public static void ShowAutoFightResultUI(in LuaArguments a)
    {
        using var asked = a.Table(1);
        var value = asked["lt"];
        var (confirm, auto) = (asked["confirm"] as LuaFunction, asked["auto"] as LuaFunction);
        var window = UIManager.Instance().ShowUI(FULLSCREENUI.UI_Auto_Fight_Result, false, 0, 0,
            asked["title"] as string ?? "", null);
        if (window?.Get<UIAutoFightResult>() is { } result)
        {
            result.m_eventOnConfirm += () => Answer(confirm, value);
            result.m_eventOnAuto += () => Answer(auto, value);
        }
    }

    public static int GetBattlefieldWarriors(in LuaArguments a) =>
        a.Return((Battlefield.Current.OrNull()?.GetWarriors() ?? throw new InvalidOperationException("there is no battle"))
            .GetMilitary((ESide)a.Int(1)));
}
