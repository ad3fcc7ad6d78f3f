using Engine;
using Shared;

namespace Client;

/// <summary>Picking goods, choosing how many rewards, and claiming them.</summary>
public partial class UIActivityPanel2
{
    private const int ManyAtOnce = 10;

    public void SelectReward(int nIndex, bool bSelect)
    {
        var isPicked = m_nListSelectedIndex.Contains(nIndex);
        if (bSelect && ToChoose == 1)
        {
            m_nListSelectedIndex.Clear();
            m_nListSelectedIndex.Add(nIndex);
        }
        else if (bSelect && m_nListSelectedIndex.Count == ToChoose)
        {
            if (!m_nListSelectedIndex.Remove(nIndex))
            {
                SYSInfoSystem.ToastKey("UI_ActivityNotice13");
            }

            return;
        }
        else if (isPicked)
        {
            m_nListSelectedIndex.Remove(nIndex);
        }
        else if (bSelect)
        {
            m_nListSelectedIndex.Add(nIndex);
        }

        RefreshUI();
    }

    public void ClickScrollItem(SceneObject kRow, int nIndex) =>
        kRow.Get<UIActivityPanelItem2>()?.OnClickSelect(m_kUIScrollView.GetSelected()?.Contains(nIndex) == true);

    public void OnReqReward(SceneObject? go)
    {
        if (m_nRewardTimes < 1)
        {
            return;
        }

        if (!IsChoice)
        {
            m_nReqRewardCount = m_nRewardTimes;
            OnSelectRewardConfirm();
        }
        else if (m_nListSelectedIndex.Count < ToChoose)
        {
            SYSInfoSystem.ToastKey("UI_ActivityNotice02");
        }
        else
        {
            var goods = m_nListSelectedIndex.Select(index => m_kItemData[index].m_kResData).Select(thing => ConstString.LanFormat(
                "ResourceNumDesc", thing.resIconData?.strName ?? "", thing.nCount * m_nReqRewardCount));
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.LanFormat("UI_ReqReward_Tips", string.Join(ConstString.Lan("UI_Tip_And"), goods)),
                OnSelectRewardConfirm, OnCloseAskUI);
        }
    }

    public void OnSelectRewardConfirm() =>
        m_kActivity?.OnReqAccumulationReward(m_nActivityId, 0, m_nListSelectedIndex, m_nReqRewardCount);

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    public void OnAddOne(SceneObject? go) => SetCount(m_nReqRewardCount + 1, m_nReqRewardCount + 1 > m_nRewardTimes);

    public void OnAddTen(SceneObject? go) => SetCount(m_nReqRewardCount + ManyAtOnce, m_nReqRewardCount == m_nRewardTimes);

    public void OnReduceOne(SceneObject? go) => SetCount(m_nReqRewardCount - 1, false);

    public void OnReduceTen(SceneObject? go) => SetCount(m_nReqRewardCount - ManyAtOnce, false);

    public void OnRecruitRankClick(SceneObject? go)
    {
        var ranking = SYSRankingSystem.Instance().GetRankIdByActivity(m_nActivityId, Math.Max(0, m_kActivityItem?.nParam13 ?? 0));
        if (CSVTopList.Instance().GetItem(ranking) is not { id: not 0 } row)
        {
            SYSInfoSystem.ToastKey("Activity_NoRanking");
            return;
        }

        DebugEx.Log($"Ranking {row.id} {row.strName}, {row.nGlobalType}, activity {row.nActiveID}");
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Ranking, false, ranking, 0, null, null);
    }

    private void SetCount(int count, bool isTooMany)
    {
        if (isTooMany)
        {
            SYSInfoSystem.ToastKey("UI_ReqRewardCountMax");
        }

        m_nReqRewardCount = Math.Clamp(count, 1, Math.Max(1, m_nRewardTimes));
        m_kSelectCountLab.text = $"{m_nReqRewardCount}";
    }
}
