/*
 * Shows one ranked player: Fill writes and colours the texts and sets the portrait. UIKakaoRanking
 * copies rows from a template and calls Fill again on the same row when the ranking is reloaded,
 * so Fill must overwrite whatever the last player left.
 */
using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row of the whole server's ranking on the Kakao ranking screen.</summary>
public class UIGameRankItem : Component
{
    private const int LongestName = 10;
    private const int DefaultHead = 15;
    private const float HeadScale = 0.64f;

    private static readonly Color _own = new(1, 0.92f, 0.016f);

    [Layout] public SceneObject m_kHead;
    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kZhanli;
    [Layout] public UILabel m_kRank;

    private UIPortraitById? _portrait;

    public void Fill(int rank, int csvid, string name, string zhanli, bool bself)
    {
        m_kName.text = CSVUtility.TruncName(name, LongestName);
        m_kZhanli.text = zhanli;
        m_kRank.text = rank.ToString(CultureInfo.InvariantCulture);
        foreach (var label in new[] { m_kRank, m_kName, m_kZhanli })
        {
            label.color = bself ? _own : Color.White;
        }

        // Only the first Fill replaces the picture and scales the head; later calls reuse
        // _portrait, because by then the picture is gone.
        if (_portrait == null)
        {
            // The layout's own picture only held the place.
            Scenes.Destroy(m_kHead.Get<UIPicture>());
            m_kHead.Transform.LocalScale = new(HeadScale);
            _portrait = UICardFactory.PortraitIn(m_kHead);
        }

        // A card id that CSVCard does not know is shown as DefaultHead.
        _portrait.SetId(CSVCard.Instance().GetItem(csvid) is null ? DefaultHead : csvid, 0, null, 0);
    }
}
