using Shared;

namespace Client;

/// <summary>What the school's buttons do before they send.</summary>
internal static class SchoolSteps
{
    /// <summary>If not, says what is short and where more of it comes from.</summary>
    public static bool CanPay(string cost)
    {
        if (SYSInfoSystem.Instance().CheckResource(cost) is not { Length: > 0 } shortage)
        {
            return true;
        }

        ShowSource(cost);
        SYSInfoSystem.Toast(shortage);
        return false;
    }

    public static void ShowSource(string cost)
    {
        var price = SYSInfoSystem.Instance().FillResData(cost);
        UIManager.Instance().ShowTip(false, false)?.Get<UITip>()?.SetItem((int)price.eType, price.kParam.FirstOrDefault());
    }

    /// <summary>Ends a wait for its price, when the player agrees.</summary>
    public static void AskForHaste(long endTime, Action send)
    {
        var cost = SYSSchool.Instance().GetFinishAtOnceCost(endTime);
        if (cost.Length > 0 && CanPay(cost))
        {
            var price = SYSInfoSystem.Instance().FillResData(cost);
            var question = ConstString.LanFormat("UI_School_Notice33", price.nCount, Name(price));
            UIManager.Instance().ShowConfirmAskUI(question, () => send(), null);
        }
    }

    public static string Name(ResData price) =>
        SYSInfoSystem.Instance().GetResourceName(price.eType, price.kParam.ElementAtOrDefault(0),
            price.kParam.ElementAtOrDefault(1), price.kParam.ElementAtOrDefault(2));
}
