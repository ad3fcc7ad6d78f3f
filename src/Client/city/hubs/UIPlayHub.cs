using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A window of tiles that lead to the ways of playing. A tile is there as soon as its window is.</summary>
public abstract class UIPlayHub : UIScriptBase
{
    private const float Pause = 1;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIPlayTile m_kTile;
    [Layout] public SceneObject m_kObjNone;

    private readonly List<UIPlayTile> _tiles = [];
    private float _sinceLook;
    private float _wider;

    protected abstract FULLSCREENUI Own { get; }

    protected static UIManager Screens => UIManager.Instance();

    public void OnTitleReturn() => Screens.CloseUI(Own);

    protected static List<PlayWay> Standing(IEnumerable<PlayWay> ways) => [.. ways.Where(way => Screens.Stands(way.Window))];

    protected void Show(List<PlayWay> ways)
    {
        UIRows.Fill(_tiles, m_kTile, m_kGrid.Owner, ways.Count, (tile, i) =>
        {
            tile.SetData(ways[i]);
            UIEventListener.Get(tile.Owner).onClick = _ => Enter(ways[i]);
        });
        m_kGrid.Reposition();
        m_kScroll.ResetPosition();
        m_kObjNone.SetActive(ways.Count == 0);
    }

    protected override void OnFirstFrame()
    {
        Screens.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan(UIComingWindow.TitleKey(Own)));
        Widen();
        View.Resized += Widen;
    }

    protected override void OnDestroyed() => View.Resized -= Widen;

    // Dots and lines of state follow their systems, none of which tells when they change.
    protected override void OnEveryFrame()
    {
        _sinceLook += FrameTime.Delta;
        if (_sinceLook >= Pause)
        {
            _sinceLook = 0;
            Refresh();
        }
    }

    protected virtual void Refresh() => _tiles.ForEach(static tile => tile.Refresh());

    /// <summary>On a wide screen more tiles stand side by side.</summary>
    private void Widen()
    {
        var before = _wider;
        _wider = MathF.Abs(SYSInfoSystem.Instance().GetComOffsetX(true));
        m_kScroll.panel.ClipArea += new Vector4(0, 0, 2 * (_wider - before), 0);
        m_kScroll.ResetPosition();
    }

    private static void Enter(PlayWay way)
    {
        if (!way.IsOpen)
        {
            SYSInfoSystem.Toast(way.Needs);
        }
        else if (way.Enter is { } enter)
        {
            enter();
        }
        else
        {
            Screens.ShowUI(way.Window, 0, 0);
        }
    }
}
