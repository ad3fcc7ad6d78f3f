using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The button of one plan on the formation screen.</summary>
public class UIChangePlanItem : Component
{
    private static readonly Vector3 _loneDigit = new(-1, -1, 0);
    private static readonly Vector3 _secondDigit = new(8, -1, 0);

    [Layout] public UILabel m_kChangePlanLabel;
    [Layout] public UIPicture m_kPlanNumTex;
    [Layout] public UIPicture m_kPlanTenNumTex;
    [Layout] public UIPicture m_kPlanBtnTex;
    [Layout] public UIPicture m_kPlanBgTex;

    public void SetData(int index)
    {
        var army = SYSBuduiSystem.Instance();
        var (unlocked, inUse) = (index < army.GetCurPlanTroopsCount(), index == army.GetUsingPlan());
        TroopPlans.ShowNumber(index, "UI/BuZhen/icon_0", m_kPlanTenNumTex, m_kPlanNumTex);
        m_kPlanNumTex.Transform.LocalPosition = m_kPlanTenNumTex.Owner.Active ? _secondDigit : _loneDigit;
        m_kChangePlanLabel.text = inUse ? ConstString.Lan("UI_TagItemZhenRong") : "";
        RenderUtility.LoadUITextureColored(
            m_kPlanBtnTex,
            !unlocked ? "UI/BuZhen/button_tex" : inUse ? "UI/BuZhen/button_Ss_tex" : "UI/BuZhen/button_S_tex", true);
        RenderUtility.LoadUITextureColored(m_kPlanBgTex, inUse ? "UI/BuZhen/bg_battle05_tex" : "UI/BuZhen/bg_battle01_tex", true);
    }
}
