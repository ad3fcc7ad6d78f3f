using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.ECCRobberActionType;

namespace Client;

/// <summary>The label over a robbers' camp: how many there are, what they are about to do, and what the player can do.</summary>
public class UICupCountryRobberItem : Component
{
    private const int Lines = 7;

    /// <summary>The line that tells whom the player has joined.</summary>
    private const int JoinedLine = 6;

    [Layout] public UICupCountry m_kPanelCountry;
    [Layout] public UILabel m_kRobberNum;
    [Layout] public UILabel m_kLabState;
    [Layout] public SceneObject m_kObjParticular;
    [Layout] public UILabel m_kLabRobberName;
    [Layout] public UILabel[] m_kLabDescList = new UILabel[Lines];
    [Layout] public SceneObject m_kBtnAction;
    [Layout] public UIPicture m_kTexBtnBg;
    [Layout] public UILabel m_kLabAction;
    [Layout] public SceneObject m_kObjAllyIcon;

    private int m_nTarCityId;
    private int m_nAttackEndTime;
    private int m_nGatherTime;
    private int m_nNum2Bingli;
    private bool m_bIsGathering;
    private bool m_bIsAttacking;
    private EButtonState m_btnState = EButtonState.EBS_Nomral;
    private ECCRobberActionType m_eActionType;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(int robberCount, int nTarCityId)
    {
        (m_nTarCityId, m_nNum2Bingli) = (nTarCityId, War.GetCupCountryConf()?.nShanzeiOneBl ?? 0);
        m_kRobberNum.text = $"{robberCount:N0}";
        m_kObjAllyIcon.SetActive(War.IsAllyRobber(nTarCityId));
        RefreshDetailUI();
    }

    public void SelectRobber(bool select)
    {
        var opens = select && War.findCityByCityID(m_nTarCityId) is { shanzei: > 0 };
        m_kObjParticular.SetActive(opens);
        WarUI.Raise(this, opens);
        if (opens)
        {
            RefreshDetailUI();
        }
    }

    public void RefreshDetailUI()
    {
        if (War.findCityByCityID(m_nTarCityId) is not { } city)
        {
            return;
        }

        (m_nGatherTime, m_nAttackEndTime) = (city.gatherEndTime, city.szAttackEndTime);
        (m_bIsGathering, m_bIsAttacking) = (War.IsRobberGathering(m_nTarCityId), War.IsRobberAttacking(m_nTarCityId));
        if (!m_kObjParticular.Active || CSVCupCountryCitys.Instance().GetItem(m_nTarCityId) is not { } row)
        {
            return;
        }

        m_btnState = EButtonState.EBS_Nomral;
        m_kLabRobberName.text = ConstString.LanFormat("UI_CupCountry_Notice37", row.strName);
        Array.ForEach(m_kLabDescList, static line => line.text = "");
        m_kLabDescList[0].text = ConstString.LanFormat("UI_CupCountry_Notice38", WarUI.Short(city.szPlayerBingli));
        if (m_bIsGathering)
        {
            ShowGathering(city, row);
            ChooseAction(city);
        }
        else
        {
            m_kLabDescList[1].text = ConstString.Lan("UI_CupCountry_Notice46");
            m_kLabDescList[2].text = ConstString.LanFormat("UI_CupCountry_Notice42", row.strName);
            m_kBtnAction.SetActive(false);
            ShowJoined();
        }
    }

    public string GetJoinTarSZTip() =>
        ConstString.Lan(War.getMyselfInfo()?.joinShanzeiCity == m_nTarCityId
            ? "UI_CupCountry_Notice68"
            : "UI_CupCountry_Notice69");

    public void OnAction(SceneObject go)
    {
        if (m_btnState == EButtonState.EBS_Disable)
        {
            if (m_eActionType == E_CC_RAT_ASSIST)
            {
                WarUI.Notice("UI_CupCountry_Notice51");
            }
            else if (War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_JOINSZ)
            {
                WarUI.Notice("UI_CupCountry_Notice64");
            }

            return;
        }

        if (m_eActionType is E_CC_RAT_ALLY or E_CC_RAT_JOIN)
        {
            WarUI.Ask(ConstString.LanFormat(m_eActionType == E_CC_RAT_ALLY ? "UI_CupCountry_Notice50" : "UI_CupCountry_Notice55",
                Price), OnReqAction);
        }
        else
        {
            m_kPanelCountry.actionRobber(m_nTarCityId, m_eActionType == E_CC_RAT_ATTACK);
        }

        m_kObjParticular.SetActive(false);
    }

    public void OnReqAction()
    {
        if (!War.IsRobberGathering(m_nTarCityId))
        {
            WarUI.Notice("UI_CupCountry_Notice60");
        }
        else if (SYSInfoSystem.Instance().GetMoney() + Booked < Price)
        {
            WarUI.Notice("MoneyNotEnough");
        }
        else if (m_eActionType == E_CC_RAT_JOIN)
        {
            Join();
        }
        else if (War.IsAllyRobber(m_nTarCityId))
        {
            WarUI.Notice("UI_CupCountry_Notice61");
        }
        else if (!War.IsCanAllyRobber())
        {
            WarUI.Notice("UI_CupCountry_Notice62");
        }
        else
        {
            War.ReqAllyRobber(m_nTarCityId);
        }
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnAction).onClick = OnAction;
        this.Listen(MessageName.MN_CC_RefreshRobberDetail, RefreshDetailUI);
        m_kObjParticular.SetActive(false);
    }

    protected override void OnEveryFrame()
    {
        if (m_kObjParticular.Active)
        {
            WarUI.KeepInView(m_kObjParticular);
        }

        if (m_bIsGathering)
        {
            refreshGatherCountDown();
        }
        else if (m_bIsAttacking)
        {
            refreshAttackEndCountDown();
        }
    }

    private int Price => (m_eActionType == E_CC_RAT_ALLY ? War.GetCupCountryConf()?.nAllyShanzeiCost
        : War.GetCupCountryConf()?.nJoinShanzeiCost) ?? 0;

    private int Booked => m_eActionType == E_CC_RAT_JOIN && War.HasBookedRobbers() ? Price : 0;

    private static string Countdown(string key, int end) =>
        ConstString.Lan(key) + UT_TimeSystem.GetFormatTimeByMinPlus(WarUI.Until(end));

    private void refreshGatherCountDown()
    {
        m_kLabState.text = Countdown("UI_CupCountry_Text03", m_nGatherTime);
        m_bIsGathering = WarUI.Until(m_nGatherTime) > 0;

        // The attack's end may have come while this clock still had a moment to go.
        m_bIsAttacking = !m_bIsGathering && War.IsRobberAttacking(m_nTarCityId);
    }

    private void refreshAttackEndCountDown()
    {
        m_kLabDescList[3].text = "";
        m_kLabState.text = Countdown("UI_CupCountry_Text21", m_nAttackEndTime);
    }

    private void ShowGathering(CCCity city, CSVCupCountryCitys.Item row)
    {
        m_kLabDescList[1].text = ConstString.LanFormat("UI_CupCountry_Notice39", WarUI.Short(city.shanzei * m_nNum2Bingli));
        m_kLabDescList[2].text = ConstString.Lan("UI_CupCountry_Notice44");
        if (War.GetShanzeiPeriod() is [_, _, _, var period, ..])
        {
            m_kLabDescList[3].text = ConstString.LanFormat("UI_CupCountry_Notice40",
                WarUI.Short(m_nNum2Bingli * row.nSZAddValue), period);
        }

        m_kLabDescList[4].text = ConstString.LanFormat("UI_CupCountry_Notice42", row.strName);
    }

    private void ShowJoined()
    {
        if (War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_JOINSZ)
        {
            m_kLabDescList[JoinedLine].text = GetJoinTarSZTip();
        }
    }

    private void ChooseAction(CCCity city)
    {
        var state = War.GetMyFactionState();
        var isOwn = city.faction == War.getMyselfFaction();
        m_eActionType = isOwn ? E_CC_RAT_ATTACK
            : state != ECCMyFactionState.E_CC_MFS_NORMAL ? E_CC_RAT_JOIN
            : !War.IsAllyRobber(m_nTarCityId) && War.IsCanAllyRobber() ? E_CC_RAT_ALLY : E_CC_RAT_ASSIST;
        m_kLabAction.text = ConstString.Lan(m_eActionType switch
        {
            E_CC_RAT_ATTACK => "UI_CupCountryNotice14",
            E_CC_RAT_JOIN => "UI_CupCountry_Notice49",
            E_CC_RAT_ALLY => "UI_CupCountry_Notice47",
            _ => "UI_CupCountry_Notice48",
        });
        var isClosed = (m_eActionType == E_CC_RAT_JOIN && state == ECCMyFactionState.E_CC_MFS_JOINSZ)
            || (m_eActionType == E_CC_RAT_ASSIST && !War.IsAllyRobber(m_nTarCityId));
        m_btnState = isClosed ? EButtonState.EBS_Disable : EButtonState.EBS_Nomral;
        if (m_eActionType == E_CC_RAT_JOIN)
        {
            ShowJoined();
        }

        UIManager.Instance().SetButtonState(m_kTexBtnBg,
            isOwn ? EButtonBgType.EBBT_NormalRed : EButtonBgType.EBBT_NormalGreen, m_btnState);
        m_kBtnAction.SetActive(state != ECCMyFactionState.E_CC_MFS_BESZ);
    }

    private void Join()
    {
        switch (War.GetMyFactionState())
        {
            case ECCMyFactionState.E_CC_MFS_BESZ:
                WarUI.Notice("UI_CupCountry_Notice63");
                break;
            case ECCMyFactionState.E_CC_MFS_JOINSZ:
                WarUI.Notice("UI_CupCountry_Notice64");
                break;
            default:
                War.ReqJoinRobber(m_nTarCityId);
                break;
        }
    }
}
