using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>One general's figures. The best of each kind is gold.</summary>
public class UIBattleResultStatisticsItem : Component
{
    /// <summary>How many of the figures, from the first on, add up over a side and so have a share.</summary>
    private const int Percent_Statistic_Count = 3;
    private const float PortraitScale = 0.8f;

    /// <summary>Of a column's width, so that a figure such as 99999 (100%) fits into it.</summary>
    private const float LetterShare = 0.148f;

    [Layout] public SceneObject m_kHead;
    [Layout] public UILabel[] m_kLableList = [];

    private UIPortraitById? m_kUIPortrait;
    private int? _fontSize;

    public static string Figure(GeneralStatistics general, List<GeneralStatistics> side, int column)
    {
        var value = (long)general.Values[column];
        var addsUp = column < Percent_Statistic_Count;
        var figure = addsUp ? StringHelper.NumberShorthand(value) : $"{value:N0}";
        var sum = side.Sum(other => (long)other.Values[column]);
        var share = addsUp && sum > 0 ? $" ({((double)value / sum).ToString("0.%", CultureInfo.InvariantCulture)})" : "";
        var isBest = general.Values[column] > 0 && ReferenceEquals(side.MaxBy(other => other.Values[column]), general);
        return isBest ? $"[fedc6f]{figure}{share}[-]" : $"[adf9d4]{figure}[-]{share}";
    }

    /// <param name="width">In narrow columns all figures are written smaller.</param>
    public void SetData(GeneralStatistics general, List<GeneralStatistics> side, int width)
    {
        Scenes.Destroy(m_kUIPortrait.OrNull()?.Owner);
        m_kUIPortrait = BattlePictures.AddPortrait(m_kHead, PortraitScale, general.Card, general.Skill, general.Skin);
        _fontSize ??= m_kLableList[0].fontSize;
        for (var column = 0; column < m_kLableList.Length; column++)
        {
            var label = m_kLableList[column];
            (label.width, label.fontSize) = (width, Math.Min(_fontSize.Value, (int)(width * LetterShare)));
            label.text = Figure(general, side, column);
        }
    }
}
