using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// All rankings as a strip of titles that slides under the finger.
/// The title in the middle is the one that is shown.
/// </summary>
public class UIRanking : UIScriptBase
{
    private const int NoRanking = -1;

    private static readonly Dictionary<ERankType, string> _titles = new()
    {
        [ERankType.ERT_Plunder] = "UI_Rank_Title02",
        [ERankType.ERT_Consume] = "UI_Rank_Title03",
        [ERankType.ERT_Zhanli] = "UI_Rank_Title01",
    };

    [Layout] public SceneObject m_kDragPanelTitle;
    [Layout] public UIRankingItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kTitle;
    [Layout] public SpringPanel m_kSp;

    // Far from the middle, and in it. The size of the letters is x.
    [Layout] public Vector3 LableSmallSize;
    [Layout] public Vector3 LableNormalSize;
    [Layout] public Color LableSmallColor;
    [Layout] public Color LableNormalColor;
    [Layout] public float m_fTitleSmallYPos;
    [Layout] public float m_fTitleNormalYPos;

    public readonly Dictionary<int, UILabel> m_TitleRank = [];
    public int m_curRankType = NoRanking;
    public bool m_bTypeChanged;
    public bool m_bDragged;

    private float Step => m_kGrid.CellWidth;

    /// <summary>The back key.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Ranking);

    /// <summary>Brings a title into the middle.</summary>
    public void OnNameClick(SceneObject go)
    {
        var place = m_TitleRank.Values.ToList().FindIndex(label => label.Transform.Parent == go.Transform);
        if (place >= 0 && m_TitleRank.Keys.ElementAt(place) != m_curRankType)
        {
            SpringTo(place);
        }
    }

    protected override void OnCreated()
    {
        foreach (var kind in CSVTopList.Instance().m_kItems.Values)
        {
            var title = UITree.Copy(m_kGrid.Owner, m_kTitle);
            title.SetActive(true);
            var label = title.GetBelow<UILabel>()!;
            label.text = _titles.TryGetValue((ERankType)kind.id, out var key) ? ConstString.Lan(key) : kind.strName;
            var listener = UIEventListener.Get(title);
            listener.onDrag += OnNameDrag;
            listener.onPress += OnNamePress;
            m_TitleRank[kind.id] = label;
        }

        Scenes.Destroy(m_kTitle);
        UIEventListener.Get(m_kBtnClose).onClick += _ => OnReturn();
    }

    protected override void OnFirstFrame()
    {
        m_kGrid.Reposition();
        m_kSp.Transform.LocalPosition = new Vector3(-Step, 0, 0);
    }

    protected override void OnEveryFrame()
    {
        UpdateTitles();
        if (m_bTypeChanged)
        {
            m_bTypeChanged = false;
            m_kItem.SetType(m_curRankType);
        }
    }

    /// <summary>The strip follows the finger.</summary>
    private void OnNameDrag(SceneObject _, Vector2 delta)
    {
        m_bDragged = true;
        m_kSp.Enabled = false;
        m_kSp.Transform.LocalPosition += new Vector3(delta.X, 0, 0);
    }

    private void OnNamePress(SceneObject go, bool isPressed)
    {
        if (isPressed)
        {
            m_bDragged = false;
        }
        else if (!m_bDragged)
        {
            OnNameClick(go);
        }
        else if (m_TitleRank.Values.All(label => DistanceOf(label) >= Step / 2))
        {
            // Beyond the ends nothing is left to take hold of.
            SpringTo(m_TitleRank.Values.Index().MinBy(label => DistanceOf(label.Item)).Index);
        }
    }

    private void SpringTo(int place)
    {
        m_kSp.target = new Vector3(-Step * (place - 1), 0, 0);
        m_kSp.Enabled = true;
    }

    private float DistanceOf(UILabel label) =>
        MathF.Abs(Utility.CalcRelationPostion(m_kDragPanelTitle.Transform, label.Transform.Parent!).X);

    private void UpdateTitles()
    {
        var middle = NoRanking;
        foreach (var (kind, label) in m_TitleRank)
        {
            var distance = DistanceOf(label);
            var nearness = distance > Step ? 0 : 1 - (distance / Step);
            label.fontSize = (int)Vector3.Lerp(LableSmallSize, LableNormalSize, nearness).X;
            label.Transform.LocalPosition =
                label.Transform.LocalPosition with { Y = float.Lerp(m_fTitleSmallYPos, m_fTitleNormalYPos, nearness) };
            label.color = distance < Step / 2 ? LableNormalColor : LableSmallColor;
            middle = distance < Step / 2 ? kind : middle;
        }

        m_bTypeChanged |= middle != m_curRankType;
        m_curRankType = middle;
    }
}
