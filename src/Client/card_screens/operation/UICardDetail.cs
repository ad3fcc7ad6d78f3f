using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// All about a general in one column that scrolls: his values and where they come from, skills, companions and story.
/// </summary>
public partial class UICardDetail : Component
{
    private const int SourceHeight = 24;

    [Layout] public UIScrollArea m_kScroll;
    [Layout] public SceneObject m_kColumn;
    [Layout] public UIPicture m_kTexArms;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabKind;
    [Layout] public UILabel m_kLabStyle;
    [Layout] public UILabel m_kLabWeapons;
    [Layout] public UILabel[] m_kLabValues;
    [Layout] public SceneObject m_kSourceRow;

    private readonly Dictionary<SceneObject, List<SceneObject>> _copies = [];

    /// <summary>Where the next block begins, below the top of the column.</summary>
    private float _y;
    private (int Guid, int CsvId) _shown;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    /// <summary>Stays in place while the column moves, and catches the drags.</summary>
    private SceneObject Viewport => m_kScroll.Transform.Parent!.Owner;

    public static MagicWeapon? WeaponOf(SingleCard? record) => SYSMagicWeapon.Instance().ParseWeapon(record?.iWeapon, true);

    /// <param name="sCard">Its values are shown in place of the card's own.</param>
    /// <param name="bShowTipFlag">A tap on a skill tells of all its levels.</param>
    public void SetCardData(Card? kcard, int nGuid, SingleCard? sCard, bool bShowTipFlag)
    {
        if ((kcard ?? Cards.FindOneCard(nGuid)) is not { CsvCard: { } row } card)
        {
            return;
        }

        foreach (var copy in _copies.Values.SelectMany(static copies => copies))
        {
            copy.SetActive(false);
        }

        var guid = sCard is null ? nGuid : SYSCardSystem.INVALID_GUID;
        ShowKind(card, row, sCard?.cardMiliType ?? Cards.ArmsOf(guid, card));
        ShowValues(card, guid, sCard);
        ShowSkills(card, guid, WeaponOf(sCard), bShowTipFlag);
        ShowSchoolSkill(card, guid);
        ShowCompanions(card, guid);
        ShowStory(card);
        if (_shown != (nGuid, row.id))
        {
            _shown = (nGuid, row.id);
            m_kScroll.ResetPosition();
        }
    }

    /// <summary>Centre and size of what is seen of the column.</summary>
    public void SetDraggabelPanel(Vector4 kClip)
    {
        Viewport.Transform.LocalPosition = new Vector3(kClip.X, kClip.Y, 0);
        m_kScroll.Owner.Get<UIDrawPanel>()!.ClipArea = kClip with { X = 0, Y = 0 };
        m_kScroll.ResetPosition();
    }

    public void SetDragRange(Vector3 center, Vector3 size)
    {
        var area = Viewport.Get<BoxCollider>()!;
        (area.Centre, area.Size) = (center - Viewport.Transform.LocalPosition, size);
    }

    private void ShowKind(Card card, CSVCard.Item row, int arms)
    {
        RenderUtility.LoadUITextureColored(m_kTexArms, $"UI/BigCard/icon_miliType{arms}_Tex", true);
        m_kLabLevel.text = ConstString.LanFormat("CardDetail_Level", card.GetLevel());
        var trained = CSVSoldireTech.Instance().m_kItems.Values.FirstOrDefault(troop => troop.nType == arms);
        m_kLabKind.text = $"{trained?.strName}  ·  {ConstString.Lan($"CountryName{row.nCountry}")}";
        m_kLabStyle.text =
            $"{ConstString.Lan("BuduiUI_WarriorType")}[FFCC33]{CSVCardStyleBonus.Instance().GetItem(row.nStyle)?.strStyleName}[-]";
        m_kLabWeapons.text = string.Join("  ·  ", row.arrWeaponType.Where(static type => type is >= 1 and <= 5)
            .Select(static type => ConstString.Lan($"WeaponType_{type}")));
    }

    private void ShowValues(Card card, int guid, SingleCard? record)
    {
        var isHeld = guid != SYSCardSystem.INVALID_GUID;
        var sources = SYSCardSystem.CardDetailAbilityBonusType;
        var shares = (record?.iBaseAtt ?? Cards.DetailRows(guid, isHeld ? null : card, null, sources))
            .ConvertAll(static share => CardValues.Plain(share.iWuli, share.iZhili, share.iBingli));
        var total = isHeld ? CardValues.Of(guid) : CardValues.OfStranger(card, WeaponOf(record));
        for (var i = 0; i < m_kLabValues.Length; i++)
        {
            m_kLabValues[i].text = $"{total[i]:N0}";
        }

        _y = -m_kSourceRow.Transform.LocalPosition.Y;
        foreach (var (source, share) in sources.Zip(shares).Where(static line => line.Second != default))
        {
            var labels = Append(m_kSourceRow).GetAllBelow<UILabel>();
            labels[0].text = Cards.GetCardBonusTitleName(source);
            for (var i = 1; i < labels.Length; i++)
            {
                var value = share[i - 1];
                labels[i].text = source == ECardBonusType.CBT_Group_Base
                    ? $"{value:N0}"
                    : value == 0 ? "–" : $"[7fe08a]+{value:N0}[-]";
            }

            _y += SourceHeight;
        }

        _y += Gap;
    }

    /// <summary>A copy of the template at the end of the column. Copies are kept for the next card.</summary>
    private SceneObject Append(SceneObject template)
    {
        var copies = _copies.TryGetValue(template, out var made) ? made : _copies[template] = [];
        if (copies.Find(static spare => !spare.Active) is not { } copy)
        {
            copies.Add(copy = UITree.Copy(m_kColumn, template));
        }

        copy.SetActive(true);
        copy.Transform.LocalPosition = new Vector3(0, -_y, 0);
        return copy;
    }
}
