using Engine;
using Widgets;

namespace Client;

/// <summary>Rows of numbers on paper: as they are, and beside each what it would become.</summary>
public class UIValueChange : Component
{
    private const float CountingTime = 0.5f;

    [Layout] public UILabel[] m_kNow;
    [Layout] public UILabel[] m_kNext;
    [Layout] public SceneObject[] m_kArrow;

    private int[] _from = [];
    private int[] _now = [];
    private float _counted = CountingTime;

    /// <summary>Without numbers the rows show dashes; a row that wouldn't change shows no second number.</summary>
    public void Show(int[]? now, int[]? next)
    {
        _now = now ?? [];
        for (var i = 0; i < m_kNow.Length; i++)
        {
            var change = now is null || next is null ? 0 : next[i] - now[i];
            m_kArrow[i].SetActive(change != 0);
            m_kNext[i].text = change == 0 ? "" : $"[{(change > 0 ? "1f7a48" : "a0301a")}]{next![i]:N0}[-]";
        }

        Write();
    }

    /// <summary>The numbers run up from these to what is shown.</summary>
    public void CountFrom(int[] before)
    {
        (_from, _counted) = (before, 0);
        Write();
    }

    protected override void OnEveryFrame()
    {
        if (_counted < CountingTime)
        {
            _counted += FrameTime.RealDelta;
            Write();
        }
    }

    private void Write()
    {
        var share = Easing.OutCubic(Math.Min(1, _counted / CountingTime));
        for (var i = 0; i < m_kNow.Length; i++)
        {
            m_kNow[i].text = i >= _now.Length
                ? "–"
                : $"{(_counted < CountingTime ? (int)float.Lerp(_from[i], _now[i], share) : _now[i]):N0}";
        }
    }
}
