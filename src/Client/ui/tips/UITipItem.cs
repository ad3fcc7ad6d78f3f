using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>An item with the places where it is found.</summary>
public class UITipItem : Component
{
    /// <summary>The shop page on which boxes are opened.</summary>
    private const int BoxPage = 13;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UITip m_kTip;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabDetail;
    [Layout] public UILabel m_kLabCount;
    [Layout] public UILabel m_kTimeLab;
    [Layout] public UITipItemChild m_kItem;
    [Layout] public SceneObject m_kUseBt;
    [Layout] public UIWidget m_kBg;
    [Layout] public UIWidget m_kBorder;
    [Layout] public SceneObject m_kIconPos;

    private readonly List<UITipItemChild> m_kListItem = [];
    private UIResIcon? resIcon;
    private ERewardType m_eType;
    private int m_nItemCsvID;
    private ulong m_EndTime;
    private bool m_bIsOutTime;

    public void SetItem(int iResClass, int iResType)
    {
        (m_eType, m_nItemCsvID) = ((ERewardType)iResClass, iResType);
        Owner.SetActive(true);
        var hub = SYSInfoSystem.Instance();
        UIIcons.Show(ref resIcon, m_kIconPos, hub.SetNewResData(m_eType, iResType, 0, 0));
        var isBox = m_eType == ERewardType.RG_COMMON_BOX;
        m_kUseBt.SetActive(isBox);
        (m_kBg.height, m_kBorder.height) = isBox ? (615, 615) : (555, 575);
        m_kLabName.text = hub.GetResourceName(m_eType, iResType, 0, 0);
        m_kLabDetail.text = hub.GetCommonResConsumeDesc(iResClass,
            m_eType != ERewardType.RG_TIANMIN_PIECE ? iResType : iResType > 0 ? 1 : 0);
        if (m_kLabDetail.height >= 2)
        {
            m_kLabDetail.pivot = UIWidget.Pivot.Left;
        }

        m_kLabCount.text = $"x{StringHelper.NumberSpilt(hub.GetResourceNum(m_eType, iResType))}";
        m_kTimeLab.text = "";
        m_EndTime = hub.GetResLimitEndTime(iResClass, iResType);
        RefreshUI();
    }

    /// <summary>Rebuilds the list of places.</summary>
    public void RefreshUI()
    {
        var sources = SYSInfoSystem.Instance().GetResSourceList(m_eType, m_nItemCsvID);
        UIRows.Fill(m_kListItem, m_kItem, m_kGrid.Owner, sources.Count, (row, i) => row.SetData(sources[i]));
        m_kItem.Owner.SetActive(false);
        m_kGrid.Reposition();
    }

    public void OnClose(SceneObject? go) => m_kTip.CloseUI();

    public void OnUse(SceneObject? go)
    {
        if (m_bIsOutTime)
        {
            SYSInfoSystem.ToastKey("UI_Box_OutTime");
            return;
        }

        UIManager.Instance().ShowUI(FULLSCREENUI.UI_CARD_SHOP, BoxPage, 0);
        m_kTip.CloseUI();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
        UIEventListener.Get(m_kUseBt).onClick = OnUse;
    }

    protected override void OnEveryFrame()
    {
        if (m_EndTime != 0 && !m_bIsOutTime)
        {
            m_kTimeLab.text = TimeLimit.Text(m_EndTime, out m_bIsOutTime);
            if (m_bIsOutTime)
            {
                UIManager.Instance().SetGray(m_kUseBt, true);
            }
        }
    }
}
