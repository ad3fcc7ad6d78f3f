using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A family in its tree: owned with its stars, ready to be made, or locked.</summary>
public class UIEquipmentUpgradeTreeItem : Component
{
    private const int LineWhenOpen = 10;
    private const int LineWhenClosed = 12;

    [Layout] public UIEquipmentUpgrade m_kMain;
    [Layout] public UILabel m_kName;
    [Layout] public UIPicture m_kIcon;
    [Layout] public UIPicture m_kBroder;
    [Layout] public SceneObject m_kIconLock;
    [Layout] public SceneObject m_kFxOpen;
    [Layout] public UISprite[] m_kStarList;
    [Layout(Optional = true)] public UISprite[] m_kLineList = [];

    private CSVEquipmentLevelInfo.Item? m_kItem;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    /// <summary>The player's piece of a family, whatever its stars.</summary>
    public static EquipmentAssetData? PieceOf(CSVEquipmentLevelInfo.Item family) =>
        Army.GetEquipmentAsset()?.AssetData?.Find(piece =>
            Army.GetBaseTypeById(piece.EquipmentTypeID) == family.id
            && CSVEquipment.Instance().GetItem(piece.EquipmentTypeID) is not null);

    /// <summary>Lights the stars that are reached, of those that can be.</summary>
    public static void ShowStars(UISprite[] stars, int reached, int most)
    {
        foreach (var (i, star) in stars.Index())
        {
            star.Owner.SetActive(i < most);
            star.Sprite = i < reached ? "star" : "star0";
        }
    }

    /// <summary>
    /// The price doesn't count. The earlier piece must have just the named star; the family's own page also takes a higher one.
    /// </summary>
    public static bool CanBeMade(CSVEquipmentLevelInfo.Item family) =>
        SYSInfoSystem.Instance().GetMaxZhanli() >= family.nLimitZhanli
            && int.Parse(family.nLimitID, CultureInfo.InvariantCulture) is var earlier
            && (earlier == 0 || Army.CheckHasEquipment(earlier) is not null);

    /// <summary>The player has none yet, and all that it costs.</summary>
    public static bool CanBeMadeNow(CSVEquipmentLevelInfo.Item family) => PieceOf(family) is null && CanBeMade(family)
        && CSVEquipment.Instance().m_kItems.Values.FirstOrDefault(row => row.nBaseTypeID == family.id
            && row.nStar == 0) is { } first
        && EquipmentPrices.Read(first.strOpenCondition).All(static price => UICost.Held(price) >= price.Count);

    public void SetData(CSVEquipmentLevelInfo.Item family)
    {
        m_kItem = family;
        Owner.Name = $"Equipment{family.id}";
        m_kName.text = family.strName;
        RenderUtility.LoadUITextureColored(m_kIcon, family.strIcon, true);

        var owned = PieceOf(family) is { } piece ? CSVEquipment.Instance().GetItem(piece.EquipmentTypeID) : null;
        var canBeMade = owned is null && CanBeMade(family);
        ShowStars(m_kStarList, owned?.nStar ?? 0, owned?.nMaxStar ?? 0);
        m_kIcon.Owner.SetActive(owned is not null || canBeMade);
        m_kIcon.Greyed = owned is null;
        m_kIconLock.SetActive(owned is null && !canBeMade);
        m_kFxOpen.SetActive(canBeMade);
        RenderUtility.LoadUITextureColored(m_kBroder, owned is null ? "UI/Border/icon_gray_Tex" : family.strBroder, true);
        foreach (var line in m_kLineList)
        {
            line.Sprite = owned is null ? "line_off_tex" : "line_on_tex";
            line.height = owned is null ? LineWhenClosed : LineWhenOpen;
        }
    }

    public void OnClick()
    {
        if (m_kItem is not null && Army.GetEquipmentAsset() is not null)
        {
            m_kMain.Open(m_kItem);
        }
    }
}
