using System.Collections;
using Engine;
using Shared;
using Widgets;

namespace Client;

// An enemy has been found: his head is picked out of many, then all of him appears, and then the formation opens.
public partial class UIYellowBattle
{
    private const float m_fMateShowTime = 3;
    private const float HeadSeconds = 0.1f;
    private const float RevealSeconds = 0.2f;
    private const int HeadSize = 100;
    private const int LeastShown = 5000;
    private const int MostShown = 100_000;

    [Layout] public SceneObject m_kPanelMate;
    [Layout] public UIPicture m_kEnemyNPCHead;
    [Layout] public UIPicture m_kTexEnemyBroder;
    [Layout] public UIPicture m_kTexEnemyRole;
    [Layout] public UILabel m_kLabEnemyName;
    [Layout] public UILabel m_kLabEnemyZhanli;

    /// <summary>The first four are the leaders'.</summary>
    private List<string> m_kListSmallHead = [];
    private List<string> m_arrBigNpc = [];
    private List<string> m_kListTexArrNpcBroder = [];
    private bool m_bEnterMate;
    private bool m_bRandShowOver;
    private float m_fMateDeltaTime;

    private void InitEnemies()
    {
        var rows = CSVYellowBattleLevel.Instance().m_kItems.Values;
        m_kListSmallHead = [.. rows.Select(static row => row.strHead).Distinct()];
        m_arrBigNpc = [.. rows.Select(static row => row.strBody).Distinct()];
        m_kListTexArrNpcBroder = [.. rows.Select(static row => row.strBroder).Distinct()];
    }

    private void Match(SYSActivityYellowBattle activity)
    {
        if (!m_bEnterMate)
        {
            m_kPanelMate.SetActive(true);
            (m_bEnterMate, m_bRandShowOver) = (true, false);
            activity.SetUIOpen(false);
            if (m_kListSmallHead.Count == m_arrBigNpc.Count)
            {
                RunRoutine(_showSmallHead());
            }
            else
            {
                DebugEx.Log("NPC head != NPC body");
            }

            RunRoutine(_showRandZhanli());
            return;
        }

        m_fMateDeltaTime += FrameTime.Delta;
        m_bRandShowOver |= m_fMateDeltaTime >= m_fMateShowTime;
        if (m_fMateDeltaTime >= 2 * m_fMateShowTime)
        {
            SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_Activity, activity.GetBattleLevel(), false, true, false, 0);
        }
    }

    private IEnumerator _showRandZhanli()
    {
        while (!m_bRandShowOver)
        {
            m_kLabEnemyZhanli.text = $"{Chance.Range(LeastShown, MostShown):N0}";
            yield return null;
        }

        var activity = m_kSYSActivityYellowBattle!;
        m_kLabEnemyZhanli.text = $"{SYSLevelSystem.Instance().GetLevelNPCZhanli(activity.GetBattleLevel()):N0}";
        if (CSVYellowBattleLevel.Instance().GetItem(activity.GetZhanliLevel()) is { } enemy)
        {
            m_kLabEnemyName.text = ConstString.Lan("YellowBattleSuffer") + enemy.strName;
        }

        m_kLabEnemyName.Owner.SetActive(true);
    }

    private IEnumerator _showSmallHead()
    {
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, Matching, true, 1, "");
        var activity = m_kSYSActivityYellowBattle!;
        for (var (head, skipped) = (0, 0); !m_bRandShowOver; head = (head + 1) % Math.Max(1, m_kListSmallHead.Count))
        {
            var mayAppear = head >= SYSActivityYellowBattle.Special_Enemy_Count
                || activity.IsNpcOpen((EActivityYellowBattleNPC)(head + 1));
            skipped = mayAppear ? 0 : skipped + 1;
            if (mayAppear && head < m_kListSmallHead.Count)
            {
                ShowHead(m_kListSmallHead[head], m_kListTexArrNpcBroder[Chance.Range(0, m_kListTexArrNpcBroder.Count)]);
                yield return new WaitSeconds(HeadSeconds);
            }
            else if (skipped >= m_kListSmallHead.Count)
            {
                // Nobody can be shown at all.
                yield return null;
            }
        }

        if (CSVYellowBattleLevel.Instance().GetItem(activity.GetZhanliLevel()) is not { } enemy)
        {
            DebugEx.Log($"Not find BattleLevel = {activity.GetZhanliLevel()}");
            yield break;
        }

        ShowHead(enemy.strHead, enemy.strBroder);
        ShowFx(m_kFxMatch, "Fx/UI/Fx_Ui_pipeiUi_001");
        yield return new WaitSeconds(RevealSeconds);
        if (RenderUtility.LoadUITextureColored(m_kTexEnemyRole, enemy.strBody, true))
        {
            m_kTexEnemyRole.TakeOwnSize();
        }

        yield return new WaitSeconds(RevealSeconds);
        m_kTexEnemyRole.Owner.SetActive(true);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, activity.GetZhanliLevel() > Hub.GetZhanliLevel() ? Strong : Weak, false, 1, "");
    }

    private void ShowHead(string head, string border)
    {
        RenderUtility.LoadUITextureColored(m_kEnemyNPCHead, head, true);
        m_kEnemyNPCHead.SetSize(HeadSize, HeadSize);
        RenderUtility.LoadUITextureColored(m_kTexEnemyBroder, border, true);
    }
}
