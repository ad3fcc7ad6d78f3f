using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A card's head in the frame of its quality, 104 wide. It has no tap area of its own.</summary>
public class UIPortrait : Component
{
    private const string DefaultHead = "Character/Card/swho";
    private const string Glints = "Fx/UI/fx_ui_items_level_golden";
    private const int GlintDepth = 104;

    [Layout] public UIPicture m_kTexHead;
    [Layout] public UIPicture m_kTexOutline;
    [Layout] public UIPicture m_kTexBadge;
    [Layout] public UISprite m_kLight;
    [Layout] public SceneObject m_kKilled;
    [Layout] public SceneObject m_kFxRoot;

    private SceneObject? _glints;

    protected static SYSCardSystem Cards => SYSCardSystem.Instance();

    public void SetKilled(bool bKilled) => m_kKilled.SetActive(bKilled);

    /// <summary>A gem on the lower edge for each level of the stones' light.</summary>
    public void SetLightLevel(int nLevel)
    {
        m_kLight.Owner.SetActive(nLevel > 0);
        if (nLevel > 0)
        {
            m_kLight.Sprite = $"icon_CardLight{Math.Min(nLevel, CardLook.LightLevels)}_Tex";
        }
    }

    public void SetGray(bool bGray) => m_kTexHead.Greyed = m_kTexOutline.Greyed = m_kTexBadge.Greyed = m_kLight.Greyed = bGray;

    /// <summary>Lets the outline glint.</summary>
    public void SetOutlineEffect(bool bFlag)
    {
        if (bFlag && _glints == null)
        {
            _glints = UIEffects.Add(m_kFxRoot, Glints, GlintDepth);
        }

        _glints.OrNull()?.SetActive(bFlag);
    }

    /// <summary>Allows or forbids all effects, whichever the portrait has.</summary>
    public void SetFxManager(bool bFlag) => m_kFxRoot.SetActive(bFlag);

    /// <summary>Without a card it is an empty frame.</summary>
    protected void Show(Card? card) =>
        Show(card?.CsvCard, card?.GetRebelFateSkill() ?? 0, card?.GetSkinId() ?? 0, card is null ? 0 : Cards.LightLevel(card));

    protected void Show(CSVCard.Item? row, int fateSkill, int skin, int light)
    {
        var outline = Outline(row?.nQuality ?? 0, row?.nSubQuality ?? 0, fateSkill);
        Cards.GetCardRealBorderBySkinID(ref outline, false, skin);
        var badge = row is not null && Cards.IsSpecialCard(row.id)
            ? "UI/BigCard/Icon_CardSpeical_Tex"
            : Cards.GetFateSpIcon(fateSkill);
        Draw(row is null ? null : Cards.GetCardRealIconBySkinID(row.strSprite, true, skin), outline, badge, light);
    }

    /// <summary>Somebody without a card: a level's warrior, or a stranger when there is no picture.</summary>
    protected void Show(int quality, string? head, int fateSkill) =>
        Draw(string.IsNullOrEmpty(head) ? DefaultHead : head, Outline(quality, 0, fateSkill), Cards.GetFateSpIcon(fateSkill), 0);

    private static string Outline(int quality, int series, int fateSkill) =>
        Cards.GetFateOutLine(fateSkill, quality) ?? Cards.GetCardIconOutline(quality, series);

    private void Draw(string? head, string outline, string? badge, int light)
    {
        m_kTexHead.Owner.SetActive(head is not null);
        if (head is not null)
        {
            RenderUtility.LoadUITextureColoredORDefult(m_kTexHead, head, DefaultHead, true);
        }

        RenderUtility.LoadUITextureColored(m_kTexOutline, outline, true);
        m_kTexBadge.Owner.SetActive(badge is not null);
        if (badge is not null)
        {
            RenderUtility.LoadUITextureColored(m_kTexBadge, badge, true);
        }

        SetLightLevel(light);
    }
}
