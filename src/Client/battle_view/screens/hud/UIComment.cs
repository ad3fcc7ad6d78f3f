using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>What others said about a battle drifts over it, a line a second.</summary>
public class UIComment : Component
{
    private const float m_fDefaultY = 215;
    private const float LaneHeight = 20;
    private const int Lanes = 5;

    [Layout] public SceneObject m_kParent;
    [Layout] public UICommentItem m_kItem;

    /// <summary>The last line of each lane.</summary>
    private readonly UICommentItem?[] _lanes = new UICommentItem?[Lanes];

    private ulong m_nCurSecond = UT_TimeSystem.Instance().GetServerTime();
    private List<string> strListContent = [];

    // In a list of its own: what is said about this battle isn't kept for the next.
    public void AddNewChatMsg(string strContent) => strListContent = [.. strListContent, strContent];

    public void OnUpdateContent() => strListContent = SYSBattleSystem.Instance().GetComment();

    /// <summary>While no lane has room the line waits.</summary>
    public void ShowItem()
    {
        int[] free = [.. Enumerable.Range(0, Lanes).Where(lane => _lanes[lane].OrNull()?.LeavesRoom != false)];
        if (strListContent is not [var line, ..] || free is [])
        {
            return;
        }

        strListContent.RemoveAt(0);
        if (line.Length > 0)
        {
            var (lane, item) = (free[Chance.Range(0, free.Length)], UITree.Copy(m_kParent, m_kItem.Owner).Get<UICommentItem>()!);
            item.SetData(line, m_fDefaultY - (lane * LaneHeight), _lanes[lane].OrNull());
            _lanes[lane] = item;
        }
    }

    protected override void OnFirstFrame()
    {
        if (SYSBattleSystem.Instance().IsTalkedAbout)
        {
            this.Listen<string>(MessageName.MN_GetNewDateMsg, AddNewChatMsg);
        }

        OnUpdateContent();
    }

    protected override void OnEveryFrame()
    {
        m_kParent.SetActive(SYSBattleSystem.Instance().GetBattleCommentSwitch() == EBattleComment.EBC_Open);
        if (m_kParent.Active && UT_TimeSystem.Instance().GetServerTime() is var now && now > m_nCurSecond)
        {
            m_nCurSecond = now;
            ShowItem();
        }
    }
}

/// <summary>One drifting line.</summary>
public class UICommentItem : Component
{
    private const float Margin = 100;
    private const float FastestSeconds = 8;
    private const float SlowestSeconds = 15;

    [Layout] public UILabel m_kLabContent;
    [Layout] public UISprite m_kSprBg;

    private float _speed;

    /// <summary>All of it has come in, so that another may follow.</summary>
    public bool LeavesRoom => End <= Edge;

    private static float Edge => SYSInfoSystem.Instance().GetCommOffset(false, false);

    private float End => Transform.LocalPosition.X + m_kSprBg.width;

    /// <param name="before">The line ahead of it, which it must not run into.</param>
    public void SetData(string strContent, float fPosY, UICommentItem? before)
    {
        Owner.SetActive(true);

        // Others wrote it, so brackets must not become colours.
        m_kLabContent.ReadsMarkup = false;
        m_kLabContent.text = strContent;
        var edge = Edge;
        m_kSprBg.width = (int)(m_kLabContent.TextSize.X + Margin);
        Transform.LocalPosition = new Vector3(edge, fPosY, 0);
        var way = (2 * edge) + m_kSprBg.width;
        _speed = way / Chance.Range(FastestSeconds, SlowestSeconds);
        if (before != null)
        {
            _speed = MathF.Min(_speed, before._speed * 2 * edge / (before.End + edge));
        }

        var drift = TweenMove.Begin(Owner, way / _speed, new Vector3(edge - way, fPosY, 0));
        drift.finished.Add(() => Scenes.Destroy(Owner));
    }
}
