/*
 * Shows m_iRepeatBattleCount and lets the player ask for more through SYSShopSystem. The label is
 * drawn on the first frame and again at each MN_UseGoods message; nothing else refreshes it.
 */
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Shows the sweeps that are left, and offers more.</summary>
public class UIBtnBuyRepeatCount : Component
{
    [Layout] public UILabel m_kLabCount;
    [Layout] public SceneObject m_kBtnBuy;

    public void OnBuyRepeatCount() => SYSShopSystem.Instance().OnResetRaidCount(Owner.GetAbove<UIScreenRoot>()?.Owner);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnBuy).onClick = _ => OnBuyRepeatCount();
        // A button without a collider gets one of 40 by 40, to have an area that can be pressed.
        if (m_kBtnBuy.Get<BoxCollider>() == null)
        {
            m_kBtnBuy.Add<BoxCollider>().Size = new Vector3(40, 40, 0);
        }

        this.Listen(MessageName.MN_UseGoods, Draw);
        Draw();
    }

    private void Draw()
    {
        var left = PlayerData.Instance().m_iRepeatBattleCount;
        // Zero or less is red, 1 and up white.
        var colour = left < 1 ? ETextColor.ETC_Red : ETextColor.ETC_White;
        m_kLabCount.text = ConstString.Lan("UI_Tuitu_Count") + SYSInfoSystem.Instance().SetColor($"{left}", colour);
    }
}
