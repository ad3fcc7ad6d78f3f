using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The window in which war equipment is made and improved:
/// its kinds on the left, and the families of one kind as a tree.
/// </summary>
public class UIEquipmentUpgrade : UIScriptBase
{
    private const int m_nResetPrice = 1;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIEquipmentUpgradeItem m_kBaseItem;
    [Layout] public UITableBox m_kGrid;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UICost m_kLabPrice;

    /// <summary>By the shape that the table names, from 1 on.</summary>
    [Layout] public UIEquipmentUpgradeTree[] m_kTreeList;
    [Layout] public UIEquipmentUpgradeOperation m_kOperation;
    [Layout] public UIPublicGuide m_kGuide;

    private readonly List<UIEquipmentUpgradeItem> m_kBaseBtnList = [];

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static Reward ResetPrice => new(ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_EQUIP_RESET_TICKET, m_nResetPrice);

    /// <summary>An EEquipmentType, and the kind within it.</summary>
    public (int Base, int Sub) Selected { get; private set; } = ((int)EEquipmentType.EET_XJ, 0);

    public void RefreshUI() => SelectSubItem(Selected.Base, Selected.Sub);

    public void SelectSubItem(int nBaseType, int nSubType)
    {
        Selected = (nBaseType, nSubType);
        m_kLabTitle.text = ConstString.LanFormat("UI_EquipmentZhanli_Notice", Army.GetEquipmentMaxZhanli());
        m_kBaseBtnList.ForEach(button => button.SelectSubItem(button.GetBaseType() == nBaseType ? nSubType : -1));
        SetTreeData(GetSubEquipmentItem(nBaseType, nSubType));
    }

    public List<CSVEquipmentLevelInfo.Item> GetSubEquipmentItem(int nBaseType, int nSubType) =>
        [.. CSVEquipmentLevelInfo.Instance().m_kItems.Values.Where(row => row.nType == nBaseType && row.nSubType == nSubType)];

    public void SetTreeData(List<CSVEquipmentLevelInfo.Item> list)
    {
        foreach (var (shape, tree) in m_kTreeList.Index())
        {
            tree.Owner.SetActive(false);
            if (list is [{ nPosType: var wanted }, ..] && shape == wanted - 1)
            {
                tree.SetData(list);
            }
        }
    }

    /// <summary>Folds the kinds of a type in or out.</summary>
    public void SelectBaseItem(UIEquipmentUpgradeItem button)
    {
        button.SetSelectState();
        m_kGrid.Reposition();
    }

    /// <summary>Opens a family at once.</summary>
    public void JumpToTarget(int id)
    {
        if (CSVEquipmentLevelInfo.Instance().GetItem(id) is { } family)
        {
            SelectSubItem(family.nType, family.nSubType);
            Open(family);
        }
    }

    /// <summary>With the player's piece of it, if he has one.</summary>
    public void Open(CSVEquipmentLevelInfo.Item family) =>
        m_kOperation.SetData(UIEquipmentUpgradeTreeItem.PieceOf(family), family);

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_EquipmentUpgrade);

    public void StartGuideStep(int nIndex) => Owner.SendDown("GoGuide", nIndex);

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Blood,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("Equipment_Title"));
        InitUI();
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_EquipmentAsset), RefreshUI);
        this.Watch(static () => UICost.Held(ResetPrice), () =>
            m_kLabPrice.ShowNeed((int)ResetPrice.Kind, ResetPrice.Parameter, ResetPrice.Count));

        // The guide makes the first piece, and waits until that can be done.
        var isGuided = !PlayerData.Instance().IsGuideFinish(GUIDE_TYPE.GT_EquipmentUpgrade)
            && UIEquipmentUpgradeTreeItem.CanBeMadeNow(GetSubEquipmentItem(Selected.Base, Selected.Sub)[0]);
        m_kGuide.Owner.SetActive(false);
        if (isGuided)
        {
            m_kGuide.Init(GUIDE_TYPE.GT_EquipmentUpgrade);
        }

        if (ScriptMgr.Instance().CallScript("GetRedPointData", ERedPoint.Equipment) is [double lit, ..])
        {
            m_nParam1 = (int)lit;
        }

        // An open piece would lie between the guide's finger and what it points at.
        if (!isGuided)
        {
            JumpToTarget(m_nParam1);
        }

        ScriptMgr.Instance().CallLuaFunction("system_red_point", "set_point_active_state", ERedPoint.Equipment, false);
    }

    protected void OnHelp() =>
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)UIHelp.HelpItem.HI_EquipmentUpgrade, 0, null, null);

    protected void OnReset()
    {
        if (Army.GetEquipmentAsset()?.AssetData is not [_, ..])
        {
            SYSInfoSystem.ToastKey("Equipment_Nothing");
        }
        else if (UICost.CanPay(ResetPrice))
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_Equipment_Notice01", m_nResetPrice),
                OnDoResetEquipment, null);
        }
    }

    private static void OnDoResetEquipment() => Wire.Send(null, ProtocolType.CS_Equipment_Reset);

    private void InitUI()
    {
        var types = Army.GetEquipmentBaseType();
        UIRows.Fill(m_kBaseBtnList, m_kBaseItem, m_kGrid.Owner, types.Count, (button, i) => button.SetData(types[i],
            [.. CSVEquipmentLevelInfo.Instance().m_kItems.Values.Where(row => row.nType == types[i])
                .DistinctBy(static row => row.nSubType)]));
        m_kGrid.Reposition();
    }
}
