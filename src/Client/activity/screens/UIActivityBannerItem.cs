using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A tab of the activity window.</summary>
public class UIActivityBannerItem : Component
{
    private const int LongestTitle = 9;
    private const float Dimmed = 0.7f;

    [Layout] public UIPicture m_kTexBg;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabTime;
    [Layout] public SceneObject m_kObjSelect;
    [Layout] public SceneObject m_kObjNotice;
    [Layout] public UILabel m_kLabNotice;

    /// <summary>Of the chosen tab; the others show the same, darker.</summary>
    [Layout(Optional = true)] public Color kColorName = Color.White;

    [Layout(Optional = true)] public Color kColorTime = new(1, 1, 190 / 255f);

    public CSVActivity.Item? m_kActivityItem;
    public string m_strBannerName = "";
    public int m_nActivityId;

    public void SetData(int nActivityId)
    {
        var activities = SYSActivitySystem.Instance();
        (m_nActivityId, m_kActivityItem) = (nActivityId, CSVActivity.Instance().GetItem(nActivityId));
        if (m_kActivityItem is null)
        {
            return;
        }

        m_strBannerName = m_kActivityItem.strDefaultTitle;
        m_kLabName.text = m_strBannerName;
        RenderUtility.LoadUITextureColored(m_kTexBg, m_kActivityItem.strMiniPic, true);
        m_kLabTime.text = activities.IsRewardActivityFinish(nActivityId)
            ? ConstString.Lan("UT_Gift_Notice06")
            : activities.GetActivityLastTime(nActivityId);
        UIPromptManager.BindPromptForButton(Owner, activities.IsActivityHasRewward(nActivityId), false);
        m_kLabNotice.text = activities.GetActivityNotice(nActivityId);
        m_kObjNotice.SetActive(m_kLabNotice.text.Length > 0);
        Owner.SetActive(true);
        SetSelect(false);
    }

    public void SetSelect(bool flag)
    {
        m_kObjSelect.SetActive(flag);
        m_kTexBg.color = Shade(kColorName);
        m_kLabName.color = Shade(kColorName);
        m_kLabTime.color = Shade(kColorTime);
        m_kLabName.text = flag && SYSServerSystem.Instance().BeConnectLan
            ? $"({m_nActivityId})"
            : SYSInfoSystem.Instance().GetFormatTextByLimitLength(m_strBannerName, LongestTitle);

        Color Shade(Color color) => flag ? color : new Color(color.R * Dimmed, color.G * Dimmed, color.B * Dimmed);
    }

    public void OnChangeState(int nId) => SetSelect(nId == m_nActivityId);

    public void OnClick() => MessageHelper.Broadcast(MessageName.MN_UI_ActivityChangeIndex, m_nActivityId);

    protected override void OnFirstFrame() => this.Listen<int>(MessageName.MN_UI_ActivityChangeIndex, OnChangeState);
}
