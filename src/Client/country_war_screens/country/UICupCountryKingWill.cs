using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The rewards for following the king's orders, scrolled to the one that comes next.</summary>
public class UICupCountryKingWill : Component
{
    private const int Help = 1011;

    // Where the list stands for a tier in its middle, and at its end.
    private const float TierHeight = 80;
    private const float MiddleStart = 230;
    private const float EndTierHeight = 79.5f;
    private const float EndStart = 73;

    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UICupCountryKingWillItem m_kScrollItem;
    [Layout] public SceneObject m_kBackgroud;
    [Layout] public UILabel m_kLabExplain;
    [Layout] public SceneObject m_kBtnHelp;

    private List<CSVCupCountryFollowKingWill.Item> mDataList = [];

    /// <summary>How far the list will scroll once its rows stand.</summary>
    private float? _target;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void RefreshUI()
    {
        mDataList = [.. CSVCupCountryFollowKingWill.Instance().m_kItems.Values];
        m_kUIDragPanel.ShowData(m_kScrollItem.Owner, mDataList);
        var (next, last) =
            (War.GetFollowKingWillItem(War.getMyselfInfo()?.followKingWillCount ?? 0) is { } reached ? reached.id + 1 : 0,
                mDataList.Count - 1);
        _target = next > last ? ((last - 2) * EndTierHeight) - EndStart : next > 2 ? (next * TierHeight) - MiddleStart : null;
    }

    public void OnClose(SceneObject go) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_KingWill);

    public void OnHelp(SceneObject go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, Owner, Help, 0);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBackgroud).onClick = OnClose;
        UIEventListener.Get(m_kBtnHelp).onClick = OnHelp;
        m_kLabExplain.text = ConstString.Lan("UI_CupCountry_Text14");
        RefreshUI();
    }

    protected override void OnEveryFrame()
    {
        if (_target is { } height && m_kUIDragPanel.HasLoaded)
        {
            _target = null;
            m_kUIDragPanel.SpringMove(new Vector3(0, height, 0));
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClose(Owner);
}

/// <summary>A reward for following the king's orders a number of times.</summary>
public class UICupCountryKingWillItem : UIDragBaseItem
{
    private const float IconScale = 0.7f;

    [Layout] public SceneObject m_kObjRes;
    [Layout] public UILabel m_kLabDetail;
    [Layout] public UILabel m_kLabStateCount;
    [Layout] public UILabel m_kLabFinish;
    [Layout] public UIPicture m_kTexFinish;

    private UIResIcon? m_kIcon;

    public override void RefreshData()
    {
        if (Data is not CSVCupCountryFollowKingWill.Item tier)
        {
            return;
        }

        var count = SYSCupCountrySystem.Instance().getMyselfInfo()?.followKingWillCount ?? 0;
        m_kIcon = m_kIcon.OrNull() ?? SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kObjRes);
        m_kIcon.OrNull()?.SetSceneObjectScale(IconScale);
        m_kIcon.OrNull()?.SetResData(SYSInfoSystem.Instance().FillMailAttachment(tier.nMailReward).FirstOrDefault());
        m_kLabDetail.text = ConstString.LanFormat("UI_CupCountry_Text02", tier.nZhangongRate);
        m_kLabStateCount.text = $"[f3c600]{count}/{tier.nFollowCount}[-]";
        var isReached = count >= tier.nFollowCount;
        WarUI.Show(m_kTexFinish, isReached ? "UI/WorldWar/bg_wancheng02_tex" : "UI/WorldWar/bg_wancheng01_tex");
        m_kLabFinish.text = ConstString.Lan(isReached ? "UT_Gift_Notice06" : "UT_Gift_Notice05");
    }
}
