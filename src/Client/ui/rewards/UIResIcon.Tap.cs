using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a tap on the icon does.</summary>
public partial class UIResIcon
{
    /// <summary>A tip stands so far above its icon, in the world's units.</summary>
    private const float TipAbove = 0.55f;

    public void OnClick()
    {
        if (m_eventOnConfirm is not null)
        {
            m_eventOnConfirm(nFunParam1);
        }
        else if (m_kData is { } data && !ShowRune(data) && UIManager.Instance().ShowTip(false, true)?.Get<UITip>() is { } tip)
        {
            ShowTip(tip, data);
        }
    }

    /// <summary>Runes have a tip of their own.</summary>
    private static bool ShowRune(ResData data)
    {
        if (data.eType != ERewardType.RT_Rune || data.kParam.Count < 2)
        {
            return false;
        }

        if (data.m_bDecompose)
        {
            return true;
        }

        if (SYSRuneSystem.Instance().GetOneRune(data.kParam[1]) is not { } rune)
        {
            return false;
        }

        if (SYSRuneSystem.Instance().GetUIRuneTip(true) is { } tip)
        {
            tip.Transform.LocalPosition = Vector3.Zero;
            tip.SetData(rune, true, true, 0, true);
        }

        return true;
    }

    private void ShowTip(UITip tip, ResData data)
    {
        var id = Param(data, 0);
        if (m_nTipType == 2)
        {
            tip.SetItem((int)data.eType, id);
        }
        else if (data.eType == ERewardType.RG_COMMON_BOX && data.kParam.Count >= 2 && id != 0)
        {
            tip.SetBoxTip(data);
        }
        else if (data.eType == ERewardType.RG_Spirit && Param(data, 1) != 0)
        {
            tip.SetSpiritTip(data);
            tip.SetSpiritTipPos(PlaceFor(tip));
        }
        else
        {
            tip.SetCommonTip(data);
            tip.SetCommonTipPos(PlaceFor(tip));
        }
    }

    /// <summary>Above the icon, in the tip's own units, and not over the edge of the screen.</summary>
    private Vector2 PlaceFor(UITip tip)
    {
        if (m_eShowType == ETipPosititon.ETC_Zero)
        {
            return default;
        }

        var icon = Transform.Position;
        var place = tip.Transform.PointToLocal(new Vector3(icon.X, icon.Y + TipAbove, icon.Z));
        var room = new Vector2(UIScreenRoot.ScreenWidth / 2 - 190, UIScreenRoot.ScreenHeight / 2 - 110);
        return Vector2.Clamp(new Vector2(place.X, place.Y), -room, room);
    }
}
