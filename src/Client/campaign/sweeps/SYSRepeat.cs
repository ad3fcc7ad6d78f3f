/*
 * Converts three kinds of sweep answer into RepeatResultData rows. OnRecRepeatResult takes the
 * stored battle results, opens the result window and hands it the rows; the other overloads serve
 * challenges and plain resource lists. The rows leave here with m_nIndex at 0, since
 * UIRepeatResult.SetData numbers them.
 */
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Turns the answers to sweeps into the rows of the result window.</summary>
public class SYSRepeat : Singleton<SYSRepeat>
{
    public void OnRecRepeatResult()
    {
        if (PlayerData.Instance().GetDataObject<RepeatBattleResultList>(DataTypeIndex.DTI_BattleResultAsset)?.kResult
            is { } results)
        {
            UIManager.Instance().ShowRepeatResult()?.Get<UIRepeatResult>()?.SetData(GetRepeatResultData(results), "", "");
        }
    }

    /// <summary>
    /// Gives one row for each run and an empty list for null. OfType drops weapons that ParseWeapon
    /// returned as null, and goods that fail CanBeShown are left out.
    /// </summary>
    public List<RepeatResultData> GetRepeatResultData(List<RepeatBattleResult>? results) =>
        results?.ConvertAll(static run => new RepeatResultData
        {
            m_kListCard = [NewCard(run.iCardID)],
            m_kListWeapon = [.. (run.Weapon ?? []).Select(static weapon => SYSMagicWeapon.Instance().ParseWeapon(weapon, false))
                .OfType<MagicWeapon>()],
            m_kListResource = [.. (run.resources ?? []).Where(CanBeShown).Select(Resource)],
        }) ?? [];

    /// <summary>A challenge is swept one level at a time.</summary>
    public List<RepeatResultData> GetRepeatResultData(RepeatChallengeResultList results)
    {
        // Only the first result is read; an empty list or an unknown level gives no rows.
        if (results.kResult is not [var run, ..] || CSVLevel.Instance().GetItem(run.iLevelId) is not { } level)
        {
            return [];
        }

        // The level's extra resource is listed in any case, its challenge items only when bGetItem
        // is set.
        List<RepeatResultResource> won = [new() { m_nResourceType = level.nExtraType, m_nResourceNum = level.nExtraNum }];
        if (run.bGetItem)
        {
            won.Add(new()
            {
                m_nResourceType = (int)ERewardType.RT_ChallengeItems,
                m_nResourceSubType1 = run.iIndex,
                m_nResourceNum = level.nItemNum,
            });
        }

        return [new RepeatResultData { m_kListResource = won, m_kListCard = [NewCard(run.iCardID)] }];
    }

    /// <summary>
    /// Puts all resources into a single row, in a new list, so later changes to the caller's list
    /// don't reach it.
    /// </summary>
    public List<RepeatResultData> GetRepeatResultData(List<RepeatResultResource>? resources) =>
        [new RepeatResultData { m_kListResource = [.. resources ?? []] }];

    private static Card NewCard(int id) => new(id, 1, 0, 0, 0, 0);

    // A rune's second parameter says whether it was kept.
    private static bool CanBeShown(stGoods goods) =>
        goods.goodType != 0 && (goods.goodType != (int)ERewardType.RT_Rune || goods.param?.Count > 1);

    /// <summary>
    /// Missing parameters become 0. A rune's third one is dropped: parameters 5, 1, 7 give subtypes
    /// 5, 1, 0 for a rune, but 5, 1, 7 for other goods.
    /// </summary>
    private static RepeatResultResource Resource(stGoods goods) => new()
    {
        m_nResourceType = goods.goodType,
        m_nResourceSubType1 = goods.param?.ElementAtOrDefault(0) ?? 0,
        m_nResourceSubType2 = goods.param?.ElementAtOrDefault(1) ?? 0,
        m_nResourceSubType3 = goods.goodType == (int)ERewardType.RT_Rune ? 0 : goods.param?.ElementAtOrDefault(2) ?? 0,
        m_nResourceNum = goods.count,
    };
}
