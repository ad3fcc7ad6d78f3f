using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One of the great events: what it is, what it brings, and the way there.</summary>
public class UIActivityMajorItem : UIDragBaseItem
{
    public const int ToGuild = -1;

    private const float IconScale = 0.0257f;
    private const int WithTip = 1;

    public class UIData
    {
        public bool iHasOpen;
        public string mActivityTex = "";
        public string mActivityname = "";
        public string mActivityDesc = "";
        public string mActivityOpenTime = "";
        public string mActivityProduce = "";
        public string mActivityOpenRule = "";

        /// <summary>Red, green and blue from 0 to 255.</summary>
        public string mBgColor = "";

        public string mNameTex = "";
        public List<string> mRewardList = [];

        /// <summary>A window, or -1 for the guild.</summary>
        public int mActivityJumpID;
    }

    [Layout] public UIPicture m_kTexName;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabProduce;
    [Layout] public UILabel m_kLabRule;
    [Layout] public UILabel m_kLabOpen;
    [Layout] public SceneObject m_kBtnEnter;
    [Layout] public UIPicture m_kMajorTexure;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public SceneObject m_Anchor;
    [Layout] public SceneObject[] m_IconAnchors = [];

    public int mJumpID;

    private readonly List<UIResIcon> _icons = [];

    public override void RefreshData()
    {
        if (Data is not UIData data)
        {
            return;
        }

        m_kBtnEnter.SetActive(data.iHasOpen);
        m_kLabOpen.Owner.SetActive(!data.iHasOpen);
        m_kLabOpen.text = data.mActivityOpenTime;
        m_kLabDesc.text = data.mActivityDesc;
        m_kLabProduce.text = data.mActivityProduce;
        m_kLabRule.text = data.mActivityOpenRule;
        mJumpID = data.mActivityJumpID;
        RenderUtility.LoadUITextureColored(m_kMajorTexure, data.mActivityTex, true);
        RenderUtility.LoadUITextureColored(m_kTexName, data.mNameTex, true);
        if (CellNumbers.All(data.mBgColor) is [var red, var green, var blue])
        {
            m_kSpriteBg.color = new Color(red / 255f, green / 255f, blue / 255f);
        }

        UIRows.Fill(_icons, () => UIIcons.Make(m_Anchor, IconScale),
            Math.Min(data.mRewardList.Count, m_IconAnchors.Length), (icon, i) =>
            {
                icon.Transform.LocalPosition = m_IconAnchors[i].Transform.LocalPosition;
                icon.SetResData(SYSInfoSystem.Instance().FillResData(data.mRewardList[i]));
                icon.SetTip(WithTip, ETipPosititon.ETC_Nomarl);
                icon.Owner.SetActive(true);
            });
    }

    public void OnBtnEnter(SceneObject? go)
    {
        if (mJumpID != ToGuild)
        {
            UIManager.Instance().ShowUI((FULLSCREENUI)mJumpID, 0, 0);
            return;
        }

        SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_GuildBtnCount);
        if (SYSGuild.Instance().OnGetGuildBaseInfo() is { guild_info.id: not 0 })
        {
            SYSGuild.Instance().EnterGuildScene(false);
        }
        else
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)?.Get<UIGuildList>()?.SetType(true);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UIEventListener.Get(m_kBtnEnter).onClick = OnBtnEnter;
    }
}
