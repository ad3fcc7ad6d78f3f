using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A sign for what the player's war title does. A tap explains it.</summary>
public class UIGuildWarTitleBuffItemView : UIDragBaseItem
{
    private static readonly Vector3 _tipOffset = new(0, -80, 0);

    [Layout] public UISprite m_kIcon;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    public override void RefreshData()
    {
        if (Data is GuildWarTitleLiteModel line)
        {
            m_kIcon.Sprite = line.iconName;
        }
    }

    public void OnClick()
    {
        if (Data is GuildWarTitleLiteModel line && UIManager.Instance().ShowTip(false, false) is { } tip)
        {
            tip.Get<UITip>()?.SetTextReTip(line.desc, Transform, _tipOffset);
            War.tips = tip;
        }
    }
}
