using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The events that were answered today, and the chests that they open.</summary>
public class UIDispatchEventBar : Component
{
    private const float Length = 590;

    private static readonly Vector3 _sliderPlace = new(-272, -181, -10);

    [Layout] public UILabel m_kCurEventNum;
    [Layout] public UILabel m_kMaxEventNum;

    private UINormalSliderBox? m_kSliderBox;
    private List<int> m_kListRegionItem = [];
    private int nCurEventNum;

    private static SysDispatch Roads => SysDispatch.Instance();

    public void RefreshEvent()
    {
        var most = Roads.GetMaxEventCount();
        (m_kCurEventNum.text, m_kMaxEventNum.text) = ($"{Roads.GetFinishEventNum()}/", $"{most}");
        nCurEventNum = Math.Min(Roads.GetFinishEventNum(), most);
    }

    public void RefreshUI()
    {
        RefreshEvent();
        m_kSliderBox = m_kSliderBox.OrNull() ?? UIManager.Instance().GetNormalSliderBoxUI(Owner);
        m_kListRegionItem = SYSInfoSystem.Instance().GetPhaseRewardCsvItem(ERewardBoxType.ERB_DISPATCH, -1);
        m_kSliderBox.OrNull()?.SetSliderType(0, "ProgressBarBg02", "ProgressBarFg11", false);
        m_kSliderBox.OrNull()?.SetData(m_kListRegionItem, nCurEventNum, Roads.GetDispatchRewardState(), _sliderPlace, Length,
            OnReqDispatchReward);
    }

    protected override void OnFirstFrame() =>
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_AccreditCard), RefreshUI);

    private static void OnReqDispatchReward(int nIndex, int nCSVItemId) => Roads.OnReqDispatchReward(nCSVItemId);
}
