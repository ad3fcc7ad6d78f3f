using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>How many runes the bag holds, and its next size.</summary>
public partial class UIRuneFilter
{
    [Layout] public UILabel m_kLabRuneCount;
    [Layout] public SceneObject m_kBtnExpand;
    [Layout] public UILabel m_kLabExpand;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static CSVBagExpansionConfig.Item? NextSize => Hub.FindNextConfig(SYSInfoSystem.EExpandType.EET_RUNE);

    public void SetRuneCount(int nCount) => ShowCount(nCount.ToString(CultureInfo.InvariantCulture));

    private void ShowCount(string count) =>
        m_kLabRuneCount.text = $"{count}/{Hub.GetBagLimit(SYSInfoSystem.EExpandType.EET_RUNE)}";

    private void ShowExpansion()
    {
        m_kBtnExpand.SetActive(NextSize is not null);
        m_kLabExpand.text = NextSize is { arrCost: [var kind, var id, var amount, ..] } next
            ? ConstString.LanFormat("UI_Seal_capacity", next.nNewCapacity,
                Hub.GetResourceName((ERewardType)kind, id, 0, 0), amount)
            : "";
        ShowCount(m_kLabRuneCount.text.Split('/') is [{ Length: > 0 } held, _] ? held : "0");
    }

    private void OnExpand(SceneObject? go)
    {
        if (NextSize is not { arrCost: [var kind, var id, var amount, ..] } next)
        {
            return;
        }

        UIManager.Instance().ShowConfirmAskUI(m_kLabExpand.text, () =>
        {
            if (UICost.CanPay(new Reward((ERewardType)kind, id, amount)))
            {
                SYSInfoSystem.RequestExpand(next.id);
            }
        }, null);
    }
}
