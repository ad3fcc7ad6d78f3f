using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Tips, rewards and the player's power.</summary>
public partial class UIManager
{
    private const int FirstTipDepth = 6;

    /// <summary>Questions lie over every tip.</summary>
    private const int QuestionDepth = 500;

    private int m_nTipsPanelDepth = FirstTipDepth;
    private bool m_bIsRewardOpen;
    private bool m_bIsZhanliUpOpen;

    /// <summary>Their headlines stand where a notice usually does.</summary>
    public int RewardBoxesOpen { get; set; }

    /// <summary>A tip whose panels are all empty. It is filled through its component.</summary>
    /// <param name="bCancelRoot">The tip goes into another window.</param>
    /// <param name="bNeddPanelDepthAdd">Puts it over all earlier tips.</param>
    public SceneObject? ShowTip(bool bCancelRoot, bool bNeddPanelDepthAdd)
    {
        var tip = Load("Prefab/UI_Tip_Prefab");
        if (bNeddPanelDepthAdd)
        {
            // From the beginning again once there is no room left, but not below a tip that is still open.
            if (m_nTipsPanelDepth >= QuestionDepth && Scenes.All<UITip>().Length <= 1)
            {
                m_nTipsPanelDepth = FirstTipDepth;
            }

            SetDepth(tip, Math.Min(m_nTipsPanelDepth++ + Lift, QuestionDepth - 1));
        }
        else
        {
            LiftOverPages(tip);
        }

        if (bCancelRoot)
        {
            CancelRoot(tip);
        }

        return tip;
    }

    /// <summary>Over the pages and whatever tips are open. Its own tips lie over it again.</summary>
    public void LiftOverTips(SceneObject? popup)
    {
        LiftOverPages(popup);
        Component[] tips = [.. Scenes.All<UITip>(), .. Scenes.All<UICardTip>(), .. Scenes.All<UIRuneTip>()];
        SetDepth(popup, Math.Min(QuestionDepth - 1, tips.Select(tip => GetDepth(tip.Owner) + 1).Append(GetDepth(popup)).Max()));
        m_nTipsPanelDepth = Math.Max(m_nTipsPanelDepth, GetDepth(popup) + 1);
    }

    public SceneObject? ShowRewardUI(RewardShowData data)
    {
        if (Load<UIRewardBoxNew>("Prefab/UI_RewardBoxNew_Prefab") is not { } popup)
        {
            return null;
        }

        popup.Init(data);
        m_bIsRewardOpen = true;
        return popup.Owner;
    }

    public void OnCloseRewardUI() => m_bIsRewardOpen = false;
    public bool IsRewardUIOpen() => m_bIsRewardOpen;

    public SceneObject? ShowRewardTexUI(string strTex)
    {
        var popup = Load("Prefab/UI_Reward_Tex_Prefab");
        LiftOverPages(popup);
        popup?.Get<UIRewardTex>()?.SetData(strTex);
        return popup;
    }

    public void ShowCommonRewardUI(List<ComRewardPanelData>? kPanelData, string strTitle, int nDecorateIndex, MessageName msg,
        ECommonWindowSize eWindowType) =>
            ShowUI(FULLSCREENUI.UI_Common_Reward, 0, 0)?.Get<UICommonReward>()?.SetData(kPanelData, strTitle, nDecorateIndex, msg,
                true, eWindowType);

    public UICommonRewardPanel1? GetCommonRewardPanel(SceneObject? kParent) =>
        LoadInto<UICommonRewardPanel1>(kParent, "Prefab/UI_Common_RewardPanel1_Prefab");
    public UICommonRewardPanel2? GetCommonRewardPanel2(SceneObject? kParent) =>
        LoadInto<UICommonRewardPanel2>(kParent, "Prefab/UI_Common_RewardPanel2_Prefab");
    public UICommonRewardItem? GetCommonRewardItem(SceneObject? kParent) =>
        LoadInto<UICommonRewardItem>(kParent, "Prefab/UI_Common_RewardItem_Prefab");

    /// <summary>The player's power has risen.</summary>
    public void ShowZhanliUpUI(int nCurZhanli, int nNewZhanli)
    {
        if (Load<UIZhanliUpgrade>("Prefab/UI_Zhanli_UP_Prefab") is { } popup)
        {
            m_bIsZhanliUpOpen = true;
            popup.SetData(nCurZhanli, nNewZhanli);
        }
    }

    public void OnCloseZhanliUpUI() => m_bIsZhanliUpOpen = false;
    public bool IsUIZhanliUpOpen() => m_bIsZhanliUpOpen;

    public UIPlayerAvatarIcon? GetPlayerAvatarIcon(SceneObject? kParent)
    {
        if (Load("Prefab/UI_Player_Avatar_Icon_Prefab") is not { } icon)
        {
            return null;
        }

        if (kParent != null)
        {
            icon.Transform.SetParent(kParent.Transform, false);
        }

        icon.Transform.LocalScale = Vector3.One;
        icon.Transform.LocalPosition = Vector3.Zero;
        return icon.Get<UIPlayerAvatarIcon>();
    }
}
