using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.MessageName;

namespace Client;

// What the player can do at a city: ride there, attack, raid, and build up its wall.
public partial class UICupCountryCityItem
{
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public SceneObject m_kBtnMove;
    [Layout] public SceneObject m_kBtnHarassing;
    [Layout] public SceneObject m_kBtnZhuCheng;
    [Layout] public UICupCountryZhuChengSelect m_kZhuChengPanel;

    public void OnAction(SceneObject button)
    {
        if (m_cityInfo is null)
        {
            return;
        }

        if (War.findSelfTeam() is not null)
        {
            WarUI.Notice("UI_CupCountryNotice07");
        }
        else if (War.m_kCannotMoveOrFight || m_kPanelCountry.GetMyHarassingTeamFlag())
        {
            WarUI.Box("UI_CupCountry_FightInMarching");
        }
        else if (War.getMyselfInfo() is { } me && me.city != m_cityID && !WarUI.StopsRefillsFirst())
        {
            Do(button, me);
        }
    }

    public void OnZhuCheng(SceneObject button)
    {
        if (War.findSelfTeam() is not null || War.m_kCannotMoveOrFight)
        {
            WarUI.Box("UI_CupCountryNotice07");
        }
        else if (War.findCityByCityID(m_cityID) is { } city && CSVCupCountryCitys.Instance().GetItem(m_cityID) is { } row
            && city.chengfang >= row.nCfMax)
        {
            WarUI.Say("Audio/CupCountry/voice/zhucheng/cc_noNeedZhucheng");
            WarUI.Box("UI_CupCountry_ZhuChengFull");
        }
        else if (m_cityInfo is not null && !WarUI.StopsRefillsFirst() && War.getMyselfInfo() is { } me)
        {
            if (me.city == m_cityID)
            {
                OnReopenZhuChengPanel(m_cityID);
            }
            else
            {
                WarUI.Ask(ConstString.Lan("UI_CupCountry_AskNeedMoveToTarCity"), OnZhuChengMoveSelectOK);
            }
        }
    }

    public void OnReopenZhuChengPanel(int cityId)
    {
        if (cityId == m_cityID && War.findCityByCityID(cityId) is { } city)
        {
            m_kZhuChengPanel.RefreshUI(city);
            m_kZhuChengPanel.Owner.SetActive(true);
        }
    }

    /// <summary>Robbers get to cities that no road joins with theirs, at a price.</summary>
    public bool IsShanZeiMove() => War.getMyselfInfo() is { } me && War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_BESZ
        && !War.estimateAdjacentCitys(me.city, m_cityID);

    public void DoShanZeiMove()
    {
        if (m_kCSVConfItem?.arrShanzeiMoveCostRes is { Length: 3 } cost)
        {
            WarUI.Ask(StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_Notice58"), War.GetNeedResourcesString(cost),
                War.GetCityName(m_cityID)), _reqGoSelfCity);
        }
    }

    public void ShowTeamList() => m_kPanelCountry.ShowTeamList(m_cityID);

    private void BindButtons()
    {
        UIEventListener.Get(m_kBtnFight).onClick = OnAction;
        UIEventListener.Get(m_kBtnMove).onClick = OnAction;
        UIEventListener.Get(m_kBtnHarassing).onClick = OnAction;
        UIEventListener.Get(m_kBtnZhuCheng).onClick = OnZhuCheng;
        UIEventListener.Get(m_kBtnCity).onClick = OnShowPanel;
    }

    private void Do(SceneObject button, CCPlayer me)
    {
        if (button == m_kBtnMove)
        {
            Move(me);
        }
        else if (button == m_kBtnFight)
        {
            Fight(me);
        }
        else if (button == m_kBtnHarassing)
        {
            Raid(me);
        }
        else
        {
            Deselect();
        }
    }

    private void Deselect() => m_kPanelCountry.OnDragCloseCityInfo();

    private void Move(CCPlayer me)
    {
        if (IsShanZeiMove())
        {
            DoShanZeiMove();
        }
        else if (Ride(me))
        {
            Deselect();
        }
    }

    private bool Ride(CCPlayer me)
    {
        if (War.SearchPath(me.city, m_cityID) is not { Count: > 0 })
        {
            WarUI.Box("UI_CupCountry_CannotGo");
            return false;
        }

        MessageHelper.Broadcast(MN_CC_GoToSelfFactionCity, new[] { me.city, m_cityID });
        return true;
    }

    private void OnZhuChengMoveSelectOK()
    {
        if (War.getMyselfInfo() is { } me)
        {
            (War.m_kZhuChengCityID, War.m_kZhuChengFlag) = (m_cityID, true);
            War.m_kZhuChengFlag = Ride(me);
        }
    }

    private void _reqGoSelfCity()
    {
        if (m_kCSVConfItem?.arrShanzeiMoveCostRes is not { Length: 3 } cost)
        {
            return;
        }

        if (cost.Index().All(static price => War.getMyselfInfo()?.resource.At(price.Index) >= price.Item))
        {
            War.ReqGoSelfCity(m_cityID, IsShanZeiMove());
        }
        else
        {
            LackOf("UI_CupCountry_ZhuChengResourceNotEnough");
        }
    }

    private static void LackOf(string key)
    {
        MessageHelper.Broadcast(MN_CC_SHOWPAYFX);
        WarUI.Box(key);
    }

    private void Fight(CCPlayer me)
    {
        if (IsProtected(getCityFaction()))
        {
            WarUI.Notice("UI_CupCountry_Protect_Forbid_Op");
        }
        else if (me.city != 0 && !War.estimateAdjacentCitys(me.city, m_cityID))
        {
            WarUI.Box("UI_CupCountry_AttackAdjoiningCitys");
        }
        else if (me.city == 0 && me.joinShanzeiCity != m_cityID)
        {
            WarUI.Box("UI_CupCountry_Text06");
        }
        else if (War.IsJoinShanzeiTeam() && War.IsRobberGathering(m_cityID))
        {
            WarUI.Box("UI_CupCountry_Text07");
        }
        else if (me.bingli < 1)
        {
            LackOf("UI_CupCountry_FightBingliNotEnough");
        }
        else if (War.myselfOwnQixie() == (int)eCCQixieType.E_CC_QX_COUNT)
        {
            MessageHelper.Broadcast(MN_CC_SHOWMYINFOPANEL);
            WarUI.Box("UI_CupCountry_FightHasNotQixie");
        }
        else
        {
            ShowTeamList();
            Deselect();
        }
    }

    private void Raid(CCPlayer me)
    {
        if (IsProtected(getCityFaction()))
        {
            WarUI.Notice("UI_CupCountry_Protect_Forbid_Op");
        }
        else if (War.IsJoinShanzeiTeam() || War.IsShanZeiFaction())
        {
            WarUI.Box("UI_CupCountry_Text08");
        }
        else if (!War.estimateAdjacentCitys(me.city, m_cityID))
        {
            WarUI.Box("UI_CupCountry_AttackAdjoiningCitys");
        }
        else if (me.resource.At((int)eCCResType.E_CC_RES_SHI) <= 0)
        {
            LackOf("UI_CupCountry_LCNotEnough");
        }
        else if (CSVCupCountryCitys.Instance().GetItem(me.city) is { } own)
        {
            WarUI.Ask(ConstString.LanFormat("UI_CupCountry_Harassing02", War.GetHarassingResources(), own.strName,
                War.GetCityName(m_cityID)), OnHarassingConfirm);
            Deselect();
        }
    }

    private void OnHarassingConfirm()
    {
        if (War.GetCurResources(ECCRewardGroup.E_CC_RG_SHI) < War.GetHarassingResources())
        {
            WarUI.Notice("UI_CupCountry_LCNotEnough");
        }
        else
        {
            War.OnReqHarassing(m_cityID);
        }
    }
}
