using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.SYSOpenServerRewardSystem;

namespace Client;

/// <summary>A goal: who was the first to reach it, and the reward that this earned everybody.</summary>
public class UIOpenServerRewardItem : UIDragBaseItem
{
    private const int Claimable = 1, Claimed = 2;
    private const int TipOfReward = 1;
    private const float HeadScale = 0.5f;
    private const float RewardScale = 0.65f;

    private static readonly Color _quiet = new(0.5f, 0.5f, 0.5f);

    [Layout] public UILabel m_kNameLabel;
    [Layout] public UILabel m_kChengJiuLabel;
    [Layout(Optional = true)] public SceneObject? m_kClaimButton;
    [Layout(Optional = true)] public UILabel? m_kClaimButtonLabel;
    [Layout(Optional = true)] public UISprite? m_kClaimButtonBg;

    public OpenServerRewardItem? m_kRewardData;
    private UIPlayerAvatarIcon? m_kHeadIcon;
    private UIResIcon? m_kResIcon;

    private CSVTopListFistReward.Item? Row => CSVTopListFistReward.Instance().GetItem(m_kRewardData?.rewardId ?? 0);

    private int Ranking => Row?.nToptype ?? (int)ERankType.ERT_OpenServerOccupation;

    public override void RefreshData()
    {
        m_kRewardData = Data as OpenServerRewardItem;
        Draw();
    }

    protected override void OnFirstFrame()
    {
        if (m_kClaimButton != null)
        {
            UIEventListener.Get(m_kClaimButton).onClick = _ => OnClaim();
        }

        Draw();
    }

    private void Draw()
    {
        if (m_kRewardData is not { } goal)
        {
            return;
        }

        ShowHead(goal);
        m_kNameLabel.text = goal.playerId != 0 ? goal.playerName : ConstString.Lan("OpenServer_Nobody");
        if (Row is null)
        {
            DebugEx.LogWarning($"The goal {goal.rewardId} has no row.");
        }

        m_kChengJiuLabel.text = ConstString.LanFormat((ERankType)Ranking switch
        {
            ERankType.ERT_OpenServerOccupation => "OpenServer_Goal4",
            ERankType.ERT_OpenServerPower => "OpenServer_Goal5",
            ERankType.ERT_OpenServerStage => "OpenServer_Goal6",
            _ => "OpenServer_Goal",
        }, Row?.nGear ?? 0);
        ShowReward(goal);
        ShowButton(goal.intparam);
    }

    private void ShowHead(OpenServerRewardItem goal)
    {
        if (goal.playerId != 0 && m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(Owner) is { } made)
        {
            m_kHeadIcon = made;
            made.Transform.LocalPosition = new Vector3(-300, -5, 0);
            made.Transform.LocalScale = new Vector3(HeadScale, HeadScale, 1);
        }

        m_kHeadIcon.OrNull()?.Owner.SetActive(goal.playerId != 0);
        if (goal.playerId != 0)
        {
            var avatars = SYSPlayerAvatarIconSystem.Instance();
            m_kHeadIcon.OrNull()?.SetData(avatars.ValidSelfAvatar(goal.avatarInfo)
                ? goal.avatarInfo
                : avatars.GetDefultAvatar(goal.playerId >= 1 ? 2 : 1, (int)EAvatarIconType.EAIT_ROLE));
        }
    }

    private void ShowReward(OpenServerRewardItem goal)
    {
        var isNew = m_kResIcon == null;
        if (goal.rewards is not [var first, ..])
        {
            m_kResIcon.OrNull()?.Owner.SetActive(false);
            return;
        }

        var icon = UIIcons.Show(ref m_kResIcon, Owner,
            SYSInfoSystem.Instance().SetNewResData((ERewardType)first.itemType, first.param1, 0, first.amount));
        if (isNew && icon is not null)
        {
            icon.Transform.LocalPosition = new Vector3(20, 0, 0);
            icon.Transform.LocalScale = new Vector3(RewardScale, RewardScale, 1);
        }

        icon?.SetTip(TipOfReward, ETipPosititon.ETC_Zero);
    }

    private void ShowButton(int state)
    {
        if (m_kClaimButton == null || m_kClaimButtonLabel == null || m_kClaimButtonBg == null)
        {
            return;
        }

        m_kClaimButtonLabel.text = ConstString.Lan(
            state switch { Claimed => "Received", Claimable => "Receive", _ => "UI_PLAYER_RETURN_REWARD_LOCKEC" });
        m_kClaimButtonLabel.color = state == Claimable ? Color.White : _quiet;
        m_kClaimButtonBg.Sprite = state is Claimed or Claimable ? "ButtonYellowBg03_Tex" : "ButtonYellowBg03_off_Tex";
        UIPromptManager.BindPromptForButton(m_kClaimButton, state == Claimable, false);
        if (m_kClaimButton.Get<BoxCollider>() is { } area)
        {
            area.Enabled = state == Claimable;
        }
    }

    private void OnClaim()
    {
        if (m_kRewardData is { intparam: Claimable } goal)
        {
            SYSOpenServerRewardSystem.Instance().RequestClaimReward(Ranking, goal.rewardId);
        }
    }
}
