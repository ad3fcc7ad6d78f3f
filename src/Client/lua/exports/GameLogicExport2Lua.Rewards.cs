using System.Globalization;
using Client;
using Lua;
using Shared;

namespace Script;

/// <summary>Shows and lists what a player gets.</summary>
public static partial class GameLogicExport2Lua
{
    public static void ShowRewardBox(in LuaArguments a) => Info.AddUIRewardNotice(a.String(1), a.String(2), a.Int(3));

    public static void SetCanShowRewardNotice(in LuaArguments a) => Info.SetCanShowRewardNotice(a.Bool(1));

    public static int FillMailAttachment(in LuaArguments a) => a.ReturnTable(Info.FillMailAttachment(a.Int(1)));

    /// <summary>The table has a list of rewards for each title.</summary>
    public static void SetMultiRewardPanelData(in LuaArguments a)
    {
        var (list, rows) = (a.Get<ListContainerView>(1), new List<MultiRewardModel>());
        using var asked = a.Table(2);
        foreach (var (title, value) in asked.Pairs())
        {
            using var rewards = value as LuaTable ?? throw new ArgumentException($"{title} has no table of rewards");
            rows.Add(new MultiRewardModel(TextOf(title), [.. rewards.Pairs().Select(static reward => TextOf(reward.Value))]));
        }

        list.SetDatas(rows, true);
    }

    public static int Get_Magic_Bag_Reward_Data(in LuaArguments a) => a.ReturnTable(BagTexts(a.Int(1), a.Bool(2), false));

    public static int Get_Magic_Bag_Reward_Data_Item(in LuaArguments a) =>
        a.ReturnTable(BagTexts(a.Int(1), a.Bool(2), a.Bool(3)));

    public static void ShowItemTipLua(in LuaArguments a)
    {
        if (UIManager.Instance().ShowTip(a.Bool(3, false), a.Bool(4, false))?.Get<UITip>() is { } tip)
        {
            tip.SetItem(a.Int(1), a.Int(2));
        }
    }

    /// <summary>Kind, parameter and count of all that a bag can hold, and the row that each comes from.</summary>
    private static IEnumerable<string> BagTexts(int bag, bool withCounts, bool withRows)
    {
        var content = CSVMagicWeaponBag.Instance().ContentOf(bag).ToList();
        foreach (var reward in Info.GetDropBagReward(bag, 0))
        {
            var (kind, parameter) = ((int)reward.eType, reward.kParam?.FirstOrDefault() ?? 0);
            var row = withRows ? content.Find(item =>
                item.nItemClass == kind && item.nItemType == parameter.ToString(CultureInfo.InvariantCulture)) : null;
            yield return $"{kind}|{parameter}|{(withCounts ? reward.nCount : 0)}{(row is null ? "" : $"|{row.id}")}";
        }
    }
}
