using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A member with his generals. From here the player challenges him, or arranges his own troop.</summary>
public class UIPVPMemberInfo : Component
{
    private static readonly Vector3 _headPlace = new(8.5f, -10, 0);

    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kLevel;
    [Layout] public UILabel m_kZhanli;
    [Layout] public UIPicture m_kHead;
    [Layout] public SceneObject m_kFight;
    [Layout] public SceneObject m_kEnabel;
    [Layout] public SceneObject m_kDisable;
    [Layout] public SceneObject m_kConfig;
    [Layout] public SceneObject[] m_kWarriors = [];
    [Layout(Optional = true)] public UIPVPMemberAbstract? m_MemberAbstrat;

    public UIPlayerAvatarIcon? m_kHeadIcon;
    public List<UIPortraitById> m_kPortraits = [];
    public int m_nRound;
    public int m_nTeamID;
    public int m_nPlayerID;

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    private static int Own => (int)PlayerData.Instance().GetPlayerID();

    public int GetDataVersion() => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Member);

    public void Fill(int pid, int round)
    {
        (m_nPlayerID, m_nRound, m_nTeamID) = (pid, round, Finals.GetTeamByPID(pid));
        if (Finals.GetMemberInfo(pid) is not { } member)
        {
            return;
        }

        m_kName.text = member.name;
        m_kZhanli.text = ConstString.Before("UI_CharInfContent3", member.zhanli);
        m_kLevel.text = ConstString.Lan("UI_Arena_Adv_BattalLevel_Title")
            + CSVZhanliLevel.Instance().GetItem(SYSInfoSystem.Instance().GetZhanliLevel(member.zhanli))?.strTitle;
        ShowHead(member.avatarInfo);
        ShowWarriors();
        ShowButtons();
    }

    public void Refresh() => Fill(m_nPlayerID, m_nRound);

    public void OnFightClick(SceneObject? go)
    {
        if (Finals.GetChallenge(m_nRound, m_nPlayerID) is not { } challenge)
        {
            return;
        }

        if (UT_TimeSystem.Instance().GetServerTime() < challenge.nextCanAttackTime)
        {
            SYSInfoSystem.ToastKey("UI_WorldCup_ProtectTime01");
            return;
        }

        const ProtocolType Id = ProtocolType.CS_CUP_TEAM_CHALL;
        Game.Instance()?.GetNetMsgSender()?.Send(new GameEvent { eventtype = (int)Id, intparam = [m_nPlayerID] }, Id);
    }

    public void OnConfigClick(SceneObject? go) => SYSBuzhen.Instance().Arrange(EBattleType.EBT_CupTeam, true);

    protected override void OnCreated() => this.WhenChanged(GetDataVersion, Refresh);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kFight).onClick += OnFightClick;
        UIEventListener.Get(m_kConfig).onClick += OnConfigClick;
    }

    private void ShowHead(SelfAvatar? avatar)
    {
        var avatars = SYSPlayerAvatarIconSystem.Instance();
        if (avatars.ParseAvatarIconData(avatar) is { } data)
        {
            RenderUtility.LoadUITextureColored(m_kHead, avatars.GetAvatarIconTex(data.nIconType, data.nIconCsvId), true);
            RenderUtility.LoadUITextureMaterial(m_kHead, RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED_ALHPA_CLIP);
        }

        if (m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kHead.Transform.Parent!.Owner) is { } made)
        {
            (made.Transform.LocalPosition, m_kHeadIcon) = (_headPlace, made);
            made.Owner.SetActive(true);
        }

        m_kHeadIcon.OrNull()?.SetData(avatar);
    }

    private void ShowWarriors()
    {
        if (Finals.GetMemberWarriors(m_nPlayerID) is not { } warriors
            || Finals.GetMemberWarriorsSkin(m_nPlayerID) is not { } skins)
        {
            return;
        }

        if (m_kPortraits.Count == 0)
        {
            m_kPortraits.AddRange(m_kWarriors.Select(UICardFactory.PortraitIn));
        }

        foreach (var (place, portrait) in m_kPortraits.Index())
        {
            portrait.Owner.SetActive(place < warriors.Count);
            if (place < warriors.Count)
            {
                portrait.SetId(warriors[place], 0, null, skins.ElementAtOrDefault(place));
            }
        }
    }

    private void ShowButtons()
    {
        var isCurrent = m_nRound == Finals.GetRound();
        var isConfig = isCurrent && m_nPlayerID == Own && Finals.CanBuzhen();
        var isFight = isCurrent && !isConfig
            && Finals.GetTeamAndMemberRelation(m_nTeamID, Own) == SYSTeamBattleSystem.OpposingTeam && Finals.CanFight();
        m_kConfig.SetActive(isConfig);
        m_kFight.SetActive(isFight);
        if (isFight)
        {
            var isFought = Finals.HaveFight(m_nRound, m_nPlayerID);
            m_kFight.Get<BoxCollider>()!.Enabled = !isFought;
            m_kEnabel.SetActive(!isFought);
            m_kDisable.SetActive(isFought);
        }
    }
}
