using Shared;
using Widgets;

namespace Client;

/// <summary>What all lists of the troop plans show alike.</summary>
internal static class TroopPlans
{
    public const string WindowDigits = "UI/_Word/icon_number0";

    private const int ExtraPlansRow = 1;

    private static CSVMercenaryConf.Item? ExtraPlans => CSVMercenaryConf.Instance().GetItem(ExtraPlansRow);

    public static bool IsBought(int plan) => plan >= SYSBuduiSystem.Max_TroopPlan_Count;

    /// <summary>In diamonds.</summary>
    public static int PriceOf(int plan) =>
        ExtraPlans?.arrUnlockDimond.ElementAtOrDefault(plan - SYSBuduiSystem.Max_TroopPlan_Count) ?? 0;

    /// <summary>Names the power that a plan still needs; null when the player has it.</summary>
    public static string? WhyClosed(int plan)
    {
        var needed = IsBought(plan)
            ? ExtraPlans?.nUnlockZhanliLimit
            : CSVZhanliLevel.Instance().GetItem(SYSBuduiSystem.Instance().GetLimitZhanli(plan))?.nZhanliLimit;
        return SYSInfoSystem.Instance().GetMaxZhanli() < needed ? ConstString.LanFormat("UI_Budui_TroopLimit", needed) : null;
    }

    /// <param name="digits">The path of the digits' pictures, up to the digit.</param>
    public static void ShowNumber(int plan, string digits, UIPicture tens, UIPicture units)
    {
        var (ten, unit) = Math.DivRem(plan + 1, 10);
        tens.Owner.SetActive(ten > 0);
        tens.Transform.Parent?.Owner.Get<UIGridBox>()?.Reposition();
        RenderUtility.LoadUITextureColored(tens, $"{digits}{ten}_tex", true);
        RenderUtility.LoadUITextureColored(units, $"{digits}{unit}_tex", true);
    }
}
