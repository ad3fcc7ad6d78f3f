using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The sections below the values. One that has nothing to tell is left out.</summary>
public partial class UICardDetail
{
    private const int Gap = 8;
    private const int HeadingHeight = 40;
    private const int CompanionHeight = 112;
    private const int CompanionWidth = 136;
    private const int SchoolHeight = 185;
    private const int PaperMargin = 14;

    [Layout] public SceneObject m_kHeading;
    [Layout] public UICardEntry m_kEntry;
    [Layout] public UISchoolResult m_kSchool;
    [Layout] public SceneObject m_kCompanion;
    [Layout] public UISprite m_kStoryPaper;
    [Layout] public UILabel m_kLabStory;

    // The general's own half of his school's skill, and of each kind of passive skill the level that counts.
    private CSVPassiveSkill.Item? _taught;
    private Dictionary<int, int> _highest = [];

    private void ShowSkills(Card card, int guid, MagicWeapon? weapon, bool hasTips)
    {
        var (hub, isHeld) = (SYSInfoSystem.Instance(), guid != SYSCardSystem.INVALID_GUID);
        if (CardLook.Skill(card) is { } skill)
        {
            Heading("CardDetail_Skill");
            var text = isHeld ? Cards.GetCardSkillDesc(guid) : Cards.GetFakeCardSkillDesc(card);
            Entry(entry =>
                entry.Show("UI/BigCard/icon_Skill_Tex", skill.strName,
                    $"{ConstString.Lan("Morale")} {skill.fNeedMorale:0.#}", text),
                hasTips ? () => hub.GetCardSkillDesc(card) : null);
        }

        if (CSVRageSet.Instance().GetItem(card.CsvCard!.nSpecializationID) is { } rage)
        {
            Heading("CardDetail_Rage");
            Entry(entry => entry.Show("UI/BigCard/icon_Rage_Tex", rage.strName, "", rage.strDesc), null);
        }

        var ids = Cards.GetFakeCardPassiveSkill(card, isHeld ? Cards.FindOneWeapon(guid) : weapon);
        ids.AddRange(hub.FilterSameTypePassiveSkill(card.GetRebelFatePassiveSkill()));
        ids.AddRange([.. Awakening.ChosenTalents(card.Record), Cards.GetCardBatFormationSkill(guid)]);
        var passives = ids.Select(CSVPassiveSkill.Instance().GetItem).OfType<CSVPassiveSkill.Item>().ToList();
        _taught = CSVPassiveSkill.Instance().GetItem(SYSSchool.Instance().GetSchoolRealTeamSkillId(guid,
            CSVSchoolSkillItem.Instance().GetItem(card.GetSchoolSkill()), ESchoolSkillType.ESST_Self, card));
        _highest = passives.Append(_taught).Concat((isHeld ? Cards.LentTalents(guid) : []).Select(CSVPassiveSkill.Instance().GetItem))
            .OfType<CSVPassiveSkill.Item>().GroupBy(static skill => skill.nType)
            .ToDictionary(static kind => kind.Key, static kind => kind.Max(static skill => skill.nLevel));
        foreach (var (place, passive) in passives.Index())
        {
            if (place == 0)
            {
                Heading("CardDetail_Passives");
            }

            Entry(entry => entry.ShowPassive(passive, card, Counts(passive)), hasTips ? () => hub.GetPassiveSkillDesc(passive.id, card) : null);
        }
    }

    private bool Counts(CSVPassiveSkill.Item skill) => skill.nLevel == _highest[skill.nType];

    private void ShowSchoolSkill(Card card, int guid)
    {
        m_kSchool.Owner.SetActive(card.GetSchoolSkill() != 0);
        if (card.GetSchoolSkill() != 0)
        {
            Heading("UI_School_Notice17");
            m_kSchool.Transform.LocalPosition = new Vector3(0, -_y, 0);
            m_kSchool.RefreshCardDetail(guid, card.GetSchoolSkill(), card);
            if (_taught is { } own && !Counts(own))
            {
                m_kSchool.FadeOwnSkill();
            }

            _y += m_kSchool.GetrelativeSizeY() + SchoolHeight;
        }
    }

    private void ShowCompanions(Card card, int guid)
    {
        var table = CSVCard.Instance();
        var advised = CSVCardRecommend.Instance().m_kItems.Values.Where(row => row.nCardId == card.GetCsvId())
            .SelectMany(static row => new[] { row.nRecommendId1, row.nRecommendId2, row.nRecommendId3 }).Select(table.GetItem)
            .OfType<CSVCard.Item>();
        foreach (var (line, three) in advised.Chunk(3).Index())
        {
            if (line == 0)
            {
                Heading("CardDetail_Recommended");
            }

            foreach (var (place, other) in three.Index())
            {
                var seat = Append(m_kCompanion);
                seat.Transform.LocalPosition += new Vector3((place - 1) * CompanionWidth, 0, 0);
                var root = seat.Transform.Child(0).Owner;
                (root.GetAllBelow<UIPortraitById>().FirstOrDefault() ?? UICardFactory.PortraitIn(root)).SetId(
                    other.id, 0, null, 0);
                seat.GetAllBelow<UILabel>()[0].text = CardLook.InQuality(CardLook.ShortName(other.strName), other.nQuality);
            }

            _y += CompanionHeight;
        }

        foreach (var (place, bond) in (card.GetCoopInfo() ?? []).Index())
        {
            if (place == 0)
            {
                Heading("CardDetail_Bonds");
            }

            var partner = table.GetItem(SYSCardSystem.GetCsvIDListByTroopID(bond.nCoopID).DefaultIfEmpty().Min());
            var isMet = Cards.IsCoopFinish(guid, place);
            var text = UTF8String.GetCoopDesc(partner?.strName ?? "", bond.fCoopBonus, isMet);
            Entry(entry =>
                entry.Show(partner?.strSprite, bond.strCoopName, isMet ? ConstString.Lan("CardDetail_BondMet") : "", text), null);
        }
    }

    private void ShowStory(Card card)
    {
        m_kStoryPaper.Owner.SetActive(card.Desc().Length > 0);
        if (card.Desc().Length > 0)
        {
            Heading("CardDetail_Story");
            m_kLabStory.text = card.Desc();
            m_kStoryPaper.Transform.LocalPosition = new Vector3(0, -_y, 0);
            m_kStoryPaper.height = m_kLabStory.height + 2 * PaperMargin;
        }
    }

    private void Heading(string key)
    {
        Append(m_kHeading).GetAllBelow<UILabel>()[0].text = ConstString.Lan(key);
        _y += HeadingHeight;
    }

    private void Entry(Action<UICardEntry> fill, Func<TipTextData>? tip)
    {
        var entry = Append(m_kEntry.Owner).Get<UICardEntry>()!;
        fill(entry);
        UIEventListener.Get(entry.m_kMedal.Owner).onClick = tip is null ? null : _ => CardLook.ShowTip(this, tip());
        _y += entry.Height + Gap;
    }
}
