using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A line of what something takes, ticked or red.</summary>
public class UICondition : Component
{
    [Layout] public UIPicture m_kNeedIcon;
    [Layout] public UILabel m_kNeedName;
    [Layout] public UILabel m_kNeedValue;
    [Layout] public SceneObject m_kNeedMet;
    [Layout] public SceneObject m_kNeedOpen;

    /// <summary>Shows as many lines as there are needs.</summary>
    public static void Fill(UICondition[] lines, List<Need> needs)
    {
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i].Owner.SetActive(i < needs.Count);
            if (i < needs.Count)
            {
                lines[i].Show(needs[i]);
            }
        }
    }

    private void Show(Need need)
    {
        RenderUtility.LoadUITextureColored(m_kNeedIcon, need.Picture, true);
        m_kNeedName.text = need.Name;
        m_kNeedValue.text = CardLook.Wanted(need.Value, need.IsMet);
        m_kNeedMet.SetActive(need.IsMet);
        m_kNeedOpen.SetActive(!need.IsMet);
    }

    public sealed record Need(string Picture, string Name, string Value, bool IsMet)
    {
        public static Need Of(Reward price) =>
            new(UICost.Picture(price), UICost.Name(price), $"{UICost.Held(price):N0}/{price.Count:N0}",
                UICost.Held(price) >= price.Count);
    }
}
