using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A line of smelting. Its value is rolled once, or again and again until a top one falls.</summary>
public class UIWeaponSmeltAttrItem : Component
{
    private const float TimeBetweenRolls = 1;
    private const float LongestWait = 5;

    // The player agrees once to what a roll costs, for both lines.
    private static bool s_bHasSmeltClicked;

    [Layout] public SceneObject m_kQulityTip;
    [Layout] public UILabel m_kLabTypeTitle;
    [Layout] public UILabel m_kLabContent;
    [Layout] public SceneObject m_kObjRunning;

    private MagicWeapon? m_kWeapon;
    private int m_nIndex = -1;
    private (int Weapon, int Key, int Value) _shown;
    private float m_nRecordTime;
    private bool m_bFirstClick = true;

    // While the line is rolled again and again.
    private bool m_bOneKey;

    /// <summary>What a line gives: an attribute, or something special.</summary>
    public enum ESmeltAttrType
    {
        None = 0,
        Attr = 1,
        TeXiao = 2,
    }

    private static Reward Price => WeaponPrices.Smelting;

    public void SetData(MagicWeapon weapon, int index)
    {
        (m_kWeapon, m_nIndex) = (weapon, index);
        var line = weapon.m_smeltAttrs.m_arr_value_list.ElementAtOrDefault(index);
        var row = line is null ? null : CSVMagicWeaponSmeltAttr.Instance().GetItem(line.m_key);
        Owner.SetActive(row is not null);
        if (line is null || row is null || _shown == (weapon.Guid, line.m_key, line.m_value))
        {
            return;
        }

        var isRolled = _shown.Weapon == weapon.Guid;
        _shown = (weapon.Guid, line.m_key, line.m_value);
        m_kQulityTip.SetActive(row.IsTop(line.m_value));
        m_kLabContent.text = WeaponTexts.LineText(row, line.m_value, UIWeaponSmelt.Colour(row, line.m_value));
        m_kLabTypeTitle.text = WeaponTexts.LineTitle(weapon, index, row, "UI_Weapon_Smelt_Tip01");
        if (isRolled)
        {
            Tell(row, line.m_value);
        }
    }

    protected override void OnSwitchedOn()
    {
        (s_bHasSmeltClicked, m_bFirstClick) = (false, true);
        Run(false);
    }

    protected override void OnSwitchedOff() => Run(false);

    protected override void OnEveryFrame()
    {
        // An answer that doesn't come must not lock the line.
        if (m_bOneKey && FrameTime.RealNow - m_nRecordTime > LongestWait)
        {
            Run(false);
        }
    }

    protected void OnSmelt()
    {
        if (m_bOneKey || FrameTime.RealNow - m_nRecordTime < TimeBetweenRolls || !UICost.CanPay(Price))
        {
            return;
        }

        if (s_bHasSmeltClicked)
        {
            Roll();
            return;
        }

        UIManager.Instance().ShowConfirmAskUI(
            ConstString.LanFormat("UI_Weapon_Smelt_Confrim01", UICost.Name(Price), "*", Price.Count), Roll, null);
    }

    protected void OnSmeltOneKey()
    {
        if (m_bOneKey)
        {
            return;
        }

        if (m_bFirstClick)
        {
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.LanFormat("UI_Weapon_Smelt_OneKey_Ask", Price.Written()), Begin, null);
        }
        else
        {
            Begin();
        }

        void Begin()
        {
            m_bFirstClick = false;
            Run(true);
            Continue();
        }
    }

    /// <summary>The next roll of a run, which ends with the stones.</summary>
    protected void Continue()
    {
        if (m_bOneKey && UICost.CanPay(Price))
        {
            Roll();
        }
        else
        {
            Run(false);
        }
    }

    private void Run(bool goes)
    {
        m_bOneKey = goes;
        m_kObjRunning.SetActive(goes);
    }

    private void Roll()
    {
        if (Owner.ActiveInScene)
        {
            (m_nRecordTime, s_bHasSmeltClicked) = (FrameTime.RealNow, true);
            SYSMagicWeapon.Instance().Smelt(m_kWeapon!.Guid, m_nIndex);
        }
    }

    private void Tell(CSVMagicWeaponSmeltAttr.Item row, int value)
    {
        const float Pause = 0.1f;
        if (value >= row.nQcblMin && value <= row.nQcblMax)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_Smelt_Success");
        }

        if (!row.IsTop(value))
        {
            if (m_bOneKey)
            {
                CallLater(nameof(Continue), Pause);
            }

            return;
        }

        Run(false);
        if (!UIManager.Instance().m_bIsMessageOpenOnlyOne)
        {
            var top = $"[c][bf1314]{ConstString.Lan("UI_Weapon_SmeltAttrQuality02")}[-][/c]";
            var news = ConstString.LanFormat("UI_Weapon_Smelt_Confrim03", top, $"[ffd700]{m_kLabTypeTitle.text}[-]");
            UIManager.Instance().ShowMessageUIOnlyOne($"{news}\n\n{m_kLabContent.text}", static () =>
            {
                UIManager.Instance().OnCloseMessageUI();
                UIManager.Instance().OnCloseMessageUIOnlyOne();
            }, ConstString.Lan("OK"));
        }
    }
}
