using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>What a tap on the icon does.</summary>
public partial class UIResIcon
{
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

    private Vector2 PlaceFor(UITip tip) => m_eShowType == ETipPosititon.ETC_Zero ? default : tip.PlaceBeside(Transform);
}
