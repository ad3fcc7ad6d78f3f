using System.Globalization;
using Shared;

namespace Client;

/// <summary>The reward lists of drop bags, mails, phases and reward panels.</summary>
public partial class SYSInfoSystem
{
    private const int HellChapterOffset = 149;

    /// <summary>What a drop bag can give; with nMaxRune above 0 at most that many runes.</summary>
    public List<ResData> GetDropBagReward(int nBagID, int nMaxRune)
    {
        var runes = 0;
        return [.. CSVMagicWeaponBag.Instance().ContentOf(nBagID).Where(Fits)
            .Select(item => FormatReward(item.nItemClass, item.nItemType, item.nItemCount))];

        bool Fits(CSVResourceItem.Item item) => nMaxRune <= 0 || item.nItemClass != (int)ERewardType.RT_Rune
            || (runes < nMaxRune && int.TryParse(item.nItemType, CultureInfo.InvariantCulture, out var rune)
                && CSVRune.Instance().GetItem(rune) is not null && runes++ < nMaxRune);
    }

    public List<ResData> FillMailAttachment(int nMailId)
    {
        if (CSVMail.Instance().GetItem(nMailId) is not { } mail)
        {
            Toast("Mail ID Error");
            return [];
        }

        var attached = CSVMailAttachment.Instance().m_kItems.Values.Where(row => row.nType == mail.nAttachmentType);
        return [.. attached.Select(row => FormatReward(row.nGoodsType, row.sParam, row.nGoodsCount))];
    }

    /// <summary>The boxes of one owner; -1 for all.</summary>
    public List<int> GetPhaseRewardCsvItem(ERewardBoxType eType, int nId) =>
        [.. CSVPhaseReward.Instance().m_kItems.Values
            .Where(row => row.nType == (int)eType && (nId == -1 || row.nRelatingValue == nId)).Select(row => row.id)];

    public TipRewardsData GetNormalRewardsData(string strTitle, string strContent, string?[]? strRewards) =>
        new() { strTitle = strTitle, strContent = strContent, kListData = FillAll(strRewards ?? []) };

    public TipRewardsData GetNormalRewardsData(string strTitle, string strContent, List<ResData> kList) =>
        new() { strTitle = strTitle, strContent = strContent, kListData = [.. kList] };

    public List<ResData> GetComRewardResData(string strRewardParam1, string strRewardParam2, string strRewardParam3) =>
        FillAll([strRewardParam1, strRewardParam2, strRewardParam3]);

    public ResData GetBookResData(int iBookCSVId)
    {
        var data = new ResData();
        if (CSVTrainingBookInfo.Instance().GetItem(iBookCSVId) is { } book)
        {
            data.resIconData = new ResIconData
            {
                strName = book.strName,
                strDesc = $"{Line("Wuli", book.nWuli)}{Line("Zhili", book.nZhili)}{Line("Bingli", book.nBing)}\n{book.strDesc}",
                strBorder = GetNormalBroderPath(),
                strIcon = book.strIcon,
            };
        }

        return data;

        static string Line(string attribute, int value) => $"{ConstString.Lan(attribute)}     + {value}\n";
    }

    /// <summary>
    /// A condition with the player's progress. nParam2 is the number of rewards already taken from the progress.
    /// </summary>
    public string GetComRewardTitle(EComSystemType eSysType, int nType, int nCurCount, int nNeedCount, int nParam1, int nParam2)
    {
        var progress = nCurCount - nNeedCount * Math.Max(nParam2, 0);
        if (ConditionOf(eSysType, nType) is not { } condition)
        {
            return "";
        }

        if (condition.nFlag == 0)
        {
            var count = SetColor(StringHelper.NumberSpilt(Math.Max(progress, 0)),
                progress < 0 || progress < nNeedCount ? ETextColor.ETC_Red : ETextColor.ETC_Green);
            return StringHelper.SafeStringFormat(condition.strDesc, count, nNeedCount);
        }

        var (content, done) = ("", "");
        if (eSysType == EComSystemType.ECST_Accumulition)
        {
            GetAccumulationActivityTitle((CONCERNTYPE)nType, progress, nNeedCount, out content, out done);
        }
        else if (eSysType == EComSystemType.ECST_JiFen)
        {
            GetJiFenActivityTitle((EACTIVITY_JIFEN_TYPE)nType, condition.nFlag, progress, nNeedCount, nParam1,
                out content, out done);
        }

        return StringHelper.SafeStringFormat(condition.strDesc, content, done);
    }

    public void GetAccumulationActivityTitle(
        CONCERNTYPE eType, int nCurCount, int nNeedCount, out string strContent, out string strCurCount)
    {
        strCurCount = Done(nCurCount >= nNeedCount);
        strContent = eType is CONCERNTYPE.CONCERN_TYPE_LVLNORMAL or CONCERNTYPE.CONCERN_TYPE_LVLHELL
            ? GetCommonChapterAndLevelName(nNeedCount, false)
            : Text(nNeedCount);
    }

    public void GetJiFenActivityTitle(EACTIVITY_JIFEN_TYPE eParam, int nFlag, int nCurCount, int nNeedCount, int nDay,
        out string strContent, out string strCurCount)
    {
        strContent = nFlag switch
        {
            1 => Text(nDay),
            2 => GetCommonChapterAndLevelName(nNeedCount, false),
            3 => GetCommonChapterAndLevelName(eParam == EACTIVITY_JIFEN_TYPE.EACTIVITY_PERFECT_PASS_JINGYING_CHAPTHER ? nNeedCount
                - HellChapterOffset : nNeedCount, true),
            4 => SYSArenaSystem.Instance().GetArenaLevelName(nNeedCount),
            _ => "",
        };
        strCurCount = nFlag is < 1 or > 4 ? "" : Done(nCurCount >= nNeedCount && (nFlag != 2 || nCurCount >= 0));
    }

    public EActivityrRewardState GetComRewardState(int nCurCount, int nNeedCount, bool bReward, int nType) =>
        nCurCount < 0 || nCurCount < nNeedCount ? EActivityrRewardState.EABT_Disable
        : bReward ? EActivityrRewardState.EABT_Finish
        : EActivityrRewardState.EABT_Enable;

    public List<ComRewardPanelData> GetPlayerReturnComRewardPanelData() =>
    [
        SYSPlayerReturn.Instance().GetPlayerReturnComRewardData(EReturnUIType.ERT_DAILY),
        SYSPlayerReturn.Instance().GetPlayerReturnComRewardData(EReturnUIType.ERT_7DAYS),
        new()
        {
            strBannerName = ConstString.Lan("UI_PLAYER_RETURN_CALLER"),
            ePanelType = ComRewardPanelType.ECRPT_CDKeyReward,
            bShowPormpt = SYSPlayerReturn.Instance().GetCallerID() == 0,
        },
    ];

    private static CSVComConditionDesc.Item? ConditionOf(EComSystemType system, int type) =>
        CSVComConditionDesc.Instance().m_kItems.Values.LastOrDefault(row => row.nSysType == (int)system && row.nParam == type);

    private string Done(bool isDone) => isDone ? SetColor("1", ETextColor.ETC_Green) : SetColor("0", ETextColor.ETC_Red);

    private List<ResData> FillAll(string?[] rewards) =>
        [.. rewards.Where(reward => reward is not null and not NoText).Select(FillResData)];
}
