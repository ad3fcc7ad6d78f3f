using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The page on which a weapon gets attributes by smelting, and their values are rolled again.</summary>
public class UIWeaponSmelt : Component
{
    private const float TimeBetweenTaps = 1;
    private const int TextsOfAType = 2;
    private const string Good = "008a17";
    private const string Top = "bf1314";

    [Layout] public SceneObject m_kObjUnlock;
    [Layout] public UICost m_kLabUnlockCost;
    [Layout] public SceneObject m_kObjSmelt;
    [Layout] public UIWeaponSmeltAttrItem[] m_kListSmeltAttrItem;
    [Layout] public UICost m_kLabRefreshStoneCount;
    [Layout] public UICost m_kLabResetTicketCount;
    [Layout] public SceneObject m_kViewPanel;
    [Layout] public UIScrollArea m_kSpring;
    [Layout] public UILabel m_kLabSmeltViewContent;
    [Layout] public SceneObject[] m_kSmeltAttrQualityBtns;
    [Layout] public SceneObject[] m_kSmeltAttrQualitySelected;

    private MagicWeapon? m_kWeapon;
    private float m_nRecordTime;

    public enum ESmeltResetType
    {
        UnLock = 0,
        Reset = 1,
    }

    private int Lines => m_kWeapon?.m_smeltAttrs.m_arr_value_list.Count ?? 0;

    /// <summary>The colour of a value: a top one stands out.</summary>
    public static string Colour(CSVMagicWeaponSmeltAttr.Item row, int value) => row.IsTop(value) ? Top : Good;

    public void SetWeapon(MagicWeapon weapon)
    {
        m_kWeapon = weapon;
        m_kObjUnlock.SetActive(Lines == 0);
        m_kObjSmelt.SetActive(Lines > 0);
        foreach (var (i, row) in m_kListSmeltAttrItem.Index())
        {
            row.SetData(weapon, i);
        }
    }

    protected override void OnFirstFrame()
    {
        foreach (var (i, button) in m_kSmeltAttrQualityBtns.Index())
        {
            UIEventListener.Get(button).onClick = _ => SelectView(i);
        }

        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_Base_Assets), () =>
        {
            Show(m_kLabUnlockCost, WeaponPrices.Unlocking);
            Show(m_kLabRefreshStoneCount, WeaponPrices.Smelting);
            Show(m_kLabResetTicketCount, WeaponPrices.SmeltingReset);
        });

        static void Show(UICost label, Reward price) => label.ShowNeed((int)price.Kind, price.Parameter, price.Count);
    }

    protected override void OnSwitchedOn() => m_kViewPanel.SetActive(false);

    protected void OnUnlock()
    {
        if (IsNewTap() && UICost.CanPay(WeaponPrices.Unlocking))
        {
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(ConstString.Lan("UI_Weapon_Smelt_Confrim04"), WeaponPrices.Unlocking), Draw, null);
        }
    }

    // With a single line there is little to lose.
    protected void OnReset()
    {
        if (!IsNewTap() || !UICost.CanPay(WeaponPrices.SmeltingReset))
        {
            return;
        }

        var price = WeaponPrices.SmeltingReset;
        if (Lines < 2)
        {
            Draw();
            return;
        }

        UIManager.Instance().ShowConfirmAskUI(
            $"{ConstString.LanFormat("UI_Weapon_Smelt_Confrim02", UICost.Name(price), "*", price.Count)}\n\n"
                + ConstString.Lan("UI_Weapon_Smelt_Reset_Tip01"),
            Draw, null);
    }

    protected void OnView()
    {
        m_kViewPanel.SetActive(true);
        SelectView(0);
    }

    protected void OnCloseView() => m_kViewPanel.SetActive(false);

    private static string ViewText(int view)
    {
        var (type, isTop) = (view / TextsOfAType + 1, view % TextsOfAType == 1);
        return string.Join("\n\n",
            CSVMagicWeaponSmeltAttr.Instance().m_kItems.Values.Where(row => row.nType == type).Select(row =>
            {
                var (least, most) = isTop ? (row.nQdtgMin, row.nQdtgMax) : (row.nQcblMin, row.nQcblMax);
                var weapons = SYSMagicWeapon.Instance();
                return StringHelper.SafeStringFormat(row.strDesc,
                    $"[c][{(isTop ? Top : Good)}]{weapons.FormatAttrValue(row.id, least)} - {weapons.FormatAttrValue(row.id, most)}[-][/c]");
            }));
    }

    private void SelectView(int view)
    {
        m_kLabSmeltViewContent.text = ViewText(view);
        m_kSpring.ResetPosition();
        foreach (var (i, mark) in m_kSmeltAttrQualitySelected.Index())
        {
            mark.SetActive(i == view);
        }
    }

    private bool IsNewTap()
    {
        var isNew = FrameTime.RealNow - m_nRecordTime >= TimeBetweenTaps;
        m_nRecordTime = isNew ? FrameTime.RealNow : m_nRecordTime;
        return isNew;
    }

    private void Draw() =>
        SYSMagicWeapon.Instance().ResetSmelt(m_kWeapon!.Guid, (int)(Lines == 0 ? ESmeltResetType.UnLock : ESmeltResetType.Reset));
}
