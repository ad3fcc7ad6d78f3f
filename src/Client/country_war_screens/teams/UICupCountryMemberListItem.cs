using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A member of the player's team.</summary>
public class UICupCountryMemberListItem : Component
{
    private static readonly Color yellow = WarUI.Colour(254, 220, 111);
    private static readonly Color white = Color.White;

    [Layout] public SceneObject m_kIconLeader;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabBingli;
    [Layout] public UILabel m_kLabJunJie;
    [Layout] public UILabel m_kLabQixie;
    [Layout] public SceneObject m_kBtnQixie;
    [Layout] public UILabel m_kLabBtnQiXie;
    [Layout] public SceneObject m_kBtnKick;
    [Layout] public SceneObject m_kBtnQuit;
    [Layout] public UICupCountryMemberList m_kPanelMemberList;

    [Layout] public SceneObject m_kTexHead;

    private UIPlayerAvatarIcon? _portrait;
    private CCPlayer? m_kPlayerData;
    private uint toGoTime;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <param name="bonus">Men whom raids and the team's boost add to everybody's.</param>
    public void SetData(CCPlayer player, int creatorId, int bonus, uint goTime)
    {
        (m_kPlayerData, toGoTime) = (player, goTime);
        var (me, isMe) = (War.getMyselfPlayerID(), player.playerID == War.getMyselfPlayerID());
        m_kLabName.text = player.strName ?? "";
        m_kLabBingli.text = UICupCountryTeamListItem.WithBonus(player.bingli, bonus);
        m_kLabJunJie.text = ConstString.LanFormat("UI_CupCountry_JunJieLevel", War.getJunjie(player.zhangong));
        WarUI.Portrait(ref _portrait, m_kTexHead, player.avatarInfo, player.avatarID, 0.42f);
        Array.ForEach([m_kLabName, m_kLabBingli, m_kLabJunJie], label => label.color = isMe ? yellow : white);
        var engine = CSVCupCountryQixie.Instance().GetItem(player.equipQixie)?.strName ?? "";
        (m_kLabQixie.text, m_kLabBtnQiXie.text) = (engine, engine);
        m_kLabQixie.Owner.SetActive(!isMe);
        m_kBtnQixie.SetActive(isMe);
        var hasEngine = player.equipQixie is >= 0 and < CountryWarRules.Engines;
        m_kTexIcon.Owner.SetActive(isMe && hasEngine);
        if (isMe && hasEngine)
        {
            WarUI.Show(m_kTexIcon, WarUI.CUP_COUNTRY_QIXIEICON[player.equipQixie]);
        }

        m_kBtnKick.SetActive(creatorId == me && !isMe);
        m_kBtnQuit.SetActive(creatorId != me && isMe);
        m_kIconLeader.SetActive(creatorId == player.playerID);
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnQixie).onClick = _ => m_kPanelMemberList.ShowSelectUI(true);
        UIEventListener.Get(m_kBtnKick).onClick = _ => Leave(War.OnReqKickMember);
        UIEventListener.Get(m_kBtnQuit).onClick = _ => Leave(War.OnReqQuitTeam);
    }

    // Shortly before it sets out a team stays as it is.
    private void Leave(Action<int> request)
    {
        var closed = (ulong)(War.GetCupCountryConf()?.nTeamCloseTime ?? 0);
        if (toGoTime > 0 && unchecked(toGoTime - War.GetCCServerTime()) <= closed)
        {
            WarUI.Notice("UI_Left_Time_Limit_Op");
        }
        else if (m_kPlayerData is { } player)
        {
            request(player.playerID);
        }
    }
}
