using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Tells the player what he has received: single rewards in a banner, several in a box.</summary>
public partial class SYSInfoSystem
{
    private const float GatheringSeconds = 1;
    private const int WorldBossOrder = 65;

    private static readonly HashSet<ERewardSourceType> _battleSources =
        [
            ERewardSourceType.RST_BANDIT, ERewardSourceType.RST_BANDIT_FIRST,
            ERewardSourceType.RST_BANDIT_FINAL, ERewardSourceType.RST_TOPARENA_EVERY_REWARD,
        ];

    internal readonly List<NoticeInfo> m_kImmediateNoticeList = [];
    private readonly List<NoticeInfo> m_kBattleResultNoticeList = [];
    internal readonly Queue<SCNormalRewardInfo> m_kListNormalRewardInfo = [];
    internal readonly Queue<SCNormalRewardInfo> m_kListDelaryNormalRewardInfo = [];
    private UIRewardMsg? m_kObjNoticeUI;
    private UIRewardBox? m_kObjRewardBox;
    private float m_fLastImmediateRewardTime;

    public void AddNotice(int iRewardType, int iRewardValue, int iRewardSourceType, int iRewardSubClass)
    {
        var source = (ERewardSourceType)iRewardSourceType;
        if (source == ERewardSourceType.RST_DUMMY)
        {
            return;
        }

        if (GetSourceTypeItem(iRewardSourceType) is not { } row)
        {
            ShowDebugInfo("not find rewardsourcetype " + iRewardSourceType);
            return;
        }

        if (row.nNoticeType == (int)ERewardSourceNoticeType.ERSNT_Delay
            || (ERewardType)iRewardType is ERewardType.RT_GodValue or ERewardType.RT_LuckPoint
            || ((ERewardType)iRewardType == ERewardType.RG_NORMAL && iRewardSubClass == WorldBossOrder))
        {
            return;
        }

        var notice = new NoticeInfo
        {
            m_iRewardType = iRewardType,
            m_iRewardValue = iRewardValue,
            m_iRewardValue2 = iRewardSubClass,
            m_iRewardSourceType = iRewardSourceType,
        };
        if (_battleSources.Contains(source))
        {
            AddBattleResultNotice(notice);
        }
        else
        {
            AddNoticeObj(notice);
        }
    }

    /// <summary>Queues a notice, or adds its amount to one of the same thing.</summary>
    public void AddNoticeObj(NoticeInfo? objInfo)
    {
        if (objInfo is null)
        {
            return;
        }

        if (m_kImmediateNoticeList.Find(waiting => Key(waiting) == Key(objInfo)) is { } same)
        {
            same.m_iRewardValue += objInfo.m_iRewardValue;
        }
        else
        {
            m_kImmediateNoticeList.Add(objInfo);
        }

        // Two texts are two things to say.
        static (int Type, int Source, int Parameter, string? Text) Key(NoticeInfo notice) =>
            (notice.m_iRewardType, notice.m_iRewardSourceType, notice.m_iRewardValue2, notice.m_strContent);
    }

    public void AddNoticeText(int iRewardSourceType, string strContent) =>
        AddNoticeObj(new NoticeInfo { m_iRewardSourceType = iRewardSourceType, m_strContent = strContent });

    /// <summary>Keeps a notice for the battle's result screen.</summary>
    public void AddBattleResultNotice(NoticeInfo? objInfo)
    {
        if (objInfo is not null)
        {
            m_kBattleResultNoticeList.Add(objInfo);
        }
    }

    public List<NoticeInfo> GetBattleResultNoticeList() => m_kBattleResultNoticeList;

    public void ClearBattleResultNoticeList() => m_kBattleResultNoticeList.Clear();

    public List<NoticeInfo>? RewardToNoticeInfo(List<ResData>? data) =>
        data is not { Count: > 0 } ? null : data.ConvertAll(reward => SingleNoticeInfo(reward)!);

    public NoticeInfo? SingleNoticeInfo(ResData? data) => data is null ? null : new NoticeInfo
    {
        m_iRewardType = data.EType,
        m_iRewardValue = data.nCount,
        m_iRewardValue2 = data.kParam.ElementAtOrDefault(0),
        m_iRewardSourceType = data.kParam.ElementAtOrDefault(1),
    };

    public void ShowNoticeInfo(NoticeInfo? objInfo, string titleStr)
    {
        if (objInfo is null || NoticeWidget() is not { } banner)
        {
            return;
        }

        var title = string.IsNullOrEmpty(titleStr) ? UTF8String.GetAssetAddTitle(objInfo.m_iRewardSourceType) : titleStr;
        if (string.IsNullOrEmpty(objInfo.m_strContent))
        {
            banner.SetRewardInfo(title, objInfo.m_iRewardType, objInfo.m_iRewardValue, objInfo.m_iRewardValue2);
        }
        else
        {
            banner.SetRewardText(title, objInfo.m_strContent);
        }
    }

    public void ShowRewardBoxInfo(SCNormalRewardInfo? data)
    {
        if (data is not null)
        {
            RewardBoxWidget()?.SetData(FormatRewardBoxToResData(data), GetSourceTypeItem(data.nRewardSource)?.strName ?? "",
                false, false);
        }
    }

    public UIRewardBox? ShowRewardBoxInfo(List<ResData>? data, string title, bool showRareFx, bool autoClose)
    {
        if (data is not { Count: > 0 } || RewardBoxWidget() is not { } box)
        {
            return null;
        }

        box.SetData(data, title, showRareFx, autoClose);
        return box;
    }

    /// <summary>Shows a list in a box of its own.</summary>
    public void PopRewardBoxByClient(List<ResData> listResData) => LiftedBox(null)?.SetData(listResData, "", false, false);

    public List<ResData> FormatRewardBoxToResData(SCNormalRewardInfo data) =>
        [.. (data.goods ?? []).Select(goods => FormatReward(goods.goodType, string.Join(' ', goods.param ?? []), goods.count))];

    public CSVRewardSourceType.Item? GetSourceTypeItem(int eType) =>
        CSVRewardSourceType.Instance().m_kItems.Values.LastOrDefault(row => row.nRewardSourceType == eType);

    /// <summary>Shows one of the boxes that wait for an animation's end.</summary>
    public void ShowDelaryRewardMsg()
    {
        if (m_kListDelaryNormalRewardInfo.TryDequeue(out var reward))
        {
            ShowRewardBoxInfo(reward);
        }
    }

    private void OnEventAssetAddInfo()
    {
        switch (ServerEvent?.intparam)
        {
            case [var type, var parameter, var value, var source, ..]:
                AddNotice(type, value, source, parameter);
                break;
            case [var type, var value, var source]:
                AddNotice(type, value, source, 0);
                break;
            case var other:
                DebugEx.LogError($"OnEventAssetAddInfo intparam error ! ERewardType:{other?.Cast<int?>().FirstOrDefault()}");
                break;
        }
    }

    private void OnRecRewardBox(int iMsgType, Stream kStream)
    {
        if (Read<SCNormalRewardInfo>(kStream) is not { } reward || GetSourceTypeItem(reward.nRewardSource) is null)
        {
            return;
        }

        switch ((ERewardSourceType)reward.nRewardSource)
        {
            case ERewardSourceType.RST_TREASURE_LOTTERY:
                m_kListDelaryNormalRewardInfo.Enqueue(reward);
                break;
            case ERewardSourceType.RST_DIVINATION:
                SYSShopSystem.Instance().OnGetDivinationAwards(reward);
                break;
            case ERewardSourceType.RST_PROMOTION or ERewardSourceType.RST_FALOTTERY or ERewardSourceType.RST_WorldHero:
                SYSActivitySystem.Instance().SetStageRewards(reward.nExtraParam, reward);
                break;
            default:
                if (SYSActivitySystem.Instance().GetAcivity(reward.nExtraParam) is { } activity)
                {
                    activity.OnRecRewardBox([.. (reward.goods ?? []).Select(goods =>
                        FillResData(goods.goodType, goods.param?.FirstOrDefault() ?? 0, goods.count))]);
                }
                else
                {
                    m_kListNormalRewardInfo.Enqueue(reward);
                }

                break;
        }
    }

    private void UpdataNoticeInfo()
    {
        // The result of a battle would cover what has just come of it.
        if (IsHeld(m_kObjNoticeUI) || Game.Instance()?.GetBattlefield() is not null)
        {
            return;
        }

        if (m_fLastImmediateRewardTime != 0)
        {
            if (FrameTime.Now - m_fLastImmediateRewardTime < GatheringSeconds)
            {
                return;
            }

            FillImmediateRewardBoxInfo();
            m_fLastImmediateRewardTime = 0;
        }

        if (m_kImmediateNoticeList is not [var next, ..] || GetSourceTypeItem(next.m_iRewardSourceType) is not { } source)
        {
            return;
        }

        if (source.nMerge == 0)
        {
            m_kImmediateNoticeList.RemoveAt(0);
            ShowNoticeInfo(next, "");
        }
        else
        {
            m_fLastImmediateRewardTime = FrameTime.Now;
        }
    }

    // Everything of one source that has come in together goes into one box.
    private void FillImmediateRewardBoxInfo()
    {
        if (m_kImmediateNoticeList is not [{ m_iRewardSourceType: var source }, ..])
        {
            return;
        }

        List<NoticeInfo> together = [.. m_kImmediateNoticeList.TakeWhile(notice => notice.m_iRewardSourceType == source)];
        m_kImmediateNoticeList.RemoveRange(0, together.Count);
        ShowRewardBoxInfo(new SCNormalRewardInfo
        {
            nRewardSource = source,
            goods = together.ConvertAll(notice =>
                new stGoods { goodType = notice.m_iRewardType, count = notice.m_iRewardValue, param = [notice.m_iRewardValue2] }),
        });
    }

    public bool ShowsNotice => m_kObjNoticeUI.OrNull() is { Owner.Active: true };

    /// <summary>A reward is on the screen, or about to be.</summary>
    public bool ShowsReward => m_kListNormalRewardInfo.Count > 0 || m_kObjRewardBox.OrNull() is { Owner.Active: true }
        || (m_kImmediateNoticeList is [var next, ..] && GetSourceTypeItem(next.m_iRewardSourceType) is { nMerge: not 0 });

    private void UpdataRewardBoxInfo()
    {
        // Victory or defeat is seen first.
        if (!IsHeld(m_kObjRewardBox) && Game.Instance()?.GetBattlefield() is null
            && !UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Auto_Fight_Result, true)
            && m_kListNormalRewardInfo.TryDequeue(out var reward))
        {
            ShowRewardBoxInfo(reward);
        }
    }

    private UIRewardMsg? NoticeWidget()
    {
        if (m_kObjNoticeUI == null)
        {
            m_kObjNoticeUI = Hidden<UIRewardMsg>("Prefab/UI_REWARD_MSG_Prefab");
            UIManager.Instance().SetDepth(m_kObjNoticeUI.OrNull()?.Owner, 9);
        }

        return m_kObjNoticeUI;
    }

    private UIRewardBox? RewardBoxWidget() => m_kObjRewardBox = LiftedBox(m_kObjRewardBox);

    private static UIRewardBox? LiftedBox(UIRewardBox? box)
    {
        box = box.OrNull() ?? Hidden<UIRewardBox>("Prefab/UI_REWARD_Box_Prefab");
        UIManager.Instance().LiftOverTips(box.OrNull()?.Owner);
        return box;
    }

    // Popups show themselves when they get their data.
    private static T? Hidden<T>(string template) where T : Component
    {
        var popup = Make<T>(template);
        popup?.Owner.SetActive(false);
        return popup;
    }
}
