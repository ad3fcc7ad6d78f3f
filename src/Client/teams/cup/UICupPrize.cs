using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the letter brings for how far a team has come in the finals.</summary>
public class UICupPrize : Component
{
    private const float IconScale = 0.62f;

    /// <summary>The round that was lost, or one more for the champion.</summary>
    [Layout] public int m_nPlace;

    [Layout] public UIGridBox m_kGrid;

    protected override void OnFirstFrame()
    {
        if (CSVCupTeam.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0)) is not { } settings)
        {
            return;
        }

        var info = SYSInfoSystem.Instance();
        foreach (var reward in info.FillMailAttachment(m_nPlace < CupRules.Rounds
            ? settings.arrTopRewards[m_nPlace]
            : settings.nChampionReward))
        {
            if (info.GetResIcon() is { } icon)
            {
                UIManager.Instance().AddChild(m_kGrid.Owner, icon.Owner);
                icon.Transform.LocalScale = new Vector3(IconScale, IconScale, 1);
                icon.SetResData(reward);
            }
        }

        m_kGrid.Reposition();
    }
}
