using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A small strip of rewards beside whatever asks for it. Asking again for the same closes it.</summary>
public class UICommonRewardTip : Component
{
    [Layout] public SceneObject m_kColliderBg;
    [Layout] public SceneObject m_kParent;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIWidget m_kBg;
    [Layout] public UIWidget m_kShadow;

    private readonly List<UIResIcon> m_kListResIcon = [];
    private int m_showWith;
    private RewardTipData? mdata;

    public void ShowRepeatResult(RewardTipData data)
    {
        if (mdata is not null && mdata.targetObj == data.targetObj)
        {
            OnClickClose(null);
            return;
        }

        mdata = data;
        m_kParent.SetActive(true);
        m_kColliderBg.SetActive(data.showBgCollider);
        UIRows.Fill(m_kListResIcon, () => UIIcons.Make(m_kGrid.Owner, 0.8f), data.datas.Count, (icon, i) =>
        {
            icon.SetResData(data.datas[i]);
            icon.SetTip(1, ETipPosititon.ETC_Nomarl);
        });
        m_kGrid.Reposition();
        m_showWith = (data.datas.Count * 80 + 10) / 2;
        m_kBg.width = m_kShadow.width = 2 * m_showWith;
        m_kParent.Transform.LocalPosition = GetAdjustPosiont();
    }

    public void OnClickClose(SceneObject? kGo)
    {
        m_kColliderBg.SetActive(false);
        m_kParent.SetActive(false);
        mdata = null;
    }

    /// <summary>Beside the target, and never over the side of the screen.</summary>
    public Vector3 GetAdjustPosiont()
    {
        if (mdata is null || mdata.targetObj == null)
        {
            return m_kParent.Transform.LocalPosition;
        }

        var place = mdata.targetObj.Transform.Position / UIScreenRoot.WorldPerUnit + mdata.offset;
        var room = SYSInfoSystem.Instance().GetMaxScreenWidthOffset();
        if (place.X - m_showWith < -room)
        {
            place.X = m_showWith - room;
        }
        else if (place.X + m_showWith > room)
        {
            place.X = room - m_showWith;
        }

        return place;
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kColliderBg).onClick = OnClickClose;
        MessageHelper.AddListener<RewardTipData>(MessageName.MN_ShowRewardTips, ShowRepeatResult);
    }

    protected override void OnEveryFrame()
    {
        if (mdata is null)
        {
            return;
        }

        if (mdata.targetWidget != null && !mdata.targetWidget.IsShown)
        {
            OnClickClose(null);
        }
        else if (mdata.isFollow)
        {
            m_kParent.Transform.LocalPosition = GetAdjustPosiont();
        }
    }
}
