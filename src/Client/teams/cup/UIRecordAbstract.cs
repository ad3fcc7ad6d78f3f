using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>A battle between two members, the attacker first. The loser is crossed out.</summary>
public class UIRecordAbstract : Component
{
    private const int RowsDrawn = 3;

    private static readonly Vector3 _headPlace = new(5, 0, 0);
    private static readonly Color _loser = new(101 / 255f, 101 / 255f, 101 / 255f);

    [Layout] public SceneObject m_kBtnWatch;
    [Layout] public SceneObject[] m_kTexCross = [];
    [Layout] public UIPicture[] m_kTexHead = [];
    [Layout] public UILabel[] m_kName = [];
    [Layout] public SceneObject[] m_kPlayer = [];

    public UIPlayerAvatarIcon?[] m_kHeadIcon = new UIPlayerAvatarIcon?[2];
    public int m_nRound;
    public int m_nTeamid;
    public SYSTeamBattleSystem.RecordAbstract? m_kRecord;
    public int m_nIndex = -1;

    public void Fill(SYSTeamBattleSystem.RecordAbstract record)
    {
        m_kRecord = record;
        (m_kName[0].text, m_kName[1].text) = (record.attackname, record.defencename);
        ShowPlayersAvatarIcon(record);
        var winner = record.win ? 0 : 1;
        for (var side = 0; side < 2; side++)
        {
            m_kTexHead[side].color = side == winner ? Color.White : _loser;
            m_kTexCross[side].SetActive(side != winner);
        }
    }

    public void SetIndex(int index) => m_nIndex = index;

    public void SetCenter(int center) => Owner.SetActive(Math.Abs(m_nIndex - center) < RowsDrawn);

    public void ShowPlayersAvatarIcon(SYSTeamBattleSystem.RecordAbstract record)
    {
        foreach (var (side, avatar) in new[] { record.attackavatarInfo, record.defenceavatarInfo }.Index())
        {
            if (m_kHeadIcon[side] == null && UIManager.Instance().GetPlayerAvatarIcon(m_kPlayer[side]) is { } made)
            {
                (made.Transform.LocalPosition, m_kHeadIcon[side]) = (_headPlace, made);
                made.Owner.SetActive(true);
            }

            m_kHeadIcon[side].OrNull()?.SetData(avatar);
        }
    }
}
