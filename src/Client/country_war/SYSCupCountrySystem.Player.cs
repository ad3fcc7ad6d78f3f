using Engine;
using Shared;
using velmorprotocol;
using static Client.MessageName;
using static Shared.ProtocolType;

namespace Client;

// The player's own record, and what he buys and builds.
public partial class SYSCupCountrySystem
{
    private const string Adviser = "Character/Npc/npc1";

    public void ReqCreateQiXie(int qiXieType) => Order(CC_CREATE_QIXIE, qiXieType);

    public void ReqBuyResource() => Order(CC_BUY_RESOURCE);

    public void ReqZhuCheng(int stall, int resourceType)
    {
        if (stall != 0)
        {
            Order(CC_ZHU_CHENG, stall, resourceType);
        }
    }

    public void ReqBuyBingli() => Order(CC_BUY_BINGLI);

    /// <summary>Orders refills of the troops.</summary>
    /// <param name="nLimit">The percentage below which one comes.</param>
    public void OnReqSetZhujunCount(int nCount, int nLimit) => Order(CC_AUTO_BUY_BINGLI, nCount, nLimit);

    public void OnReqAutoZhuJunCancel() => Order(CC_CANCEL_AUTO_BUY_BINGLI);

    public void ReqQueryFinalRewardInfo() =>
        Ask(new GameEvent(), CC_QUERY_FINAL_REWARD, getServerToClientProtocolType(CC_QUERY_FINAL_REWARD));

    /// <summary>Begins the duel of a raid, or leaves it.</summary>
    public void OnReqCupCountryPVPStart(int nType) => Order(CS_PVP_A_BUZHEN, nType);

    public void ShowCCCommonGetRewardTip(int res1, int res2, int res3)
    {
        if (TVG.ResourceMgr.SyncLoadResource("Prefab/UI_CupCountry_Tip", true, false) is not { } made)
        {
            return;
        }

        made.SetActive(false);
        if (made.Get<UICupCountryPayTip>() is not { } tip)
        {
            Scenes.Destroy(made);
            return;
        }

        tip.SetData(res1, res2, res3);
        made.SetActive(true);
    }

    private void ListenToPlayer()
    {
        Hear<CCPlayer>(CC_CREATE_QIXIE, OnRecCreateQiXie);
        Hear<CCPlayer>(CC_BUY_RESOURCE, OnRecBuyResource);
        Hear<GameEvent>(CC_ZHU_CHENG, OnRecZhuCheng);
        Hear<GameEvent>(CC_BUY_BINGLI, OnRecBuyBingli);
        Hear<CCPlayer>(CC_SYNC_PLAYER, OnRecSyncPlayer);
        Hear<GameEvent>(CC_PERIOD_ADD_RES, OnRecPeriodAddRes);
        Hear<CCFinalRewardInfo>(CC_QUERY_FINAL_REWARD, OnRecFinalRewardInfo);
        Hear<CCAutoBuyBingli>(CC_CANCEL_AUTO_BUY_BINGLI, OnRecAutoBingliData);
        Hear<GameEvent>(CC_AUTO_BUY_BINGLI, OnRecBuyAutoBingli);
        Hear<GameEvent>(CC_RAO_XI_REWARD, OnRecCupCountryReward);
        Listen<SCPvPInfo>(SC_PVP_A_BUZHEN, OnRecCupCountryEnterBuzhen);
    }

    private void OnRecSyncPlayer(CCPlayer me)
    {
        m_MyInfo = me;
        var gain = (ECCResourceSource)me.resourceSource switch
        {
            ECCResourceSource.CampJoined or ECCResourceSource.CampBooked => GetCupCountryConf()?.arrBookJoinShanzeiReward,
            ECCResourceSource.RobbersCity => GetCupCountryConf()?.arrJoinShanzeiInitRes,
            _ => null,
        };
        if (gain is [var iron, var wood, var grain, ..])
        {
            ShowCCCommonGetRewardTip(iron, wood, grain);
        }

        if (m_initOver)
        {
            MessageHelper.Broadcast(MN_CC_UpdateSelfInfo);
        }
    }

    private void OnRecCreateQiXie(CCPlayer me)
    {
        if (!m_initOver)
        {
            return;
        }

        var before = m_MyInfo?.qixies ?? [];
        m_MyInfo = me;
        MessageHelper.Broadcast(MN_CC_UpdateSelfInfo);
        var built = -1;
        for (var engine = 0; engine < before.Count && built < 0; engine++)
        {
            built = me.qixies.At(engine) > before[engine] ? engine : built;
        }

        if (built is >= 0 and < CountryWarRules.Engines)
        {
            MessageHelper.Broadcast(MN_CC_CREATEQIXIE, built);
        }
    }

    private void OnRecBuyResource(CCPlayer me)
    {
        if (m_initOver)
        {
            m_MyInfo = me;
            ShowCCCommonGetRewardTip(m_GiftRes[0], m_GiftRes[1], m_GiftRes[2]);
            MessageHelper.Broadcast(MN_CC_UpdateSelfInfo);
        }
    }

    private void OnRecPeriodAddRes(GameEvent news)
    {
        const int Group = 4;
        if (!m_initOver || m_MyInfo is null || news.uintparam is not [_, _, _, ..] limits)
        {
            return;
        }

        if ((news.intparam ?? []).Chunk(Group).FirstOrDefault(group => group.Length == Group && group[0] == m_MyInfo.faction)
            is not { } gain)
        {
            return;
        }

        var held = m_MyInfo.resource ??= [0, 0, 0];
        for (var kind = 0; kind < Math.Min(held.Count, CountryWarRules.Resources); kind++)
        {
            // What is above its limit stays there.
            held[kind] = Math.Max(held[kind], Math.Min(held[kind] + gain[kind + 1], (int)limits[kind]));
        }

        MessageHelper.Broadcast(MN_CC_UpdateSelfInfo);
    }

    private void OnRecZhuCheng(GameEvent news)
    {
        if (!m_initOver || !IsInWar || news.intparam is not [var id, var wall, var player, var added, var merit, ..])
        {
            return;
        }

        if (findCityByCityID(id) is { } city)
        {
            city.chengfang = wall;
            MessageHelper.Broadcast(MN_CC_UpdateCity, city);
        }

        if (m_MyInfo is not null && player == getMyselfPlayerID())
        {
            Advise(m_bEventZhangongDoubled ? "UI_CupCountry_ZhuChengAccomplishDoubled" : "UI_CupCountry_ZhuChengAccomplish",
                GetCityName(id), added, merit);
        }
    }

    private void OnRecBuyBingli(GameEvent news)
    {
        if (m_initOver && IsInWar && news.intparam is [var player, var id, var troops, var count]
            && findCityByCityID(id) is { } city)
        {
            (city.totalZhanli, city.playerCnt) = (troops, count);
            MessageHelper.Broadcast(MN_CC_UpdateCity, city);
            if (player == getMyselfPlayerID())
            {
                SYSInfoSystem.Instance().AddGuideNotice("Character/Npc/npc_1", ConstString.Lan("UI_CupCountry_Adviser"),
                    ConstString.Lan("UI_CupCountry_BuyBingAccomplish"), "");
            }
        }
    }

    private void OnRecBuyAutoBingli(GameEvent answer)
    {
        var count = answer.intparam.At(0);
        m_kAutoBingliData ??= new CCAutoBuyBingli();
        (m_kAutoBingliData.autoBuyBingliInitCount, m_kAutoBingliData.autoBuyBingliFinishCount) = (count, 0);
        SYSInfoSystem.Toast(ConstString.LanFormat("UI_GuildFlag_Text15", count));
        MessageHelper.Broadcast(MN_CC_AutoBingli_Change);
    }

    private void OnRecAutoBingliData(CCAutoBuyBingli answer)
    {
        m_kAutoBingliData = answer;
        (answer.autoBuyBingliInitCount, answer.autoBuyBingliFinishCount) = (0, 0);
        Tell("UI_GuildFlag_Text14");
        MessageHelper.Broadcast(MN_CC_AutoBingli_Change);
    }

    private void OnRecFinalRewardInfo(CCFinalRewardInfo reward)
    {
        if (m_initOver)
        {
            m_rewardInfo = reward;
            m_countryData.m_kStageID = (int)CCState.CC_T_STA_POST;
            MessageHelper.Broadcast(MN_CC_SeasonSwitch);
        }
    }

    private void OnRecCupCountryReward(GameEvent news)
    {
        if (news.intparam is [(int)ECCRewardGroup.E_CC_RG_ATTACK_BINGLI or (int)ECCRewardGroup.E_CC_RG_DEFENCE_BINGLI, var count,
            var city, ..] gain)
        {
            SYSInfoSystem.Instance().AddNotice(gain[0], count, (int)ERewardSourceType.RST_CupCountry, city);
        }
    }

    private void OnRecCupCountryEnterBuzhen(SCPvPInfo opponent)
    {
        m_kCupCountryPVPInfo = opponent;
        if (UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_Buzhen_New))
        {
            return;
        }

        var men = opponent.kWarriorInfo ?? [];
        SYSBuzhen.Instance().EnterBuzhenScene((EBattleType)opponent.battleType, 0, true, true, false, 0);
        SYSBuzhen.Instance().SetBuzhenDataHead(ESide.SIDE_Blue,
            opponent.strName ?? "", [.. men.Select(static man => man.csvcardid)],
            [.. men.Select(static man => man.kTroopInfo?.cardSkinId ?? 0)], -1, null);
        MessageHelper.Broadcast(MN_CC_CupCountryHideUI, false);
    }

    private static void Advise(string key, params object[] words) => SYSInfoSystem.Instance().AddGuideNotice(
        Adviser, ConstString.Lan("UI_CupCountry_Adviser"), ConstString.LanFormat(key, words), "");
}
