using Engine;
using Widgets;

namespace Client;

/// <summary>A line of what a sheet has brought, for a list.</summary>
public class UISheetLotteryTipItem : UIDragBaseItem
{
    [Layout] public UILabel m_kLabelTip;

    public override void RefreshData() => m_kLabelTip.text = Data as string ?? "";
}
