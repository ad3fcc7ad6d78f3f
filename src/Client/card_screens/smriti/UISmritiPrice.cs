using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A price in gems, of which scrolls pay what they can.</summary>
public class UISmritiPrice : Component
{
    [Layout] public UIGridBox m_kPriceGrid;
    [Layout] public UICost m_kReels;
    [Layout] public UICost m_kGems;

    private Reward[] _due = [];

    public void Show(int gems)
    {
        SYSCardSystem.Instance().GetSmritiReelDiamond(gems, out var reels, out var rest, true);
        _due = [new(ERewardType.RT_SmritiReel, 0, reels), new(ERewardType.RT_Money, 0, rest)];
        m_kReels.ShowPrice(_due[0]);
        m_kGems.ShowPrice(_due[1]);
        m_kPriceGrid.Reposition();
    }

    /// <summary>Asks the question if the player can pay; otherwise tells him what is short.</summary>
    public void Ask(string key, UIMessageBoxConfirm.OnConfirm agreed)
    {
        if (UICost.CanPay(_due))
        {
            UIManager.Instance().ShowConfirmAskUI(UICost.Question(ConstString.Lan(key), _due), agreed, null);
        }
    }
}
