using Engine;
using Shared;
using Widgets;
using static Client.UIRuneSmriti.ERuneSelectType;

namespace Client;

/// <summary>An attribute of one of the two runes, to be chosen for the transfer.</summary>
public class UIRuneSmritiAttrItem : Component
{
    private const string FirstShow = "UI_RuneSmriti_show01", SecondShow = "UI_RuneSmriti_show02";

    private static readonly Color _giver = new(1, 0.8901961f, 0.654902f), _blocked = new(0.5f, 0.5f, 0.5f);

    [Layout] public UIRuneSmriti m_kPanelMain;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabValue;
    [Layout] public UIWidget m_kBg;
    [Layout] public SceneObject m_kObjSelect;
    [Layout] public ClipPlayer m_kAnimator;
    [Layout] public UIWidget m_kAlpha;

    private readonly List<int> m_kListTargetAttr = [];
    private readonly List<int> m_kListConsumeAttr = [];
    private int m_nKey;
    private UIRuneSmriti.ERuneSelectType m_eType;

    public void SetData(string name, string value, UIRuneSmriti.ERuneSelectType type, int key, int index)
    {
        m_kAnimator.Stop();
        m_kAnimator.Enabled = false;
        m_kAnimator.Transform.LocalScale = System.Numerics.Vector3.One;
        SetAlpha(1);
        (m_kLabName.text, m_kLabValue.text) = (name, value);
        (m_nKey, m_eType) = (key, type);
        Owner.Name = $"Item{index}";
        if (type == ERST_Consume)
        {
            m_kBg.color = _giver;
            var color = ColorOfGift();
            (m_kLabName.color, m_kLabValue.color) = (color, color);
        }

        m_kObjSelect.SetActive(m_kPanelMain.GetCurKey(type) == key);
        Owner.SetActive(true);
    }

    /// <summary>Plays one of the row's two animations from its start.</summary>
    public void PlayAnimator(bool isFirst)
    {
        SetAlpha(1);
        m_kAnimator.Enabled = true;
        m_kAnimator.Stop();
        m_kAnimator.Play(isFirst ? FirstShow : SecondShow);
    }

    public void SetAlpha(float alpha) => m_kAlpha.Alpha = alpha;

    protected void OnClick()
    {
        if (m_eType == ERST_Target)
        {
            m_kPanelMain.ClearConsumeAttrKey();
        }

        var target = m_kPanelMain.GetCurKey(ERST_Target);
        if (m_kListTargetAttr.Contains(m_nKey) && m_nKey != target)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip25");
        }
        else if (m_kListConsumeAttr.Contains(target) && m_nKey != target)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip29");
        }
        else if (target != UIRuneSmriti.NoKey || m_eType == ERST_Target)
        {
            m_kPanelMain.OnSelectAttr(m_eType, m_nKey);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip16");
        }
    }

    private Color ColorOfGift()
    {
        var target = m_kPanelMain.GetCurKey(ERST_Target);
        if (target == UIRuneSmriti.NoKey)
        {
            return _blocked;
        }

        Refill(m_kListTargetAttr, ERST_Target);
        Refill(m_kListConsumeAttr, ERST_Consume);
        var isBlocked = m_nKey != target && (m_kListTargetAttr.Contains(m_nKey) || m_kListConsumeAttr.Contains(target));
        return isBlocked ? _blocked
            : SYSRuneSystem.Instance().IsSameTypeAttr(target, m_nKey) ? Color.White
            : StringHelper.GetNormalColor(ENormalColor.ENC_Red, "", out _);
    }

    private void Refill(List<int> keys, UIRuneSmriti.ERuneSelectType side)
    {
        keys.Clear();
        keys.AddRange(m_kPanelMain.GetRuneInfo(side)?.SecondAttr.m_arr_value_list.Select(static pair => pair.m_key) ?? []);
    }
}
