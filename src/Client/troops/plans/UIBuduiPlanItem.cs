using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One plan in the plan window: its commanders, or what it takes to get it.</summary>
public class UIBuduiPlanItem : Component
{
    private const float PortraitScale = 0.6f;

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabNotice;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kObjSelect;
    [Layout] public UIPicture m_kTexSelect;
    [Layout] public UIPicture m_kTexNum;
    [Layout] public UIPicture m_kTexTenNum;
    [Layout] public UIPicture m_kTexFormation;
    [Layout] public SceneObject m_kBtnCopyTo;
    [Layout] public UICommonButton m_kComBtnUnLock;

    private readonly List<UIPortraitByGuid> m_kListHead = [];
    private int m_nIndex = -1;
    private bool m_bHasTroopData;
    private string m_strOpenNotice = "";

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private bool IsUnlocked => m_nIndex < Army.GetCurPlanTroopsCount();

    public void SetData(int nPlanIndex)
    {
        m_nIndex = nPlanIndex;
        var (drawn, plans) = (Army.GetDirty(), Army.GetCurPlanTroopsCount());
        this.Watch(Army.GetDirty, () =>
        {
            // One more plan changes nothing in the troops.
            var isNews = Army.GetDirty() != drawn && Army.GetCurPlanTroopsCount() == plans;
            plans = Army.GetCurPlanTroopsCount();
            RefreshUI(isNews);
        });
    }

    /// <param name="bAuto">The server has changed something.</param>
    public void RefreshUI(bool bAuto)
    {
        var (commanders, inUse) = (Army.GetBuduiCommanderGuids(m_nIndex), m_nIndex == Army.GetUsingPlan());
        var closed = IsUnlocked ? null : TroopPlans.WhyClosed(m_nIndex);
        m_bHasTroopData = commanders.Exists(guid => guid != 0);
        m_strOpenNotice = closed
            ?? (!IsUnlocked ? ConstString.Lan("UI_Budui_Plan_Tip006")
                : m_bHasTroopData ? ""
                : ConstString.Lan("UI_ChangeTroop01"));
        m_kLabNotice.text = m_strOpenNotice;
        m_kLabName.text = Army.GetTroopPlanName(m_nIndex, EBattleType.EBT_None);
        TroopPlans.ShowNumber(m_nIndex, TroopPlans.WindowDigits, m_kTexTenNum, m_kTexNum);
        UIRows.Fill(m_kListHead, () => UICardFactory.GetUIPortraitByGuid().PlaceUnder(m_kGrid.Owner, scale: PortraitScale),
            m_bHasTroopData ? commanders.Count : 0, (head, troop) => head.SetGuid(commanders[troop]));
        m_kGrid.Reposition();

        m_kObjSelect.SetActive(inUse);
        m_kTexSelect.Owner.SetActive(IsUnlocked);
        RenderUtility.LoadUITextureColored(m_kTexSelect,
            inUse ? "UI/Icon/Icon_select_On_Tex" : "UI/Icon/Icon_select_Off_Tex", true);
        m_kBtnCopyTo.SetActive(m_bHasTroopData && !inUse && ELimitIndex.LI_CopyTroop.IsOpen());
        m_kComBtnUnLock.Owner.SetActive(TroopPlans.IsBought(m_nIndex) && !IsUnlocked && closed is null);
        if (m_kComBtnUnLock.Owner.Active)
        {
            m_kComBtnUnLock.SetButtonState(TroopPlans.PriceOf(m_nIndex), ERewardType.RT_Money, 0);
        }

        var formation =
            m_bHasTroopData ? CSVBattleFormation.Instance().GetItem(Army.GetTroopData(m_nIndex)!.battle_formation) : null;
        m_kTexFormation.Owner.SetActive(
            formation is not null && RenderUtility.LoadUITextureColored(m_kTexFormation, formation.strIcon, true));
        if (bAuto && inUse)
        {
            SYSInfoSystem.ToastKey("UI_Budui_Success");
        }
    }

    protected void OnClick()
    {
        if (IsUnlocked && !Army.GetDefendPlanChangingFlag())
        {
            Ask(ConstString.LanFormat("UI_Budui_ChangePlan_Confirm", m_nIndex + 1), () => Army.OnReqChangePlan(m_nIndex));
        }
        else if (IsUnlocked && m_bHasTroopData)
        {
            Army.OnReqSystemDefendPlan(Army.GetCurChangeDefendBatteType(), m_nIndex);
            MessageHelper.Broadcast(MessageName.MN_DoChangeDefendPlan, false, 0);
        }
        else
        {
            SYSInfoSystem.Toast(m_strOpenNotice);
        }
    }

    protected void OnCopyToClick()
    {
        if (m_bHasTroopData)
        {
            UIManager.Instance().AskBeforeLoss(
                ConstString.LanFormat("UI_CopyTo_Comfirm", Army.GetUsingPlan() + 1, m_nIndex + 1), OnCopyToComfirm);
        }
        else
        {
            OnCopyToComfirm();
        }
    }

    protected void OnUnLockPlan()
    {
        if (m_nIndex == Army.GetCurPlanTroopsCount())
        {
            Ask(ConstString.LanFormat("UI_Budui_Plan_Tip007", TroopPlans.PriceOf(m_nIndex), m_nIndex + 1), Army.OnReqUnLockPlan);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Budui_Plan_Tip005");
        }
    }

    private static void Ask(string question, UIMessageBoxConfirm.OnConfirm yes) =>
        UIManager.Instance().ShowConfirmAskUI(question, yes, null);

    private void OnCopyToComfirm() =>
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_COPY_TROOPS, Army.GetUsingPlan(), m_nIndex);
}
