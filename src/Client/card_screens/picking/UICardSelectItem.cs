using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row of the card picker.</summary>
public class UICardSelectItem : UIDragBaseItem
{
    [Layout] public SceneObject m_kMarked;
    [Layout] public SceneObject m_kNobody;
    [Layout] public SceneObject m_kGeneral;
    [Layout] public SceneObject m_kPortraitRoot;
    [Layout] public UIPicture m_kTexArm;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel[] m_kLabValues;
    [Layout] public UILabel m_kLabNote;
    [Layout] public SceneObject m_kUsing;
    [Layout] public UILabel m_kLabUsing;
    [Layout] public SceneObject m_kLock;

    private UIPortraitById? _portrait;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public override void RefreshData()
    {
        var entry = (UICardSelect.Entry)Data!;
        var card = entry.Card();
        Owner.Name = $"Choice{entry.Id}";
        m_kNobody.SetActive(card is null);
        m_kGeneral.SetActive(card is not null);
        ShowMark();
        if (card is null)
        {
            return;
        }

        (_portrait = _portrait.OrNull() ?? UICardFactory.PortraitIn(m_kPortraitRoot)).SetCard(card);
        var isHeld = entry.Warrior is null;
        var values = isHeld ? CardValues.Of(entry.Id) : CardValues.OfStranger(card, null);
        for (var i = 0; i < m_kLabValues.Length; i++)
        {
            m_kLabValues[i].text = $"{values[i]:N0}";
        }

        RenderUtility.LoadUITextureColored(m_kTexArm, CSVUtility.ArmIcon((EMiliType)(card.CsvCard?.nMiliType ?? 0)), true);
        m_kLabName.text = CardLook.InQuality(CardLook.ShortName(card.Name()), card.Quality());
        m_kLabLevel.text = $"{card.GetLevel()}";
        m_kLabNote.text = Note(entry.Id, card, entry.Picker.Purpose) ?? ConstString.Before("BuduiUI_ZhanliColon", values.Power);
        m_kLabUsing.text = isHeld && card.CsvCard is { } row ? CardLook.Usage(entry.Id, row) : "";
        m_kUsing.SetActive(m_kLabUsing.text.Length > 0);
        m_kLock.SetActive(card.GetLock());
    }

    public void ShowMark() => m_kMarked.SetActive(Data is UICardSelect.Entry entry && entry.Picker.IsMarked(entry.Id));

    /// <summary>What the card would bring to the place that it is picked for.</summary>
    private static string? Note(int guid, Card card, UICardSelect.UICardData purpose)
    {
        var (ability, commander) = (purpose.eType, purpose.commonderid);
        return ability switch
        {
            ECardAbility.CA_Wuli => Follower("Wuli", Added()),
            ECardAbility.CA_Zhili => Follower("Zhili", Added()),
            ECardAbility.CA_Bingli => Follower("Bingli", Added()),
            ECardAbility.CA_Morale =>
                Follower("Morale", $"{card.BattleMoraleBonus() * (1 + Cards.CoopBonusPercent(commander, guid)):0.##}"),
            ECardAbility.CA_School => SchoolSkill(card),
            ECardAbility.CA_Zhanli => ConstString.Pair("CardSelect_OwnPower", Cards.GetSingleCardAbility(guid, ability)),
            _ => null,
        };

        string Added() => $"{Cards.GetRetinueBonusByGuid(guid, ability) + Cards.GetCoopBonusByGuid(commander, guid, ability)}";
        string Follower(string key, string gain) =>
            $"[7fe08a]{ConstString.Lan(key)} +{gain}[-]  {Cards.CoopName(commander, guid)}";
    }

    private static string SchoolSkill(Card card)
    {
        var (school, skill) = (SYSSchool.Instance(), card.GetSchoolSkill());
        return skill == 0
            ? ConstString.Lan("CardSelect_NoSchoolSkill")
            : $"{Half(ESchoolSkillType.ESST_Team)}  {Half(ESchoolSkillType.ESST_Self)}";

        // The school's four qualities take the inks from black on.
        string Half(ESchoolSkillType half) =>
            CardLook.InQuality(school.GetSchoolSkillName(0, skill, half, card), school.GetSchoolSkillQuailty(skill, half) + 1);
    }
}
