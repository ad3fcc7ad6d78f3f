using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A member of a team in short: his flags, and how long nobody may challenge him.</summary>
public class UIPVPMemberAbstract : Component
{
    private const int Flags = SYSTeamBattleSystem.teamflagcount;

    // A time further away than this is none.
    private const long LongestProtection = 356 * 86400;

    private static readonly Vector3 _headPlace = new(0, 15, 0);
    private static readonly Vector3 _headScale = new(0.9f, 0.9f, 1);
    private static readonly Color _lostFlag = new(0.5f, 0.5f, 0.5f);

    // By side and place; the left team stands on the left.
    private static readonly Vector3[][] _places =
        [[new(-360, 100, 0), new(-175, 0, 0), new(-360, -125, 0)], [new(360, 100, 0), new(200, 0, 0), new(360, -125, 0)]];
    private static readonly Vector3[][] _flagPlaces =
        [[new(-45, 60, 0), new(-65, 17, 0), new(-45, -20, 0)], [new(50, 60, 0), new(65, 17, 0), new(50, -20, 0)]];
    private static readonly Vector3[] _headPlaces = [new(20, 0, 0), new(-20, 0, 0)];

    [Layout(Optional = true)] public UILabel? m_kName;
    [Layout(Optional = true)] public UILabel? m_kAttack;
    [Layout(Optional = true)] public UILabel? m_kLabProtectTime;
    [Layout(Optional = true)] public UIPicture[] m_kTexFlag = [];
    [Layout(Optional = true)] public SceneObject[] m_kTextCross = [];
    [Layout] public SceneObject m_kObjHead;
    [Layout(Optional = true)] public List<SceneObject> m_kObjFlag = [];

    public UIPlayerAvatarIcon? m_kHeadIcon;

    private bool bGray;

    public int m_nTeamID { get; set; }
    public int m_nPlayerid { get; set; }
    public int m_nAvatar { get; set; }
    public int m_nLevel { get; set; }
    public int m_nZhanli { get; set; }
    public int m_nRound { get; set; }
    public int m_nAttack { get; set; }
    public int m_nDefence { get; set; }
    public int m_nLose { get; set; }

    /// <summary>The server second from which he can be challenged again; 0 when he can now.</summary>
    public uint m_nAttackTime { get; set; }

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    public void Fill(int round, int playerid)
    {
        if (Finals.GetMemberInfo(playerid) is not { } member)
        {
            return;
        }

        (m_nRound, m_nPlayerid, m_nTeamID, m_nZhanli, m_nAvatar) = (round, playerid, member.teamid, member.zhanli, member.avatar);
        m_nLevel = SYSInfoSystem.Instance().GetZhanliLevel(member.zhanli);
        if (m_kName != null)
        {
            m_kName.color = playerid == (int)PlayerData.Instance().GetPlayerID() ? Color.Yellow : Color.White;
            m_kName.text = member.name;
        }

        ShowPlayerAvatarIcon(member);
        if (Finals.GetChallenge(round, playerid) is not { } challenge)
        {
            return;
        }

        (m_nAttack, m_nDefence, m_nLose, m_nAttackTime) =
            (challenge.attack, challenge.defence, challenge.lose, challenge.nextCanAttackTime);
        m_kAttack.OrNull()?.text = $"{ConstString.Lan("LeftChallenge")}{Flags - m_nAttack}";
        if (m_kTexFlag.Length == Flags && m_kTextCross.Length == Flags)
        {
            ShowFlags(Math.Min(m_nLose, Flags), Math.Min(m_nDefence, Flags));
        }
    }

    public void SetPosition(int nSide, int nIndex)
    {
        Transform.LocalPosition = GetObjPosition(nSide, nIndex);
        if (m_kObjFlag.Count < Flags)
        {
            return;
        }

        if (nSide is 0 or 1)
        {
            m_kObjHead.Transform.LocalPosition = _headPlaces[nSide];
            foreach (var (flag, place) in m_kObjFlag.Zip(_flagPlaces[nSide]))
            {
                flag.Transform.LocalPosition = place;
            }
        }

        Owner.SetActive(true);
    }

    public Vector3 GetObjPosition(int nSide, int nIndex) =>
        _places.ElementAtOrDefault(nSide)?.ElementAtOrDefault(nIndex) ?? default;

    public void ShowPlayerAvatarIcon(SYSTeamBattleSystem.Member member)
    {
        if (m_kHeadIcon == null && UIManager.Instance().GetPlayerAvatarIcon(m_kObjHead) is { } made)
        {
            (made.Transform.LocalPosition, made.Transform.LocalScale, m_kHeadIcon) = (_headPlace, _headScale, made);
            made.Owner.SetActive(true);
        }

        m_kHeadIcon.OrNull()?.SetData(member.avatarInfo);
    }

    protected override void OnEveryFrame()
    {
        var left = m_nAttackTime == 0 ? 0 : m_nAttackTime - (long)UT_TimeSystem.Instance().GetServerTime();
        var isProtected = left is >= 1 and < LongestProtection;
        m_nAttackTime = isProtected ? m_nAttackTime : 0;
        m_kLabProtectTime.OrNull()?.text = isProtected ? UT_TimeSystem.GetFormatTime((ulong)left) : "";
        if (m_kHeadIcon != null && bGray != isProtected)
        {
            bGray = isProtected;
            UIManager.Instance().SetGray(m_kHeadIcon.Owner, bGray);
        }
    }

    // First the lost ones, then those that he has defended, then those that nobody has touched.
    private void ShowFlags(int lost, int challenged)
    {
        for (var flag = 0; flag < Flags; flag++)
        {
            m_kTextCross[flag].SetActive(flag < lost);
            m_kTexFlag[flag].color = flag < lost ? _lostFlag : Color.White;
            RenderUtility.LoadUITexture(m_kTexFlag[flag],
                flag < Math.Max(lost, challenged) ? "UI/CupTeam/WarFlag_2_Tex" : "UI/CupTeam/WarFlag_1_Tex",
                RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED, "UI/Bg/Transparent", true);
        }
    }
}
