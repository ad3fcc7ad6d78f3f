using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Clears the fatigue of the player's warrior for diamonds.</summary>
public class UIGuildWarClearDebuff : Component
{
    private const int AskDepth = 6;

    [Layout] public SceneObject m_kBtnClear;
    [Layout] public UILabel m_kLabPrice;

    public int m_nPrice;
    public EChatMsgType m_eWarType;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    protected override void OnFirstFrame()
    {
        m_eWarType = War.isInGuildBattle ? EChatMsgType.CMT_Group : EChatMsgType.CMT_Team;
        UIEventListener.Get(m_kBtnClear).onClick = _ => OnClear();
    }

    protected override void OnEveryFrame()
    {
        var layers = (int)War.GetTired();
        m_kBtnClear.SetActive(layers > 0);
        if ((m_eWarType == EChatMsgType.CMT_Team
            ? CSVGlobalBuy.Instance().PriceOfRest(layers)
            : CSVGuildBuy.Instance().PriceOfRest(layers)) is { } price)
        {
            m_nPrice = price;
            m_kLabPrice.text = $"{price}";
            m_kLabPrice.color = price < SYSInfoSystem.Instance().GetMoney() ? Color.White : new Color(1, 0, 0);
        }
    }

    private void OnClear()
    {
        if (SYSInfoSystem.Instance().GetMoney() < m_nPrice)
        {
            SYSInfoSystem.ToastKey("MoneyNotEnough");
            return;
        }

        var windows = UIManager.Instance();
        var question = windows.ShowConfirmAskUI(
            ConstString.LanFormat("UI_GlobalBattleNotice01", m_nPrice),
            () => SYSGlobalBattleSystem.Instance().OnReqClearDebuff(m_eWarType),
            windows.OnCloseConfirmAskUI);
        windows.SetDepth(question, AskDepth);
    }
}
