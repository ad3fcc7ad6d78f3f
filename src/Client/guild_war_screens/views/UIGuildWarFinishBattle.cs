using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// What the player's warrior does after a fight: go on, rest, or go home.
/// Without a choice in time he goes home.
/// </summary>
public class UIGuildWarFinishBattle : Component
{
    private const string TooDear = "[DB0004]";
    private const int AskDepth = 6;

    /// <summary>Goes on, clears the fatigue, goes home.</summary>
    [Layout] public SceneObject m_kBtn01;
    [Layout] public SceneObject m_kBtn02;
    [Layout] public SceneObject m_kBtn03;

    [Layout] public UILabel m_kLabDesc01;
    [Layout] public UILabel m_kLabDesc02;
    [Layout] public UILabel m_kLabDesc03;
    [Layout] public UILabel m_kLabMsg;
    [Layout] public UILabel m_kLabPrice;

    public int m_nPrice;
    public EChatMsgType m_eWarType;

    /// <summary>The player has agreed to the price once.</summary>
    public bool bNotice;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    private static uint OwnId => PlayerData.Instance().GetPlayerID();

    private static int Money => SYSInfoSystem.Instance().GetMoney();

    public void OnAttack(SceneObject go) => Order(player_act_type.ACT_CONTINUE_MOVE);

    public void OnStop(SceneObject go) => Order(player_act_type.ACT_GO_BACK);

    /// <summary>Why the fatigue can't be cleared; empty if it can.</summary>
    public string CheckCondition() => Money < m_nPrice ? ConstString.Lan("MoneyNotEnough") : "";

    public void OnClearDebuff(SceneObject go)
    {
        if (CheckCondition() is { Length: > 0 } why)
        {
            SYSInfoSystem.Toast(why);
        }
        else if (bNotice)
        {
            OnConfirmClearDebuff();
        }
        else
        {
            UIManager.Instance().SetDepth(
                UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_GlobalBattleNotice01", m_nPrice),
                    OnConfirmClearDebuff, OnCloseAskUI), AskDepth);
        }
    }

    public void OnConfirmClearDebuff()
    {
        SYSGlobalBattleSystem.Instance().OnReqClearDebuff(m_eWarType);
        bNotice = true;
        Owner.SetActive(false);
    }

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtn01).onClick = OnAttack;
        UIEventListener.Get(m_kBtn02).onClick = OnClearDebuff;
        UIEventListener.Get(m_kBtn03).onClick = OnStop;
        m_kLabDesc01.text = ConstString.Lan("UI_GlobalBattleNotice06");
        m_kLabDesc02.text = ConstString.Lan("UI_GlobalBattleNotice04");
        m_kLabDesc03.text = ConstString.Lan("UI_GlobalBattleNotice05");
        m_eWarType = War.isInGuildBattle ? EChatMsgType.CMT_Group : EChatMsgType.CMT_Team;
    }

    protected override void OnEveryFrame()
    {
        if (War.GetIDWin() != 0)
        {
            Owner.SetActive(false);
            return;
        }

        if (War.GetWarriorData((int)OwnId) is not { } warrior)
        {
            return;
        }

        var left = (int)(warrior.m_fEndTime - FrameTime.Now);
        if (left <= 0)
        {
            OnStop(Owner);
            return;
        }

        var layers = War.GetTired();
        m_kLabMsg.text = (layers == 0 ? "" : ConstString.LanFormat("UI_GlobalBattleNotice02", SYSGuildAndGlobleInterface.Penalty))
            + ConstString.LanFormat("UI_GlobalBattleNotice03", left);
        var cost = PriceOf((int)layers);
        m_kBtn02.SetActive(cost is not null);
        if (cost is { } price)
        {
            m_nPrice = price;
            m_kLabPrice.text = Money < price ? $"{TooDear}{price}[-]" : $"{price}";
        }
    }

    private int? PriceOf(int layers) => m_eWarType == EChatMsgType.CMT_Team
        ? CSVGlobalBuy.Instance().PriceOfRest(layers)
        : CSVGuildBuy.Instance().PriceOfRest(layers);

    private void Order(player_act_type act)
    {
        War.ReqBattleWarAct(act, OwnId);
        Owner.SetActive(false);
    }
}
