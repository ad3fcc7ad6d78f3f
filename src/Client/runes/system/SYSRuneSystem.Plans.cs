namespace Client;

/// <summary>Runes that are given up leave the rune plans first.</summary>
public partial class SYSRuneSystem
{
    /// <summary>Asks before runes of a plan are used. True when it asked; then the handler runs after the confirmation.</summary>
    public bool CheckAndDeleteRuneInPlan(string askLabel, List<int> runeList, Action? handle)
    {
        if (SYSRunePlan.Instance().GetAllRunePlan().Exists(plan => plan.runeInfo.RuneList.Exists(runeList.Contains)))
        {
            UIManager.Instance().ShowConfirmAskUI(askLabel, () => DeleteRuneInPlanConfirm(runeList, handle), null);
            return true;
        }

        handle?.Invoke();
        return false;
    }

    public void DeleteRuneInPlanConfirm(List<int> runeList, Action? handle)
    {
        foreach (var plan in SYSRunePlan.Instance().GetAllRunePlan())
        {
            plan.UpdateRuneList(plan.runeInfo.RuneList.ConvertAll(guid => runeList.Contains(guid) ? INVALID_GUID : guid));
            plan.UpdateInfo();
            SYSRunePlan.Instance().SavePlan(plan);
        }

        handle?.Invoke();
    }
}
