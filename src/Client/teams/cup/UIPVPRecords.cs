using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>The battles between two teams in a round, each to be watched.</summary>
public class UIPVPRecords : Component
{
    private const int maxrecord = 18;

    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kItem;

    /// <summary>Until there is something to show.</summary>
    [Layout] public SceneObject m_kPrompt;

    public int m_nTeamID1;
    public int m_nTeamID2;
    public int m_nRound;
    public List<UIRecordAbstract> m_kRecords = [];

    private int m_nCenterIndex = -1;

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    public int GetDataVersion() => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.Records);

    public void Fill(int round, int teamid1, int teamid2)
    {
        (m_nRound, m_nTeamID1, m_nTeamID2) = (round, teamid1, teamid2);
        var records = Finals.GetRecord(round, teamid1, teamid2) ?? [];
        foreach (var (place, row) in m_kRecords.Index())
        {
            // The row's place in the grid; the view in it comes and goes as the list is scrolled.
            row.Transform.Parent!.Owner.SetActive(place < records.Count);
            if (place < records.Count)
            {
                row.Fill(records[place]);
                row.SetIndex(place);
            }
        }

        m_kGrid.Reposition();
        m_kPrompt.SetActive(records.Count == 0);
    }

    public void Refresh() => Fill(m_nRound, m_nTeamID1, m_nTeamID2);

    public void OnRecordClick(SceneObject go)
    {
        if (m_kRecords.Find(row => row.m_kBtnWatch == go)?.m_kRecord is { } record)
        {
            RunRoutine(GetBattleData(record.battleid));
        }
    }

    public static IEnumerator GetBattleData(string battleid) => RecordCentre.Fetch(battleid,
        static record => SYSBattleSystem.Instance().WatchRecord(record, false, null, true));

    protected override void OnCreated()
    {
        m_kItem.SetActive(true);
        for (var place = 0; place < maxrecord; place++)
        {
            var row = UITree.Copy(m_kGrid.Owner, m_kItem);
            var view = row.GetBelow<UIRecordAbstract>(true)!;
            UIEventListener.Get(view.m_kBtnWatch).onClick += OnRecordClick;
            m_kRecords.Add(view);
            row.SetActive(false);
        }

        m_kItem.SetActive(false);
    }

    protected override void OnFirstFrame() => this.Watch(GetDataVersion, Refresh);

    protected override void OnEveryFrame()
    {
        var center = (int)MathF.Floor(m_kGrid.Transform.Parent!.LocalPosition.Y / m_kGrid.cellHeight) + 1;
        if (center != m_nCenterIndex)
        {
            m_nCenterIndex = center;
            m_kRecords.ForEach(row => row.SetCenter(center));
        }
    }
}
