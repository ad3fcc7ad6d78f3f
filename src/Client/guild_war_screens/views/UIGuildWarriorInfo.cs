using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One warrior of a building: who he is, how strong and how tired.</summary>
public class UIGuildWarriorInfo : Component
{
    private const string Master = "[FFD633]";
    private const string Deputy = "[FF3333]";

    private static readonly Vector3 _avatarPlace = new(-54, 6, 0);
    private static readonly Color[] _fatigue =
        [new(250 / 255f, 202 / 255f, 60 / 255f), new(235 / 255f, 118 / 255f, 16 / 255f), new(223 / 255f, 52 / 255f, 2 / 255f)];

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabPost;
    [Layout] public UILabel m_kLabServer;
    [Layout] public UISprite m_kSprLevel;
    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kBtnDetail;
    [Layout] public UIPicture m_kTexTired;
    [Layout] public SceneObject m_kFxConquere;

    private UIPlayerAvatarIcon? m_kHeadIcon;
    private uint m_iID;
    private string m_strName = "";
    private int m_iZhanli;
    private int m_iAvatar;
    private SelfAvatar? m_kAvatar;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    public void SetData(
        bool bRed, uint id, uint serverid, uint avatar, string name, uint rank, uint zhanli, uint tired, SelfAvatar? avatarInfo)
    {
        (m_iID, m_strName, m_iZhanli, m_iAvatar) = (id, name, (int)zhanli, (int)avatar);
        m_kLabServer.Owner.SetActive(serverid != 0);
        if (serverid != 0)
        {
            m_kLabServer.text = SYSGuildAndGlobleInterface.ServerNameOf(serverid);
            m_kLabServer.color = bRed ? CustomColor.Red : CustomColor.Blue;
        }

        m_kLabName.text = name;
        m_kLabPost.text = PostOf(rank);
        var level = Math.Max(1, SYSInfoSystem.Instance().GetZhanliLevel((int)zhanli));
        if (CSVZhanliLevel.Instance().GetItem(level) is { } row)
        {
            RenderUtility.LoadUITextureColored(m_kTexTitle, row.strTitleText, true);
            m_kSprLevel.Sprite = row.strTitleNumber;
        }

        var portraits = SYSPlayerAvatarIconSystem.Instance();
        m_kAvatar = portraits.ValidSelfAvatar(avatarInfo) ? avatarInfo : portraits.GetDefultAvatar((int)avatar, 1);
        m_kHeadIcon = m_kHeadIcon.OrNull() ?? UIManager.Instance().GetPlayerAvatarIcon(Owner).PlaceAt(_avatarPlace, 0.66f);
        m_kHeadIcon.OrNull()?.Owner.SetActive(true);
        m_kHeadIcon.OrNull()?.SetData(m_kAvatar);
        m_kTexTired.Owner.SetActive(tired > 0);
        m_kTexTired.color = _fatigue[tired switch { <= 3 => 0, <= 6 => 1, _ => 2 }];
        m_kFxConquere.SetActive(
            SYSGuildBattleSystem.Instance().GetWarriorData((int)id)?.m_iState == (int)player_state.STATE_CONQUERING);
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnDetail).onClick = _ => ShowDetails();

    private static string PostOf(uint rank) => War.isInGuildBattle
        ? rank switch
        {
            1 => $"{Master}{SYSGuild.Instance().GetPostName(1)}[-]",
            2 => $"{Deputy}{SYSGuild.Instance().GetPostName(2)}[-]",
            _ => SYSGuild.Instance().GetPostName((int)rank),
        }
        : rank == 1 ? $"{Master}{ConstString.Lan("UI_TeamBattle_Captain")}[-]" : "";

    private void ShowDetails()
    {
        if (Owner.GetAbove<UIGuildWar>()?.m_kPanelPlayer.OrNull() is { } panel)
        {
            panel.Fill((int)m_iID, m_strName, m_iZhanli, m_iAvatar, m_kAvatar);
            panel.Owner.SetActive(true);
        }
    }
}
