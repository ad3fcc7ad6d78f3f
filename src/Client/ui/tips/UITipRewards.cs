using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A titled list of rewards.</summary>
public class UITipRewards : Component
{
    [Layout] public UILabel m_kTitle;
    [Layout] public UILabel m_kContent;
    [Layout] public UT_UIScrollView m_kUTScrollView;

    private readonly List<ResData> mDataList = [];
    private UIResIcon? _template;

    public void SetData(TipRewardsData? data)
    {
        if (data is null)
        {
            return;
        }

        Owner.SetActive(true);
        m_kTitle.text = data.strTitle;
        m_kContent.text = data.strContent;
        mDataList.Clear();
        mDataList.AddRange(data.kListData);
        if (_template == null)
        {
            _template = UIIcons.Make(Owner);
            m_kUTScrollView.onUpdateItem += ShowRow;
        }

        if (_template != null)
        {
            m_kUTScrollView.ShowData(_template.Owner, mDataList);
            _template.Owner.SetActive(false);
        }
    }

    private void ShowRow(SceneObject row, int index)
    {
        if (row.Get<UIResIcon>() is { } icon)
        {
            icon.Transform.LocalScale = new Vector3(0.7f, 0.7f, 1);
            icon.SetResData(mDataList[index]);
        }
    }
}
