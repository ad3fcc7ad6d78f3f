using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What dispatched generals have met so far, the newest first. A tap unfolds the story.</summary>
public class UIDispatchEventRecord : Component
{
    [Layout] public SceneObject m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kClose;
    [Layout] public UIScrollArea spring;
    [Layout] public SceneObject m_kObjNone;

    private readonly List<UIDispatchEventRecordItem> kList = [];

    public void RefreshUI()
    {
        TrainingLook.FitRows(kList, m_kGrid.Owner, m_kItem, SysDispatch.Instance().GetMaxEventRecordCount());
        m_kItem.SetActive(false);
        kList.ForEach(static row => row.Owner.SetActive(false));
        var events = SysDispatch.Instance().GetDispatchEventRecord()?.events ?? [];
        foreach (var (index, (row, id)) in kList.Zip(events).Index())
        {
            row.Owner.SetActive(true);
            row.SetData((int)id, index);
        }

        m_kObjNone.SetActive(events.Count == 0);
        m_kGrid.Reposition();
        spring.ResetPosition();
    }

    /// <summary>Moves the rows after one, which has been unfolded or folded.</summary>
    public void ShowDetail(int nIndex, float offset) =>
        kList.Skip(nIndex + 1).ToList().ForEach(row => row.Transform.LocalPosition -= new Vector3(0, offset, 0));

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kClose).onClick = _ => Owner.SetActive(false);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_DispatchEventRecord), RefreshUI);
    }

    protected override void OnSwitchedOn() => SysDispatch.Instance().OnReqDispatchEventRecord();
}

public class UIDispatchEventRecordItem : Component
{
    private const int Margin = 35;

    [Layout] public UILabel m_kEventName;
    [Layout] public UILabel m_kEventDesc;
    [Layout] public UILabel m_kSimpleEventDesc;
    [Layout] public UISprite m_kDescSprite;
    [Layout] public SceneObject m_kIcon;
    [Layout] public UIDispatchEventRecord m_kRecord;

    private int m_nIndex;

    private float m_nBg => m_kEventDesc.height + Margin;

    public void SetData(int nEventId, int nIndex)
    {
        if (CSVEvent.Instance().GetItem(nEventId) is { } row)
        {
            m_nIndex = nIndex;
            (m_kEventName.text, m_kEventDesc.text, m_kSimpleEventDesc.text) = (row.name, row.desc, row.strSimpleDesc);
            m_kDescSprite.height = (int)m_nBg;
            Unfold(false);
        }
    }

    public void OnClick()
    {
        var opens = !m_kDescSprite.Owner.Active;
        Unfold(opens);
        m_kRecord.ShowDetail(m_nIndex, opens ? m_nBg : -m_nBg);
    }

    private void Unfold(bool isOpen)
    {
        m_kDescSprite.Owner.SetActive(isOpen);
        m_kIcon.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, isOpen ? -MathF.PI / 2 : 0);
    }
}
