/*
 * Shows the announcements held in the game's data. OnCreated prepares the springs, pictures and
 * listener and asks for the announcements; RefreshUI then runs on the first frame and again at
 * each MN_GetAnn. It rebuilds the sorted list, fills the title rows and selects the first, and a
 * tapped UIAnnItem comes back through SelectItem. Each frame updates the arrows and the banners.
 */
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The announcement window: titles at the left, the chosen text at the right,
/// and banners that take turns above it.
/// </summary>
public class UIAnn : Component
{
    private const float BannerSeconds = 5;
    private const float TextTop = 2.85f;

    // A scrolled text never rests exactly on its end.
    private const float Slack = 4;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UILabel m_kLabel;
    [Layout] public SceneObject m_kPictureUp;
    [Layout] public SceneObject m_kPictureDown;
    [Layout] public UIDrawPanel m_kPanelDrag;
    [Layout] public UIGridBox m_kGridLeft;
    [Layout] public UIAnnItem m_kItem;
    [Layout] public List<UIPicture> m_kListTexTitle = [];
    [Layout] public SpringPanel m_kSpring;
    [Layout] public float fTexWidth = 740;
    [Layout] public int m_iMaxLineNum = 14;

    /// <summary>Above this middle of its panel the text counts as being at its top.</summary>
    [Layout] public float m_fTopY = -47;

    private readonly List<UIAnnItem> m_kListItem = [];
    private List<AnnData> m_kListContent = [];
    private SpringPanel? m_kSpringContent;
    private int m_nCount;
    private float fRecordTime;
    private float m_fBottomY;
    private bool m_bMoveAble;

    public void RefreshUI()
    {
        DebugEx.Log("Ann RefreshUI");
        Game.Instance()!.ShowSdkLoginView();
        FormatAnnContent();
        UIRows.Fill(m_kListItem, m_kItem, m_kGridLeft.Owner, m_kListContent.Count, (row, i) => row.SetData(m_kListContent[i]));
        m_kGridLeft.Reposition();
        // Keys are given before sorting, so the first row's key need not be 0. With no
        // announcements, -1 matches no row and the text stays empty.
        SelectItem(m_kListContent is [var first, ..] ? first.nKey : -1);
    }

    public void SelectItem(int key)
    {
        m_kLabel.text = "";
        // Rows beyond the current count could still carry the key of an earlier, longer list.
        foreach (var row in m_kListItem.Take(m_kListContent.Count))
        {
            row.SetSelect(row.GetKey() == key);
            if (row.GetKey() == key)
            {
                m_kLabel.text = row.GetContent();
            }
        }

        // Has to follow the new text, because it measures the label's height.
        LineNumCount();
        // Springs the panel back to the top, so that a new text isn't opened at the old one's
        // scroll position.
        m_kSpringContent!.target = new Vector3(0, TextTop, 0);
        m_kSpringContent.Enabled = true;
    }

    public void FormatAnnContent()
    {
        var data = Game.Instance()!.Data!;
        m_kListContent.Clear();
        m_nCount = 0;
        FillAnnList(data.AnnouncementContent);
        FillAnnList(data.ChannelAnnouncementContent);
        // The sort is stable: with equal nSort, general announcements stay before those of the
        // channel.
        m_kListContent = [.. m_kListContent.OrderByDescending(announcement => announcement.nSort)];
    }

    public void FillAnnList(string? text)
    {
        foreach (var announcement in AnnData.Read(text, Game.Instance()!.GetSdk()!.Data.ChannelType))
        {
            // The counter runs on across both texts, which keeps keys unique within the list.
            announcement.nKey = m_nCount++;
            m_kListContent.Add(announcement);
        }
    }

    public void LineNumCount()
    {
        // With 14 lines and a font size of 20, a text scrolls once it is higher than 280.
        m_bMoveAble = m_iMaxLineNum * m_kLabel.fontSize < m_kLabel.height;
        // The cap keeps the bottom limit below the top one, so a scrollable text shows at least
        // one arrow. With the default top of -47, a computed -6 becomes -48, while -96 stays.
        m_fBottomY = Math.Min(m_kPanelDrag.ShiftedClipArea.W - m_kLabel.height + Slack, m_fTopY - 1);
    }

    public void RefreshTex()
    {
        for (var i = 0; i < m_kListTexTitle.Count; i++)
        {
            // The index is the picture's number: the first banner loads bg_Ann00_Tex, the second
            // bg_Ann01_Tex.
            RenderUtility.LoadUITextureColored(m_kListTexTitle[i], $"ForceBuildIn/Lan/bg_Ann0{i}_Tex", true);
        }
    }

    /// <summary>The arrows point to where the text goes on.</summary>
    public void DisplayMoveable()
    {
        var y = m_kPanelDrag.ShiftedClipArea.Y;
        m_kPictureUp.SetActive(m_bMoveAble && y < m_fTopY);
        m_kPictureDown.SetActive(m_bMoveAble && y > m_fBottomY);
    }

    public void UpdateTex()
    {
        if (FrameTime.Now - fRecordTime < BannerSeconds)
        {
            return;
        }

        var next = m_kSpring.target.X - fTexWidth;
        // With three banners 740 wide the target goes 0, -740, -1480; the next, -2220, reaches the
        // total width and returns to 0.
        m_kSpring.target.X = next <= -fTexWidth * m_kListTexTitle.Count ? 0 : next;
        m_kSpring.Enabled = true;
        fRecordTime = FrameTime.Now;
    }

    public void OnConfirm(SceneObject go)
    {
        Scenes.Destroy(Owner);
        MessageHelper.Broadcast(MessageName.MN_ReadAnn);
    }

    protected override void OnCreated()
    {
        LineNumCount();
        // SelectItem relies on this spring, so it must exist before the first RefreshUI.
        m_kSpringContent = m_kPanelDrag.Owner.GetOrAdd<SpringPanel>();
        RefreshTex();
        // The item is the template for the rows and isn't shown itself; SetData activates each
        // filled row.
        m_kItem.Owner.SetActive(false);
        this.Listen(MessageName.MN_GetAnn, RefreshUI);
        UIEventListener.Get(m_kBtnClose).onClick += OnConfirm;
        Game.Instance()!.OnReqAnn();
    }

    protected override void OnFirstFrame() => RefreshUI();

    protected override void OnEveryFrame()
    {
        DisplayMoveable();
        UpdateTex();
    }
}
