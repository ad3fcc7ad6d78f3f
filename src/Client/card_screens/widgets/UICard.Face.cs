using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What is written on the card.</summary>
public partial class UICard
{
    private const int HighestLevel = 999;
    private const int ThirdLineIcons = 4;

    /// <summary>Between two lines of a name, which stand closer than those of a text.</summary>
    private const int NameGap = -8;

    private const int RoomOfName = 44;

    /// <summary>Lists show the card at half its size.</summary>
    private const float BadgeInList = 1.45f;

    private static readonly string[] QualityOutline = ["White", "Black", "Silver", "Golden", "Diamond", "StarTelecom"];
    private static readonly string[] NameBack = ["Wei", "Shu", "Wu", "Qun"];

    /// <summary>The level stands in digits on a badge, not in its label.</summary>
    private bool isEffectLevel;

    private void ShowTexts(Card card, string skill)
    {
        ShowLevel(card.GetLevel());
        m_kLabSkillName.text = HasLongWords || skill.Length == 0 ? skill : ConstString.Lan("BuduiUI_SkillColon") + skill;

        var country = Math.Clamp(card.Country(), 1, NameBack.Length);
        var word = NameBack[country - 1];
        m_kFacetionIcon.Sprite = $"icon_countryIcon{country + (_frame == _thirdLine ? ThirdLineIcons : 0)}_Tex";
        RenderUtility.LoadUITextureColored(m_kNameBack, $"UI/_Word/NameBg_{word}_Tex", true);
        m_kTexDisanxiCountry.Sprite = $"NameBg_{word}02_Tex";
        m_kTexStarTelecomCountry.Sprite = $"NameBg_{word}03_Tex";
        m_kLabDisanxiCountry.text = m_kLabStarTelecomCountry.text = ConstString.Lan($"CountryName{country}");
    }

    private void ShowLevel(int level)
    {
        m_kLabLevel.text = m_kLabDisanxiLevel.text = m_kLabStarTelecomLevel.text = $"{level}";
        if (level > HighestLevel)
        {
            DebugEx.LogError("没有扩展到四位数的等级,待扩展");
            return;
        }

        var badge = CSVCardEffect.Instance().m_kItems.Values.LastOrDefault(row => row.id <= level);
        isEffectLevel = badge is not null;
        if (badge is null)
        {
            return;
        }

        var isNormal = _frame == _normal;
        var ground = isNormal ? normalEffectBg : disanxiEffectBg;
        ground.color = new Color(badge.color[0], badge.color[1], badge.color[2], badge.color[3]);
        UISprite[] digits = isNormal
            ? [normalEffectLevel1, normalEffectLevel2, normalEffectLevel3]
            : [disanxiEffectLevel1, disanxiEffectLevel2, disanxiEffectLevel3];
        var written = $"{level:000}";
        for (var i = 0; i < digits.Length; i++)
        {
            digits[i].Sprite = $"icon_Level{written[i]}_Tex";
        }
    }

    private void ShowArms(Card card)
    {
        m_kMilitype.Sprite = $"icon_miliType{Cards.ArmsOf(IsHeld ? _guid : SYSCardSystem.INVALID_GUID, card)}_Tex";
        if (_frame == _normal && QualityOutline.ElementAtOrDefault(card.Quality() - 1) is { } outline)
        {
            RenderUtility.LoadUITextureColored(m_kOutline, $"UI/BigCard/Outline_{outline}_Tex", true);
        }
    }

    private void ShowPassiveSkills(Card card)
    {
        m_kPassiveSkillList = IsHeld ? [] : Cards.GetFakeCardPassiveSkill(card, m_kWeapon);
        if (IsHeld)
        {
            SYSBuduiSystem.Instance().GetCardAttrs(_guid, m_kPassiveSkillList);
        }

        for (var i = 0; i < m_kPassiveSkill.Length; i++)
        {
            if (i >= m_kPassiveSkillList.Count)
            {
                m_kPassiveSkill[i].SetActive(false);
            }
            else if (CSVPassiveSkill.Instance().GetItem(m_kPassiveSkillList[i]) is { } skill)
            {
                m_kLabPassiveSkill[i].text = skill.NameOfAllLevels;
                m_labPassiveSkill[i].text = $"{skill.nLevel}";
                m_kTexPassiveSkillBg[i].Sprite = $"bg_Skill0{card.Quality()}_Tex{(NeedsRoom ? "SP" : "")}";
                m_kPassiveSkill[i].SetActive(true);
            }
        }
    }

    private void ShowDisplayType(Card card, CSVCard.Item row)
    {
        var isBig = IsBig;
        ShowNames(true);
        PlaceName(card, isBig);
        ShowDetails(isBig);
        PlacePower(isBig, card.Quality());
        normalEffect.Transform.LocalScale = disanxiEffect.Transform.LocalScale = new Vector3(isBig ? 1 : BadgeInList);
        if (!SYSCardSystem.IsNormalCard(row.nType))
        {
            // A material has no values to tell.
            m_kLabZhanli.Owner.SetActive(false);
            normalEffect.SetActive(false);
            disanxiEffect.SetActive(false);
            ShowDetails(false);
        }

        var isInUse = m_eDisplayType == EBigCardDisplayType.DT_Small && IsHeld;
        var caption = !isBig && (isInUse || !SYSCardSystem.IsNormalCard(row.nType)) ? CardLook.Usage(_guid, row) : "";
        if (!isBig && SYSServerSystem.Instance().BeConnectLan)
        {
            caption += IsHeld ? _guid : row.id;
        }

        m_kLabDesc.text = caption;
        m_kLabDesc.Owner.SetActive(caption.Length > 0);
        m_kUsingBgr.Owner.SetActive(caption.Length > 0);
    }

    private void ShowNames(bool shown)
    {
        foreach (var label in (ReadOnlySpan<UILabel>)[m_kLabName, m_kLabDisanxiName, m_kLabStarTelecomName])
        {
            label.Owner.SetActive(shown);
        }

        m_kLabDisanxiCountry.Owner.SetActive(shown && IsBig);
        m_kLabStarTelecomCountry.Owner.SetActive(shown && IsBig);

        foreach (var label in (ReadOnlySpan<UILabel>)[m_kLabLevel, m_kLabDisanxiLevel, m_kLabStarTelecomLevel])
        {
            label.Owner.SetActive(shown && !isEffectLevel);
        }

        normalEffect.SetActive(shown && isEffectLevel && _frame == _normal);
        disanxiEffect.SetActive(shown && isEffectLevel && _frame != _normal);
    }

    /// <summary>What a general is also called stands below his name.</summary>
    private void PlaceName(Card card, bool isBig)
    {
        foreach (var label in (ReadOnlySpan<UILabel>)[m_kLabName, m_kLabDisanxiName, m_kLabStarTelecomName])
        {
            label.text = card.Name().Replace(", ", ",\n", StringComparison.Ordinal);
            label.LineGap = NameGap;
            label.fontSize = isBig || HasLongWords ? 25 : 30;
            Narrow(label, 214, RoomOfName);

            // Two lines are smaller, not only flatter.
            var shown = label.Transform.LocalScale;
            label.Transform.LocalScale = shown with { X = MathF.Min(shown.X, shown.Y) };
        }

        // The country, which stands before the name, is on the big card alone.
        m_kLabDisanxiName.Transform.LocalPosition = m_kLabDisanxiName.Transform.LocalPosition with { X = isBig ? 22 : 0 };
        m_kLabStarTelecomName.Transform.LocalPosition = m_kLabStarTelecomName.Transform.LocalPosition with { X = isBig ? 24 : 0 };
    }

    /// <summary>Letters that need more room than there is are drawn narrower.</summary>
    private static void Narrow(UILabel label, int width, int height = 0)
    {
        label.Fitting = UILabel.Fit.GrowBoth;
        (label.mAdaptiveWidth, label.mAdaptiveHeight) = (width, height);
        label.adaptiveSize = true;
    }

    /// <summary>What a list leaves out.</summary>
    private void ShowDetails(bool shown)
    {
        m_kObjAtt.SetActive(shown);
        m_kLabSkillName.Owner.SetActive(shown);
        for (var i = 0; i < m_kPassiveSkill.Length; i++)
        {
            m_kLabPassiveSkill[i].Owner.SetActive(shown);
            m_labPassiveSkill[i].Owner.SetActive(shown);
            m_kTexPassiveSkillBg[i].Owner.SetActive(shown);
        }
    }
}
