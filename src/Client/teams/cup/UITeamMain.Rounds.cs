using System.Collections;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

// The strip of round titles, whose middle one chooses the pairs in the list below.
public partial class UITeamMain
{
    private const int MaxRound = SYSTeamBattleSystem.MaxRound;
    private const int m_nMaxMatchs = 8;
    private const float Pull = 10;

    [Layout] public SceneObject m_kFightItem;
    [Layout] public UIGridBox m_kFightGrid;
    [Layout] public SceneObject m_kTitleItem;
    [Layout] public UIGridBox m_kTitleGrid;
    [Layout] public UIScrollArea m_kSpTitle;
    [Layout] public UIScrollArea m_kSpTeam;

    // A title far from the middle, and in it.
    [Layout] public Vector3 LableSmallSize;
    [Layout] public Vector3 LableNormalSize;
    [Layout] public Color LableSmallColor;
    [Layout] public Color LableNormalColor;
    [Layout] public float m_fTitleSmallYPos;
    [Layout] public float m_fTitleNormalYPos;

    public UITeamRoundItem[] m_kTeamRound = new UITeamRoundItem[MaxRound];
    public List<UITeamFightGroup> m_kMatchs = [];

    private Routine? _initTitle;
    private int _roundSeen = -1;

    /// <summary>The version of the teams that was asked for at the opening, until the player chooses a round himself.</summary>
    private int _awaited = -1;
    private int m_nFightCenter = -1;

    public SceneObject m_kGridFightPair => m_kFightGrid.Owner;

    public SceneObject m_kGridTitle => m_kTitleGrid.Owner;

    public void SetCurRound(int index)
    {
        if (index == m_nCurRound)
        {
            return;
        }

        (m_nCurRound, m_nFightCenter) = (index, -1);
        ShowTitles();
        var pairs = Finals.GetRoundTeamPairs(index) ?? [];
        foreach (var (place, row) in m_kMatchs.Index())
        {
            row.Transform.Parent!.Owner.SetActive(place < pairs.Count);
            if (place < pairs.Count)
            {
                row.Fill(pairs[place].First, pairs[place].Second, index);
            }
        }

        SpringPanel.Start(m_kSpTeam.Owner, m_kSpTeam.Transform.LocalPosition with { Y = 0 }, Pull);
        m_kFightGrid.Reposition();
        ShowOutcome();
    }

    public void TitleGoto(int index)
    {
        StopRoutine(_initTitle);
        _roundSeen = Finals.GetRound();
        ShowTitles();
        SpringPanel.Start(m_kSpTitle.Owner,
            m_kSpTitle.Transform.LocalPosition with { X = -m_kTitleGrid.CellWidth * Math.Max(0, index) }, Pull);
    }

    private IEnumerator initTitle()
    {
        yield return null;
        TitleGoto(Finals.GetRound());
    }

    private void MakeTitles()
    {
        m_kTitleItem.SetActive(true);
        for (var round = 0; round < MaxRound; round++)
        {
            m_kTeamRound[round] = UITree.Copy(m_kGridTitle, m_kTitleItem).Get<UITeamRoundItem>()!;
            m_kTeamRound[round].SetRound(round);
            UIEventListener.Get(m_kTeamRound[round].Owner).onClick += OnTitleClick;
        }

        m_kTitleItem.SetActive(false);
        m_kTitleGrid.Reposition();
    }

    private void MakePairs()
    {
        m_kFightItem.SetActive(true);
        for (var place = 0; place < m_nMaxMatchs; place++)
        {
            var row = UITree.Copy(m_kGridFightPair, m_kFightItem).GetBelow<UITeamFightGroup>(true)!;
            row.Owner.SetActive(false);
            row.SetIndex(place);
            row.Fill(-1, -1, 0);
            UIEventListener.Get(row.m_kGuess).onClick += _ => OnGuessPress(row);
            UIEventListener.Get(row.m_kWarSituation).onClick += _ => OnMatchPress(row);
            m_kMatchs.Add(row);
        }

        m_kFightItem.SetActive(false);
    }

    private void OnTitleClick(SceneObject go)
    {
        _awaited = -1;
        if (Array.Find(m_kTeamRound, title => title.Owner == go) is { } title && title.m_nRound != m_nCurRound)
        {
            TitleGoto(title.m_nRound);
        }
    }

    // Rounds that haven't come yet have no title.
    private void ShowTitles()
    {
        foreach (var title in m_kTeamRound)
        {
            title.Owner.SetActive(title.m_nRound <= Finals.GetRound());
            title.Transform.LocalPosition = title.Owner.Active ? title.Transform.LocalPosition : Vector3.Zero;
        }

        m_kTitleGrid.Reposition();
    }

    private void UpdateTitles()
    {
        var (cell, middle) = (m_kTitleGrid.CellWidth, -1);
        foreach (var title in m_kTeamRound.Where(static title => title.Owner.Active))
        {
            var distance = MathF.Abs(Utility.CalcRelationPostion(m_kSpTitle.Transform.Parent!, title.Transform).X);
            var near = distance > cell ? 0 : 1 - (distance / cell);
            var (size, place) = (Vector3.Lerp(LableSmallSize, LableNormalSize, near), title.Transform.LocalPosition);
            title.m_kTexBig.SetSize((int)size.X, (int)size.Y);
            title.Transform.LocalPosition = place with { Y = float.Lerp(m_fTitleSmallYPos, m_fTitleNormalYPos, near) };
            title.m_kTexBig.color = distance < cell / 2 ? LableNormalColor : LableSmallColor;
            middle = distance < cell / 2 ? title.m_nRound : middle;
        }

        if (middle != -1)
        {
            SetCurRound(middle);
        }
    }

    private void UpdateCenter()
    {
        var center = (int)MathF.Floor(m_kGridFightPair.Transform.Parent!.LocalPosition.Y / m_kFightGrid.cellHeight) + 1;
        if (center != m_nFightCenter)
        {
            m_nFightCenter = center;
            m_kMatchs.ForEach(row => row.SetCenter(center));
        }
    }
}
