using Engine;

namespace Client;

/// <summary>What the buttons of the rune plans do.</summary>
public partial class UIRunePlan
{
    private static bool HasRoom
    {
        get
        {
            var hasRoom = PlanManager.GetAllRunePlan().Count < PlanManager.m_nMaxPlanCount;
            if (!hasRoom)
            {
                SYSInfoSystem.ToastKey("UI_Rune_Plan_Max_Tip");
            }

            return hasRoom;
        }
    }

    private string NextName => ConstString.LanFormat("UI_Rune_Plan_Title", m_lRuneDataList.Count + 1);

    public void OnSave(SceneObject? go)
    {
        if (m_eState != ShowState.Edit)
        {
            m_bIsApplied = true;
            Enter(ShowState.NewlySave);
            return;
        }

        var name = m_kInputName.value;
        if (SYSInfoSystem.Instance().CheckContent(name, m_nWordCountMin, m_nWordCountMax) is { Length: > 0 } fault)
        {
            SYSInfoSystem.Toast(fault);
            return;
        }

        var question = m_bNewlyFlag
            ? ConstString.LanFormat("UI_Rune_Plan_Notice8", name)
            : ConstString.Lan("UI_Rune_Plan_Notice1");
        UIManager.Instance().ShowConfirmAskUI(question, () => Save(name), null);
    }

    public void OnNewly(SceneObject? go)
    {
        if (!HasRoom)
        {
            return;
        }

        m_kEditData = new RunePlanData { ID = m_lRuneDataList.Count };
        BeginEditing(NextName);
        m_bNewlyFlag = true;
    }

    public void OnAlter(SceneObject? go)
    {
        if (m_kCurrentPlan is not { } plan)
        {
            return;
        }

        m_kEditData = CopyOf(plan.ID, plan.planName, plan.troopID, plan.runeInfo.RuneList);
        BeginEditing(plan.planName);
    }

    public void OnNewlySave(SceneObject? go)
    {
        if (HasRoom)
        {
            SaveTroopRunes(m_lRuneDataList.Count, "UI_Rune_Plan_Notice3", NextName);
        }
    }

    public void OnClose(SceneObject? go)
    {
        if (m_eState == ShowState.Edit)
        {
            LeaveFor(ReturnToList);
            return;
        }

        Owner.SetActive(false);
        returnCall?.Invoke();
    }

    /// <summary>Goes where the player wants to, but asks first while he has changed a plan and not saved it.</summary>
    internal void LeaveFor(Action next)
    {
        if (Owner.Active && m_eState == ShowState.Edit && _isChanged)
        {
            UIManager.Instance().AskBeforeLoss(ConstString.Lan("UI_Rune_Plan_Unsaved"), () => next());
        }
        else
        {
            next();
        }
    }

    // Fills the slots itself: UpdateRuneList would enter the copy among the plans of its runes.
    private static RunePlanData CopyOf(int id, string name, int troop, List<int> runes)
    {
        var copy = new RunePlanData { ID = id, planName = name, troopID = troop };
        for (var slot = 0; slot < Math.Min(runes.Count, copy.runeInfo.RuneList.Count); slot++)
        {
            copy.runeInfo.RuneList[slot] = runes[slot];
        }

        copy.UpdateInfo();
        return copy;
    }

    private void BeginEditing(string name)
    {
        m_kInputName.value = name;
        (m_kCurrentPlan, _isChanged) = (m_kEditData, false);
        Enter(ShowState.Edit);
        m_kParent.OrNull()?.SetPlanEditor(m_kEditData);
        ShowPlan(m_kEditData);
    }

    private void OnPlanEdit(int pos, int guid)
    {
        PlanManager.EditPlan(pos, guid, m_kEditData);
        _isChanged = true;
        ShowPlan(m_kEditData);
        m_kParent.OrNull()?.SetPlanEditor(m_kEditData);
    }

    private void SaveTroopRunes(int id, string titleKey, string name)
    {
        if (Runes.GetRuneTroopInfo(m_nCurrentTroopId) is not { } worn)
        {
            return;
        }

        m_kEditData = CopyOf(id, "", m_nCurrentTroopId, worn.RuneList);
        UIManager.Instance().ShowInputUI(m_kParent.OrNull()?.Owner, ConstString.Lan(titleKey), name, null, Save, ReturnToList,
            m_nWordCountMin, m_nWordCountMax, Shared.ERewardType.RT_None, -1, null, true);
    }

    private void Save(string name)
    {
        m_kEditData.SetName(name);
        PlanManager.SavePlan(m_kEditData);
    }

    // A reply that comes while another view is shown changes nothing here.
    private void ReturnToList()
    {
        if (!Owner.Active || m_kParent.OrNull()?.m_nRightViewIndex != TroopView)
        {
            return;
        }

        m_bIsApplied = PlanManager.CheckRunePlanAppliedInTroop(m_nCurrentTroopId);
        RefreshList();
        m_kParent.OrNull()?.LeavePlanEditor();
        Enter(ShowState.Init);
    }
}
