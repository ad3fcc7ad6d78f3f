using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Refills the player's troops for grain, and sells packs of resources.</summary>
public class UICupCountryPayPanel : Component
{
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UILabel m_kBuyBingLiCostLC;
    [Layout] public SceneObject m_kBtnBuyBingLi;
    [Layout] public UILabel[] m_kGiftRes = [];
    [Layout] public UILabel m_kBuyGiftNeedMoney;
    [Layout] public SceneObject m_kBtnBuyGift;
    [Layout] public UILabel m_kLabTitleR;
    [Layout] public SceneObject m_kTexLine;
    [Layout] public UILabel m_kLabShanZeiDesc;

    public int m_MoneyStall;
    public int m_MoneyStallShanZei;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private static bool IsRobber => War.IsJoinShanzeiTeam() || War.IsShanZeiFaction();

    public void ShowPayPanel()
    {
        RefreshMoneyStall();
        Owner.SetActive(true);
    }

    public void RefreshMoneyStall()
    {
        var ratio = War.GetCupCountryConf()?.nSZBuyResCostRatdouble ?? 1;
        m_MoneyStall = War.getBuyResCost(War.getMyselfInfo()?.buyResCnt ?? 0);
        m_MoneyStallShanZei = (int)(ratio * m_MoneyStall);
        m_kLabTitleR.text = ConstString.Lan(IsRobber ? "UI_CupCountry_Text16" : "UI_CupCountryNotice12");
        m_kBuyGiftNeedMoney.text = IsRobber
            ? $"{m_MoneyStall:N0}\n{m_MoneyStallShanZei:N0}"
            : $"{m_MoneyStall:N0}";
        m_kTexLine.SetActive(IsRobber);
        m_kLabShanZeiDesc.text = IsRobber ? ConstString.LanFormat("UI_CupCountry_Text17", ratio * 10) : "";
    }

    public void OnCloseThisPanel(SceneObject go) => Owner.SetActive(false);

    public void OnBuyBingli(SceneObject go)
    {
        if (War.getMyselfInfo() is not { } me)
        {
            return;
        }

        if (WarUI.HasSetOut())
        {
            WarUI.Box("UI_CupCountry_InMoveTeamLimit");
        }
        else if (me.bingli >= War.GetMaxBingliByZhanli(me))
        {
            WarUI.Box("UI_CupCountry_BuyBingliFullMessage");
        }
        else
        {
            WarUI.Ask(ConstString.LanFormat("UI_CupCountry_BuyBingliAlert", War.getBuyBlCostLC()), Refill);
        }
    }

    public void OnBuyGift(SceneObject go)
    {
        var price = IsRobber ? m_MoneyStallShanZei : m_MoneyStall;
        if (SYSInfoSystem.Instance().GetMoney() < price)
        {
            WarUI.Box("MoneyNotEnough");
        }
        else
        {
            WarUI.Ask(ConstString.LanFormat("UI_CupCountry_BuyResGift", price), War.ReqBuyResource);
        }
    }

    protected override void OnCreated()
    {
        m_kBuyBingLiCostLC.text = $"{War.getBuyBlCostLC():N0}";
        foreach (var (label, count) in m_kGiftRes.Zip(War.getGiftRes()))
        {
            label.text = $"{count:N0}";
        }

        UIEventListener.Get(m_kBtnClose).onClick = OnCloseThisPanel;
        UIEventListener.Get(m_kBtnBuyBingLi).onClick = OnBuyBingli;
        UIEventListener.Get(m_kBtnBuyGift).onClick = OnBuyGift;
        this.Listen(MessageName.MN_CC_UpdateSelfInfo, RefreshMoneyStall);
    }

    private void Refill()
    {
        if (War.getMyselfInfo() is not { } me)
        {
            return;
        }

        if (me.resource.At((int)eCCResType.E_CC_RES_SHI) < War.getBuyBlCostLC())
        {
            WarUI.Box("UI_CupCountry_LCNotEnough");
            return;
        }

        War.ReqBuyBingli();
        WarUI.SayOne("Audio/CupCountry/voice/pay/cc_getBingli0", 3);
        Owner.SetActive(false);
    }
}
