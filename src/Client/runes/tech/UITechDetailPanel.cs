using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The pages of the three arms, side by side.</summary>
public class UITechDetailPanel : Component
{
    private const int None = -1;
    private const float PageScale = 1.22f;

    /// <summary>Where the pages are while each of them is in view.</summary>
    public static readonly int[] ItemPosition = [0, -930, -1860];

    [Layout] public UITechNew m_kRoot;
    [Layout] public UIOneSoldierItem m_kItemSeed;
    [Layout] public UIGridBox m_kGrid;

    public readonly List<UIOneSoldierItem> goList = [];

    private SpringPanel? m_kSp;
    private CentreOnChild? center;
    private int index = None;

    public void OnEnter(EMiliType eType)
    {
        m_kSp.OrNull()?.Enabled = true;
        index = (int)eType;
    }

    public void OnReturn() => m_kRoot.OnLeaveDetail();

    protected override void OnCreated()
    {
        m_kItemSeed.Owner.SetActive(false);
        m_kSp = m_kRoot.m_kDragPanel.Owner.GetOrAdd<SpringPanel>();
        center = m_kGrid.Owner.Get<CentreOnChild>();
    }

    protected override void OnFirstFrame()
    {
        for (var arm = 0; arm < SoldierTechs.Arms; arm++)
        {
            var page = UITree.Copy(m_kGrid.Owner, m_kItemSeed.Owner).Get<UIOneSoldierItem>()!;
            page.Owner.SetActive(true);
            page.Transform.LocalScale = new Vector3(PageScale);
            page.SetMiliType((EMiliType)arm);
            page.Transform.LocalPosition = new Vector3(ItemPosition[arm], 0, 0);
            goList.Add(page);
        }

        m_kGrid.Reposition();
    }

    // The pages stand only after the first frame.
    protected override void OnAfterFrame()
    {
        if (index != None && goList.Count > index)
        {
            center.OrNull()?.CentreOn(goList[index].Transform);
            index = None;
        }
    }
}
