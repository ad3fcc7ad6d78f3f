using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A page of the advertisements.</summary>
public class UIActivityAdvertisementItem : Component
{
    // In place of a window's number: opens the tip of the card that the row names.
    private const int ShowsCard = 100;

    [Layout] public UIPicture m_kTexBg;
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public UILabel m_kLabelBtn;

    /// <summary>What to do, and what it brings.</summary>
    [Layout] public UILabel m_kLabAbout;

    public CSVActivity.Item? m_kActivityItem;
    public int m_nActivityId;

    public void SetData(int nId)
    {
        m_nActivityId = nId;
        Owner.SetActive(true);
        RefreshUI();
    }

    public void RefreshUI()
    {
        m_kActivityItem = CSVActivity.Instance().GetItem(m_nActivityId);
        if (m_kActivityItem is not { } row)
        {
            return;
        }

        m_kBtnJoin.SetActive(SYSActivitySystem.Instance().GetActivityShowUIType(m_nActivityId) != 0);
        m_kLabelBtn.text = row.strBtnText is "" or "NULL" ? ConstString.Lan("UI_HUODONG_Join") : row.strBtnText;
        m_kLabAbout.text = row.strTip;
        RenderUtility.LoadUITextureColored(m_kTexBg, row.strGBBasePic, true);
    }

    public void OnJoin(SceneObject? go)
    {
        if (m_kActivityItem is { nParam2: not 0 and var card }
            && SYSActivitySystem.Instance().GetActivityShowUIType(m_nActivityId) == ShowsCard)
        {
            SYSCardSystem.Instance().ShowCardTip(card, false, true, false, 0);
        }
        else
        {
            UIManager.Instance().ShowUIByActivity(m_nActivityId);
        }
    }

    protected override void OnCreated() => UIEventListener.Get(m_kBtnJoin).onClick = OnJoin;
}
