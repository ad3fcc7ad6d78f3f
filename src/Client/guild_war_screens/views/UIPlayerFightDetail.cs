using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A player of the war with his generals. Before the battle, a player who has a title can send him home.</summary>
public class UIPlayerFightDetail : Component
{
    private static readonly Vector3 _avatarPlace = new(9, -3, 0);

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UIPicture m_kTexHead;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnKick;

    /// <summary>A place for each general.</summary>
    [Layout] public SceneObject[] m_kWarriors = [];

    public int m_nPlayerID;

    /// <summary>His generals haven't come yet.</summary>
    public bool m_bLoading;

    private readonly List<UIPortraitById> m_kPortraits = [];
    private UIPlayerAvatarIcon? m_kHeadIcon;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private bool IsOther => m_nPlayerID != (int)PlayerData.Instance().GetPlayerID();

    public void Fill(int pid, string name, int zhanli, int avatar, SelfAvatar? avatarInfo)
    {
        m_nPlayerID = pid;
        m_kLabName.text = name;
        m_kLabZhanli.text = ConstString.Before("UI_CharInfContent3", zhanli);
        m_kLabLevel.text = ConstString.Lan("UI_Arena_Adv_BattalLevel_Title")
            + CSVZhanliLevel.Instance().GetItem(Hub.GetZhanliLevel(zhanli))?.strTitle;
        var portraits = SYSPlayerAvatarIconSystem.Instance();
        m_kHeadIcon = m_kHeadIcon.OrNull()
            ?? UIManager.Instance().GetPlayerAvatarIcon(m_kTexHead.Transform.Parent!.Owner).PlaceAt(_avatarPlace);
        m_kHeadIcon.OrNull()?.Owner.SetActive(true);
        m_kHeadIcon.OrNull()?.SetData(portraits.ValidSelfAvatar(avatarInfo) ? avatarInfo : portraits.GetDefultAvatar(avatar, 1));
        m_kPortraits.ForEach(static portrait => portrait.Owner.SetActive(false));
        m_bLoading = true;
        m_kLabTitle.text = CSVGuildWarTitle.Instance().GetItem(War.GetWarriorData(pid)?.m_iTitleID ?? 0)
            ?.strTitleName is { Length: > 0 } title ? title : ConstString.Lan("UI_GuildWar_NoTitle");

        ShowGenerals();
        ShowKick();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        UIEventListener.Get(m_kBtnKick).onClick = _ => OnKick();
    }

    protected override void OnSwitchedOn() => ShowKick();

    protected override void OnEveryFrame() => ShowGenerals();

    private void ShowKick() => m_kBtnKick.SetActive(
        War.GetTitleID() != 0 && War.GetStageFlag(EBattleSytem.EVT_None) == (uint)EGuildWarState.ES_Deploy
            && War.m_iCityID is not (WarRoads.RedHome or WarRoads.BlueHome) && IsOther);

    private void ShowGenerals()
    {
        if (!m_bLoading || War.GetPlayer(m_nPlayerID) is not { } player)
        {
            return;
        }

        m_bLoading = false;
        while (m_kPortraits.Count < m_kWarriors.Length
            && UICardFactory.GetUIPortraitById().PlaceUnder(m_kWarriors[m_kPortraits.Count]) is { } portrait)
        {
            m_kPortraits.Add(portrait);
        }

        for (var place = 0; place < m_kPortraits.Count; place++)
        {
            m_kPortraits[place].Owner.SetActive(place < player.csvids.Count);
            if (place < player.csvids.Count)
            {
                m_kPortraits[place].SetId(player.csvids[place], 0, null, player.skinids[place]);
            }
        }
    }

    private void OnKick()
    {
        if (IsOther)
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_GuildWar_MoveToHome", m_kLabName.text), Kick, null);
        }
    }

    private void Kick()
    {
        War.ReqBattleWarActKick((uint)m_nPlayerID, (uint)War.m_iCityID);
        War.ReqGuildWarAct(War.m_iCityID);
        Owner.SetActive(false);
    }
}
