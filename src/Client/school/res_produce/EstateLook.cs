using System.Numerics;
using Widgets;

namespace Client;

/// <summary>What the panels over the estates share.</summary>
internal static class EstateLook
{
    /// <summary>Makes as many icons as are needed, and hides those that are left over.</summary>
    public static void ShowRewards(List<UIResIcon> icons, UIGridBox grid, List<ResData> rewards, float scale)
    {
        while (icons.Count < rewards.Count && SYSInfoSystem.Instance().GetResIcon() is { } icon)
        {
            UIManager.Instance().AddChild(grid.Owner, icon.Owner);
            icon.Transform.LocalScale = new Vector3(scale);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
            icons.Add(icon);
        }

        foreach (var (place, icon) in icons.Index())
        {
            icon.Owner.SetActive(place < rewards.Count);
            if (place < rewards.Count)
            {
                icon.SetResData(rewards[place]);
            }
        }

        grid.Reposition();
    }
}
