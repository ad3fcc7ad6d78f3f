using System.Numerics;
using Engine;
using Widgets;

namespace Client;

// The two rankings under titles that slide, and the line of news.
public partial class UIYellowBattle
{
    private const int PlayerTab = 0;
    private const int GuildTab = 1;
    private const string PlayerTitle = "Button_Item1";
    private const float Speed = 3;

    [Layout] public UIGridBox m_kTitleGrid;
    [Layout] public SpringPanel m_kSp;
    [Layout] public int LableSmallSize = 15;
    [Layout] public int LableNormalSize = 21;
    [Layout] public Color LableSmallColor = new(0.7f, 0.64f, 0.54f);
    [Layout] public Color LableNormalColor = new(1, 0.88f, 0.63f);
    [Layout] public CP_LabelFiller[] m_arrRankFiller = [];
    [Layout] public UILabel[] m_arrLabRankNames = [];
    [Layout] public UILabel[] m_arrLabRankKillNum = [];
    [Layout] public UIDrawPanel m_kClipPanel;
    [Layout] public UILabel m_kText;

    /// <summary>Left of the middle, in it, and right of it.</summary>
    private readonly Vector3[] m_kTitlePos = [new(-30, -10, 0), Vector3.Zero, new(30, -10, 0)];

    private readonly Dictionary<int, UILabel> m_kTitles = [];
    private int m_curRankType = -1;

    private void InitTitles()
    {
        foreach (var label in m_kTitleGrid.Owner.GetAllBelow<UILabel>(true))
        {
            var button = label.Transform.Parent!.Owner;
            m_kTitles[button.Name == PlayerTitle ? PlayerTab : GuildTab] = label;
            UIEventListener.Get(button).onClick = OnTitle;
        }
    }

    private void ClearRows()
    {
        foreach (var row in Enumerable.Range(0, Max_RankPlayers / 2).Select(static pair => 2 * pair))
        {
            m_arrLabRankNames.ElementAtOrDefault(row)?.text = "";
            m_arrLabRankKillNum.ElementAtOrDefault(row)?.text = "";
        }
    }

    private void OnTitle(SceneObject button)
    {
        var (place, tab) = (m_kTitleGrid.Children.IndexOf(button.Transform), button.Name == PlayerTitle ? PlayerTab : GuildTab);
        if (tab != m_curRankType)
        {
            m_kSp.target = m_kSp.target with { X = -m_kTitleGrid.CellWidth * place };
            m_kSp.Enabled = true;
        }
    }

    /// <summary>A title grows and lights up as it comes to the middle, and chooses its ranking there.</summary>
    private void RefreshTitles()
    {
        var chosen = m_curRankType;
        foreach (var (tab, label) in m_kTitles)
        {
            var button = label.Transform.Parent!;
            var x = m_kTitleGrid.Transform.Parent!.PointToLocal(button.Position).X + m_kSp.Transform.LocalPosition.X;
            var (distance, cell) = (MathF.Abs(x), m_kTitleGrid.CellWidth);
            var near = distance > cell ? 0 : 1 - (distance / cell);
            label.fontSize = (int)(LableSmallSize + ((LableNormalSize - LableSmallSize) * near));
            label.Transform.LocalPosition = Vector3.Lerp(m_kTitlePos[x < 0 ? 0 : 2], m_kTitlePos[1], near);
            var isChosen = distance < cell / 2;
            label.color = isChosen ? LableNormalColor : LableSmallColor;
            chosen = isChosen ? tab : chosen;
        }

        if (chosen != m_curRankType)
        {
            m_curRankType = chosen;
            RefreshInfo(m_kSYSActivityYellowBattle!);
            RefreshRank(m_kSYSActivityYellowBattle!);
        }
    }

    private void RefreshRank(SYSActivityYellowBattle activity)
    {
        var ranking = m_curRankType == PlayerTab ? activity.GetRankPlayers() : activity.GetRankGuilds();
        var named = ranking.Values.Where(static row => row.m_sName.Length > 0).Take(m_arrRankFiller.Length).ToList();
        foreach (var (place, filler) in m_arrRankFiller.Index())
        {
            filler.Owner.SetActive(place < named.Count);
            if (place < named.Count)
            {
                filler.Fill([named[place].m_sName, StringHelper.NumberSpilt(named[place].m_nKilledWarriors)]);
            }
        }
    }

    /// <summary>Runs from right to left, a long one faster. When it has left the strip, the next one comes.</summary>
    private void MoveNotice()
    {
        var place = m_kText.Transform.LocalPosition;
        var hasLeft = -place.X > (m_kText.Transform.LocalScale.X * m_kText.width) + (m_kClipPanel.ShiftedClipArea.Z / 2);
        if (!hasLeft && m_kText.Owner.Active)
        {
            m_kText.Transform.LocalPosition =
                place with { X = place.X - (Speed * FrameTime.Delta * m_kText.width / m_kText.fontSize) };
            return;
        }

        var notice = m_kSYSActivityYellowBattle!.GetNoticeFront();
        m_kText.Owner.SetActive(notice.Length > 0);
        if (notice.Length > 0)
        {
            m_kText.text = notice;
            m_kText.Transform.LocalPosition = place with { X = m_kClipPanel.ClipArea.Z / 2 };
            m_kSYSActivityYellowBattle.RemoveNoticeFront();
        }
    }
}
