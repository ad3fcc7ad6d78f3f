using System.Globalization;
using Engine;
using Shared;

namespace Client;

/// <summary>What a tap on a counter explains.</summary>
public partial class UIResItem
{
    public void OnClick()
    {
        if (GetTipText() is { } text)
        {
            m_kTip = UIManager.Instance().ShowTip(false, false)?.Get<UITip>();
            m_kTip.OrNull()?.SetCommonText(text, false);
        }
    }

    public TipTextData GetResourceText(ResData kData)
    {
        var (hub, id) = (SYSInfoSystem.Instance(), kData.kParam.Count > 0 ? kData.kParam[0] : 0);
        return hub.GetNormalTextData(hub.GetResourceName(kData.eType, id, 0, 0),
            hub.GetResourceDesc((int)kData.eType, id) + hub.GetResourceUse(kData.eType, id));
    }

    public TipTextData GetOrderText()
    {
        var hub = SYSInfoSystem.Instance();
        var now = UT_TimeSystem.ServerTimeToDate();
        var text = ConstString.Lan("UI_SystemNotice08")
            + hub.SetColor(hub.FormatFullTime(now.Hour, now.Minute, now.Second), ETextColor.ETC_Yellow)
            + "\n" + ConstString.Lan("UI_SystemNotice09")
            + hub.SetColor(SYSShopSystem.Instance().GetGoodsLimitText(ERewardType.RT_Junling), ETextColor.ETC_Yellow);
        var missing = hub.m_iMaxJunLinLimit - hub.GetResourceNum(ERewardType.RT_Junling, 0);
        if (missing > 0)
        {
            text += "\n" + ConstString.Lan("UI_Tip_Notice01") + ClockAfter(1) + "\n" + ConstString.Lan("UI_Tip_Notice02")
                + ClockAfter(missing);
        }

        return hub.GetNormalTextData(ConstString.Lan("UI_SystemNotice12"), text);

        string ClockAfter(int orders) => UT_TimeSystem.ServerTimeToDate(hub.GetOrderTime() + (ulong)(OrderRules.SecondsEach * orders))
            .ToString("HH:mm:ss", CultureInfo.InvariantCulture);
    }

    /// <summary>Null without data of the arena.</summary>
    public TipTextData? GetArenaCountText()
    {
        if (PlayerData.Instance().GetDataObject<velmorprotocol.ArenaAsset>(DataTypeIndex.DTI_ArenaAesst) is not { } arena)
        {
            return null;
        }

        var next = (long)arena.iBattleCountLastRefreshTime
            + ArenaRules.SecondsAChance(UT_IniConfigSystem.Instance().GetIntValue);
        var left = Math.Max(next - (long)UT_TimeSystem.Instance().GetServerTime(), 0);
        var text = arena.iBattleCount < SYSArenaSystem.Instance().Get_Max_Arena_Count()
            ? ConstString.LanFormat("UI_Title_Arena01", UT_TimeSystem.GetFormatTime((ulong)left))
            : ConstString.Lan("UI_Title_Arena03");
        text += CSVArenaConf.Instance().GetItem(1) is { } row
            ? "\n\n" + ConstString.LanFormat("UI_Title_Arena02", row.nBuyChanceCount - arena.iBuyBattleCount)
            : "";
        return SYSInfoSystem.Instance().GetNormalTextData(ConstString.Lan("RT_ArenaCount"),
            text + "\n\n" + ConstString.Lan("UI_Title_Arena04"));
    }

    /// <summary>Null without data of the top arena.</summary>
    public TipTextData? GetTopArenaCountText()
    {
        if (SYSTopArenaSystem.Instance().GetSCTopArenaData() is not { } arena)
        {
            return null;
        }

        var text = TopArenaRow() is { } row
            ? "\n" + ConstString.LanFormat("UI_Title_Arena02", row.nBuyChanceMaxTime - arena.iChanceBuyCount) + "\n\n"
                + ConstString.LanFormat("UI_TopArena01", row.nBuyChanceReward)
            : "";
        return SYSInfoSystem.Instance().GetNormalTextData(ConstString.Lan("UI_TopArena03"), text);
    }

    private TipTextData? GetTipText() => (m_eType, m_eNormalRewardType) switch
    {
        (ERewardType.RG_NORMAL, ENormalRewardType.RNT_TOPARENA_CHANCE) => GetTopArenaCountText(),
        (ERewardType.RT_ArenaCount, _) => GetArenaCountText(),
        (ERewardType.RT_Junling, _) => GetOrderText(),
        _ => GetResourceText(m_kData),
    };
}
