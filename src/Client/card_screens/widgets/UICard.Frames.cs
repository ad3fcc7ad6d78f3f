using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Where things stand on each of the three frames, and in each language.</summary>
public partial class UICard
{
    private const int FirstStars = 2;
    private const int HighestGrade = 4;
    private const int RoomBesideArms = 110;
    private const int RoomAboveArms = 180;

    private static readonly Frame _normal = new(
        Art: new(22.5f, -1.56158f), ArtSize: new(274, 458), Country: new(-139.5562f, -208.4154f),
        Arms: new(-137.5037f, -210.2302f), ArmsSize: 95,
        Lock: new(144.9821f, -208.2614f), Stars: new(142, 211), StarStep: 26, Power: new(28.5f, -226));

    private static readonly Frame _thirdLine = new(
        Art: new(-1, -7.5f), ArtSize: new(329, 456), Country: new(140, -211), Arms: new(142, -213), ArmsSize: 80,
        Lock: new(-145, -208.2614f), Stars: new(-145.3f, 153), StarStep: 26, Power: new(6, -226));

    private static readonly Frame _shiningStar = new(
        Art: new(-4, -8), ArtSize: new(329, 456), Country: new(133.5f, -209), Arms: new(133, -214), ArmsSize: 80,
        Lock: new(-145, -208.2614f), Stars: new(-144, 129), StarStep: 27, Power: new(6, -222));

    private static readonly Color _thirdLineEdge = new(66 / 255f, 31 / 255f, 104 / 255f);
    private static readonly Color _shiningStarEdge = new(34 / 255f, 67 / 255f, 162 / 255f);

    private Frame _frame = _normal;

    /// <summary>Languages whose words are several times as wide as the Chinese ones.</summary>
    private static bool HasLongWords => CardLook.Language is ELanguage.en or ELanguage.th or ELanguage.vi;

    private static bool NeedsRoom => HasLongWords || CardLook.Language == ELanguage.ja;

    private SceneObject FrameObject =>
        _frame == _thirdLine ? m_kDisanxiCard : _frame == _shiningStar ? m_kStarTelecomCard : m_kNormalCard;

    private static void Put(Component part, Vector2 place) => part.Transform.LocalPosition = new Vector3(place, 0);

    private void ShowFrame(Card card)
    {
        _frame = (card.Quality(), card.SubQuality()) switch
        {
            (CardLook.Diamond, (int)EDiamondSubQuality.DSQ_Disanxi) => _thirdLine,
            (CardLook.ShiningStar, _) => _shiningStar,
            _ => _normal,
        };
        m_kNormalCard.SetActive(_frame == _normal);
        m_kDisanxiCard.SetActive(_frame == _thirdLine);
        m_kStarTelecomCard.SetActive(_frame == _shiningStar);
        if (_frame == _thirdLine)
        {
            AddOnce(m_kDisanxiGoldenFx, "Effect/Card/Fx_ui_GoldenCards3th_Edge");
        }
        else if (_frame == _shiningStar)
        {
            AddOnce(m_kStarTelecomGoldenFx, "Fx/UI/Fx_ui_6starscardframe");
        }

        Put(m_kFacetionIcon, _frame.Country);
        Put(m_kMilitype, _frame.Arms);
        m_kMilitype.SetSize(_frame.ArmsSize, _frame.ArmsSize);
    }

    private void PlaceArt()
    {
        var (place, size) = _frame == _normal && CardLook.Language == ELanguage.ja
            ? (new Vector2(10.26723f, -1.56158f), new Vector2(300, 478))
            : (_frame.Art, _frame.ArtSize);
        Put(m_kMain, place);
        m_kMain.SetSize((int)size.X, (int)size.Y);

        // All pictures are cut for the narrow frame: a wider one shows their upper part rather than a broader face.
        var shown = MathF.Min(1, size.Y / size.X * (_normal.ArtSize.X / _normal.ArtSize.Y));
        m_kMain.Cutout = new Rect(0, 1 - shown, 1, shown);
    }

    private void PlacePower(bool isBig, int quality)
    {
        var label = m_kLabZhanli;
        var isBeside = isBig && _frame != _normal;
        label.Owner.SetActive(true);
        label.pivot = isBeside ? UIWidget.Pivot.Left : UIWidget.Pivot.Center;
        label.fontSize = !isBig ? 30 : isBeside ? 20 : 18;
        Narrow(label, isBeside ? RoomBesideArms : RoomAboveArms);
        m_kPowerGround.SetActive(isBig);
        Put(label, !isBig
            ? new Vector2(NeedsRoom ? 24 : 28.5f, -190)
            : !isBeside && NeedsRoom ? new Vector2(24, -229) : _frame.Power);

        // On the big card it stands on the foot of the frame, which is light for three qualities.
        var isOnLight = isBig && _frame == _normal
            && quality is (int)ECardQuality.CQ_White or (int)ECardQuality.CQ_Silver or CardLook.Diamond;
        label.color = isOnLight ? Color.Black : Color.White;
        label.effectStyle = isOnLight ? UILabel.Effect.None : UILabel.Effect.Outline;
        label.effectColor = !isBeside ? Color.Black : _frame == _thirdLine ? _thirdLineEdge : _shiningStarEdge;
        label.EffectOffset = new Vector2(!isBig ? 2 : isBeside ? 1.5f : 1);
    }

    private void ArrangePassiveSkills()
    {
        var (size, place, room, ground) = HasLongWords ? (14, new Vector2(-5, -0.5f), 98, new Vector2(110, 25))
            : NeedsRoom ? (20, new Vector2(-30, -0.5f), 100, new Vector2(110, 30))
            : (22, new Vector2(-30, -2), 86, new Vector2(90, 25));

        // The level stands behind the plate, which the name fills.
        var end = HasLongWords ? 2 : place.X + (ground.X / 2);
        var font = WidgetAssets.Source.FindFont(CardLook.Language == ELanguage.en ? "Bold" : "Title");
        for (var i = 0; i < m_kPassiveSkill.Length; i++)
        {
            // The plates of both columns end at the same places in each language, so that the levels stay on the picture.
            var column = i % 2 == 0 ? 136 : 4;
            var row = m_kPassiveSkill[i].Transform;
            row.LocalPosition = row.LocalPosition with { X = column - end };

            var name = m_kLabPassiveSkill[i];
            name.Typeface = font ?? name.Typeface;
            name.pivot = HasLongWords ? UIWidget.Pivot.Right : UIWidget.Pivot.Center;
            name.fontSize = size;
            Narrow(name, room);
            Put(name, place);
            m_kTexPassiveSkillBg[i].SetSize((int)ground.X, (int)ground.Y);
            Put(m_kTexPassiveSkillBg[i], new Vector2(end, 0));
            Put(m_labPassiveSkill[i], new Vector2(end + 9, 0));
        }
    }

    private void ShowMarks(Card card)
    {
        if (m_kLock != null)
        {
            m_kLock.SetActive(card.GetLock());
            m_kLock.Transform.LocalPosition = new Vector3(_frame.Lock, 0);
        }

        var grade = card.GetJueXingActive() ? SYSJueXing.Instance().OnGetJueXingGrade(card) : 0;
        var stars = !card.GetJueXingActive() ? 0 : FirstStars + (grade is >= 1 and <= HighestGrade ? grade : 0);
        for (var i = 0; i < m_kListJueXingStar.Count; i++)
        {
            m_kListJueXingStar[i].SetActive(i < stars);
        }

        var isSmall = _frame == _normal && CardLook.Language is ELanguage.en or ELanguage.th or ELanguage.ja;
        Put(m_kStarGrid, isSmall ? new Vector2(141, 200) : _frame.Stars);
        m_kStarGrid.Transform.LocalScale = isSmall ? new Vector3(0.65f, 0.65f, 1) : Vector3.One;
        m_kStarGrid.cellHeight = isSmall ? 38 : _frame.StarStep;
        m_kStarGrid.Reposition();
    }

    private sealed record Frame(
        Vector2 Art, Vector2 ArtSize, Vector2 Country, Vector2 Arms, int ArmsSize, Vector2 Lock, Vector2 Stars, int StarStep,
            Vector2 Power);
}
