using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using Client;
using Engine;
using Lua;
using Shared;

namespace Script;

public static partial class GameLogicExport2Lua
{
    public static int Lan(in LuaArguments a) => a.Return(ConstString.Lan(a.Text(1), a.Bool(2, true)));

    public static int LanFormat(in LuaArguments a)
    {
        if (a.Count == 0)
        {
            return 0;
        }

        var format = ConstString.Lan(a.Text(1), true);
        if (a.Count == 1 || format.Length == 0)
        {
            return a.Return(format);
        }

        var values = new object?[a.Count - 1];
        for (var i = 0; i < values.Length; i++)
        {
            values[i] = a.Text(i + 2);
        }

        return a.Return(TextFormat.Fill(format, values));
    }

    public static int GetResourceName(in LuaArguments a) =>
        a.Return(Info.GetResourceName(Kind(a, 1), a.Int(2, -1), a.Int(3, 0), 0));

    public static int GetResourceDesc(in LuaArguments a) => a.Return(Info.GetResourceDesc(a.Int(1), a.Int(2, -1)));

    public static int CheckResource(in LuaArguments a) => a.Return(Info.CheckResource(a.Int(1), Kind(a, 2), a.Int(3, 0)));

    /// <summary>The parameter -1 stands for all sub-types together.</summary>
    public static int GetResourceNum(in LuaArguments a) =>
        a.Return(a.Int(2, 0) is var parameter and not -1
            ? Info.GetResourceNum(Kind(a, 1), parameter)
            : Info.GetResourceNumByType(Kind(a, 1)));

    public static int GetResourceTextureName(in LuaArguments a) =>
        a.Return(Info.GetResourceTextureName(Kind(a, 1), a.Int(2, 0), a.Int(3, -1), a.Int(4, 0)));

    public static int FillResData(in LuaArguments a) => a.Return(Info.FillResData(a.String(1)));

    public static int FillResDataByNum(in LuaArguments a) => a.Return(Info.FillResData(a.Int(1), a.Int(2), a.Int(3)));

    public static int IsSpecialRewardType(in LuaArguments a) => a.Return(Info.IsSpecialResource(Kind(a, 1)));

    public static int GetNormalTipTextData(in LuaArguments a) =>
        a.Return(Info.GetNormalTextData(a.Text(1) ?? "", a.Text(2) ?? ""));

    public static void ShowConfirmBox(in LuaArguments a)
    {
        if (a.Any(1) is not LuaTable asked)
        {
            Info.AddUIMessageNotice(a.String(1), (MessageBoxType)a.Int(2, 0));
            return;
        }

        var (value, button) = (asked["lt"], asked["btn"] as string ?? "");
        using var prices = asked["prices"] as LuaTable;
        var question = UICost.Question(asked["content"] as string ?? "", prices is null ? [] : PricesIn(prices));
        var (confirm, cancel) = (asked["confirm"] as LuaFunction, asked["cancel"] as LuaFunction);
        if (asked["loses"] is true)
        {
            UIManager.Instance().AskBeforeLoss(question, () => Answer(confirm, value), () => Answer(cancel, value), button);
        }
        else
        {
            UIManager.Instance().ShowConfirmAskUI(question, button, () => Answer(confirm, value), () => Answer(cancel, value), "", null);
        }
    }

    public static void LuaShowMessageUI(in LuaArguments a)
    {
        if (a.Count == 1)
        {
            UIManager.Instance().ShowMessageUI(a.String(1), MessageBoxType.Normal);
            return;
        }

        var function = a.Function(2);
        UIManager.Instance().ShowMessageUI(a.String(1), () => function.CallLive(), a.Text(3) ?? "", MessageBoxType.Normal);
    }

    public static int FindCsvItem(in LuaArguments a)
    {
        if (a.Text(1) is not { Length: > 0 } name)
        {
            return 0;
        }

        var table = Instance(Class(name))?.Invoke(null, null);
        return a.ReturnFound(table?.GetType().GetMethod("GetItem", [typeof(int)])?.Invoke(table, [a.Int(2)]));
    }

    /// <summary>The rows of a table, or those with a number in a column.</summary>
    public static int GetCsvList(in LuaArguments a)
    {
        if (a.Text(1) is not { Length: > 0 } name)
        {
            return 0;
        }

        if (MotorTools.GetType(name) is null)
        {
            DebugEx.LogError("get csv failed, csvName:" + name);
        }

        var type = Class(name);
        if (Instance(type)?.Invoke(null, null) is not { } table
            || type.GetField("m_kItems")?.GetValue(table) is not IDictionary rows)
        {
            return 0;
        }

        var (column, value) = (a.Text(2), a.Int(3, 0));
        return a.ReturnTable(rows.Values.Cast<object>().Where(row =>
            column is null || (row.GetType().GetField(column)?.GetValue(row) is int held && held == value)));
    }

    public static int GetNpcFunctions(in LuaArguments a)
    {
        var group = a.Int(1);
        return a.ReturnTable(CSVConversationLogic.Instance().m_kItems.Values.Where(row => row.nGroupID == group)
            .Select(static row => row.id));
    }

    public static int IsOpened(in LuaArguments a) => a.Return(Info.IsOpened(a.Int(1), false));

    public static int GetSystemOpenDesc(in LuaArguments a) => a.Return(Info.GetSystemOpenDesc(a.Int(1)));

    public static int IsNameValid(in LuaArguments a) => a.Return(a.Text(1) is { } name && NamePattern().IsMatch(name));

    public static int GetStringLen(in LuaArguments a) => a.Return(a.String(1).Length);

    public static int CheckContent(in LuaArguments a) => a.Return(Info.CheckContent(a.String(1), a.Int(2), a.Int(3)));

    public static int GetRandomName(in LuaArguments a) => a.Return(SYSNameSystem.Instance().GetRandomName(Chance.Range(1, 6)));

    public static int GetRgbaTextStr(in LuaArguments a)
    {
        IEnumerable parts = a.Any(2) is LuaTable table ? table.Items() : a.Get<IEnumerable>(2);
        int[] color = [.. parts.Cast<object>().Select(static part => (int)ScriptValues.To(part, typeof(int))!)];
        return a.Return(StringHelper.GetRgbaTextStr(a.String(1), color, a.Bool(3, false)));
    }

    public static int NumberShorthand(in LuaArguments a) => a.Return(StringHelper.NumberShorthand(a.Long(1)));

    /// <summary>As players read an amount, with separators.</summary>
    public static int NumberInFull(in LuaArguments a) => a.Return(StringHelper.NumberSpilt(a.Long(1)));

    public static int GetServerName(in LuaArguments a) => a.Return(SYSServerSystem.Instance().GetServerNameByID(a.Int(1)));

    public static int GetLocalRegionServerName(in LuaArguments a) => a.Return(Info.GetLocalRegionServerName(a.Int(1)));

    public static int GetAllRegionServerName(in LuaArguments a) => a.Return(Info.GetAllRegionServerName(a.Int(1)));

    public static int IsRegionLanguage(in LuaArguments a) => a.Return(Info.IsRegionLanguage(a.Int(1)));

    public static int GetGiftBagRmbPrice(in LuaArguments a) => a.Return(
        SYSShopSystem.Instance().GetCashGiftBagIdToShopMoneyIdMap().TryGetValue(a.Int(1), out var id)
            ? CSVShopMoney.Instance().GetItem(id)?.nRMBValue ?? 0
            : 0);

    public static int DailyTaskOrderId(in LuaArguments a) =>
        a.Return(CSVActiveTaskDailyLevel.Instance().OrderOf(UT_TimeSystem.ServerTimeToDate()));

    private static SYSInfoSystem Info => SYSInfoSystem.Instance();

    private static ERewardType Kind(in LuaArguments a, int position) => (ERewardType)a.Int(position);

    private static void Answer(LuaFunction? function, object? value) => function?.Call(value is null ? [] : [value]);

    [GeneratedRegex("^[\u4E00-\u9FA5A-Za-z0-9_]+$")]
    private static partial Regex NamePattern();
}
