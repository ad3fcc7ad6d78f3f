using Shared;
using velmorprotocol;
using static Shared.ECardBonusType;

namespace Client;

/// <summary>
/// Generals of the kungfu mode, abilities explained row by row, and the records in which a general is shown to others.
/// </summary>
public partial class SYSCardSystem
{
    private const int Unknown = -1;

    public bool GetKungfuCardAbility(Card? kKungfuCard, ECardAbility eCardAbility, out int nAbility,
        List<ECardBonusType>? kBonusTypeList)
    {
        Dictionary<ECardBonusType, int>? none = null;
        return GetKungfuCardAbility(kKungfuCard, eCardAbility, out nAbility, kBonusTypeList, ref none);
    }

    /// <summary>Followers and weapon come from the troop that the general commands in the kungfu mode.</summary>
    public bool GetKungfuCardAbility(
        Card? kKungfuCard, ECardAbility eCardAbility, out int nAbility, List<ECardBonusType>? kBonusTypeList,
        ref Dictionary<ECardBonusType, int>? kRealBonusInfo)
    {
        if (kKungfuCard is { } lent && lent.GetKungfu())
        {
            // Making a follower of another quality has changed the mode's tech.
            KungfuCard(lent.GetCsvId());
        }

        if (!GetCardAbility(INVALID_GUID, kKungfuCard, eCardAbility, out nAbility, kBonusTypeList, ref kRealBonusInfo, 0))
        {
            return false;
        }

        if (SYSYanwuBudui.Instance().FindTroopInfoByCommanderCsvId(kKungfuCard!.GetCsvId()) is not { } troop)
        {
            return true;
        }

        var weapons = SYSMagicWeapon.Instance();
        var weapon = weapons.KungfuMagicWeapon(troop.WeaponCsvId);
        if (eCardAbility == ECardAbility.CA_Zhanli)
        {
            var three = Abilities.By(index =>
                GetKungfuCardAbility(kKungfuCard, ECardAbility.CA_Wuli + index, out var one, kBonusTypeList) ? one : 0);
            nAbility = three.Power + weapons.GetWeaponSkillZhanli(weapon) + weapons.GetSmeltTexiaoZhanli(weapon);
            return true;
        }

        var follower = troop.SuicongList.FindLast(each => each.Role == RoleFor(eCardAbility))?.CsvId ?? 0;
        (ECardBonusType Source, int Value)[] added =
        [
            (CBT_Retinue, GetRetinueBonusByCsvID(follower, eCardAbility)),
            (CBT_Coop, GetCoopBonusByCsvID(kKungfuCard.GetCsvId(), follower, eCardAbility)),
            (CBT_MagicWeapon, weapon?.GetBaseAttr(eCardAbility.Index()) ?? 0),
        ];
        foreach (var (source, value) in added)
        {
            nAbility += value;
            kRealBonusInfo?[source] = value;
        }

        return true;
    }

    /// <summary>One row of <see cref="CardDetailAbilityBonusType"/> for one ability.</summary>
    /// <param name="kKungFuBonusTypeList">Given for a general of the kungfu mode.</param>
    public int GetAttrDetail(int guid, ECardBonusType eBigType, ECardAbility eAbType, Card? kFixCard,
        List<ECardBonusType>? kKungFuBonusTypeList) =>
        Details(guid, eAbType, kFixCard, kKungFuBonusTypeList).GetValueOrDefault(eBigType);

    /// <summary>Several rows at once, which costs no more than one.</summary>
    /// <param name="card">None for the stored general.</param>
    internal List<CardAttr> DetailRows(int guid, Card? card, List<ECardBonusType>? kungfuSources, List<ECardBonusType> rows)
    {
        var three = Enumerable.Range(0, Abilities.Count)
            .Select(index => Details(guid, ECardAbility.CA_Wuli + index, card, kungfuSources)).ToList();
        return rows.ConvertAll(row => new CardAttr
        {
            iWuli = three[0].GetValueOrDefault(row),
            iZhili = three[1].GetValueOrDefault(row),
            iBingli = three[2].GetValueOrDefault(row),
        });
    }

    /// <summary>
    /// The record of a stored general, or of one of the kungfu mode where a table id is given;
    /// empty when there is none.
    /// </summary>
    public void SetSingleCard(int guid, out SingleCard sigCard, int nKungFuCsvID, List<ECardBonusType>? kKungFuBonusTypeList)
    {
        var isStored = nKungFuCsvID == INVALID_GUID;
        if ((isStored ? FindOneCard(guid) : KungfuCard(nKungFuCsvID)) is not { } card)
        {
            sigCard = new SingleCard();
            return;
        }

        sigCard = new SingleCard
        {
            cardID = card.GetCsvId(),
            caredLevel = card.GetLevel(),
            cardAdvLevel = card.GetAdvancedLevel(),
            cardMiliType = isStored ? SysTrainingWarrior.Instance().GetCardTrainingAdvTechType(guid) : card.Militype(),
            cardActive = card.GetJueXingActive(),
            cardJueXingExp = card.GetJueXingExp(),
            cardJiangLi = card.TianMingJiangli,
            cardZhanli = isStored ? Army.Power(guid, card.Record) : 0,
            iBaseAtt =
            [
                .. DetailRows(guid, card, kKungFuBonusTypeList, CardDetailAbilityBonusType)
                    .Where(static row => row is not ({ iWuli: Unknown } or { iZhili: Unknown } or { iBingli: Unknown })),
            ],
            iWeapon = SYSMagicWeapon.Instance().FillWeaponProto(FindOneWeapon(guid)),
            schoolSkillId = card.GetSchoolSkill(),
            rebelFateTalent = card.GetRebelFateTalent(),
        };
    }

    /// <summary>The record of a general of the table. A level or advance below 0 stands for the last one.</summary>
    public SingleCard? GetNewSingleCard(int nCardID, int nLevel, int nAdvanceLevel, ValueGroup? rebelFateTalent)
    {
        if (Row(nCardID) is not { } row)
        {
            return null;
        }

        var level = nLevel < 0 ? GetCSVMaxCardLevel() : nLevel;
        var advance = nAdvanceLevel >= 0 ? nAdvanceLevel
            : row.nQuality < (int)ECardQuality.CQ_Diamond ? CardPrices.LastAdvance
            : 0;
        return new SingleCard
        {
            cardID = nCardID,
            caredLevel = level,
            cardAdvLevel = advance,
            cardMiliType = row.nMiliType,
            iBaseAtt = DetailRows(INVALID_GUID, new Card(nCardID, level, advance, 0, 0, 0), null, [CBT_Group_Base]),
            rebelFateTalent = rebelFateTalent,
        };
    }

    /// <summary>A card that carries the record's totals as its abilities.</summary>
    public Card SetFakeCard(SingleCard kSingleCard)
    {
        var rows = kSingleCard.iBaseAtt ?? [];
        var card = new Card(kSingleCard.cardID, kSingleCard.caredLevel, kSingleCard.cardAdvLevel, 0, 0, 0);
        card.SetWuli(rows.Sum(static row => row.iWuli));
        card.SetZhili(rows.Sum(static row => row.iZhili));
        card.SetBingli(rows.Sum(static row => row.iBingli));
        card.SetMiliType(kSingleCard.cardMiliType);
        card.KnownPower = kSingleCard.cardZhanli;
        card.SetJuexingInfo(kSingleCard.cardActive, kSingleCard.cardJueXingExp, null);
        card.SetSchoolInfo(kSingleCard.schoolSkillId);
        card.SetRebelFateTalent(kSingleCard.rebelFateTalent);
        return card;
    }

    /// <summary>Without awakening, school skill, rebel fate and destiny.</summary>
    public SingleCard CloneSingleCard(SingleCard kCard) => new()
    {
        cardID = kCard.cardID,
        cardAdvLevel = kCard.cardAdvLevel,
        caredLevel = kCard.caredLevel,
        cardMiliType = kCard.cardMiliType,
        iWeapon = kCard.iWeapon,
        iBaseAtt = [.. (kCard.iBaseAtt ?? []).Select(static row =>
            new CardAttr { iWuli = row.iWuli, iZhili = row.iZhili, iBingli = row.iBingli })],
    };

    /// <summary>A general's passive skills with those of his weapon.</summary>
    public List<int> GetFakeCardPassiveSkill(Card? kCard, MagicWeapon? kWeapon)
    {
        var skills = new List<int>();
        kCard?.PassiveSkillIDS(skills);
        if (kCard is not null && kWeapon is not null)
        {
            SYSMagicWeapon.Instance().CalcWeaponAttrLev(kWeapon, out var levels);
            WeaponPassives.Join(skills, kCard.GetCsvId(), kWeapon.Record, levels);
        }

        return skills;
    }

    /// <summary>Those of a general's trained troops and of the spirits in his weapon.</summary>
    public List<int> LentTalents(int guid)
    {
        var spirits = FindOneWeapon(guid) is { isAwake: true } weapon ? weapon.BoundSpirits() : [];
        return
        [
            CSVSoldireTech.Instance().GetItem(SysTrainingWarrior.Instance().GetCurTrainingAdvTechId(guid))?.nPassivitySkill ?? 0,
            .. SpiritBonus.Skills(spirits), SpiritBonus.Suit([.. spirits.Select(static spirit => spirit?.csvID ?? 0)])?.nSkillBase ?? 0,
        ];
    }

    /// <summary>Whether a general has this talent at the same level or a higher one already: then it adds nothing.</summary>
    /// <param name="awakened">
    /// Whether those that he chose at his awakening count, besides his own and what weapon, fate, troops and seat give.
    /// </param>
    /// <param name="taught">Whether his school's counts.</param>
    /// <param name="trained">Whether that of his elite soldiers counts.</param>
    public bool KnowsAlready(int guid, int talent, bool awakened = true, bool taught = true, bool trained = true)
    {
        if (CSVPassiveSkill.Instance().GetItem(talent) is not { } offered || FindOneCard(guid) is not { } card)
        {
            return false;
        }

        List<int> skills = [.. GetFakeCardPassiveSkill(card, FindOneWeapon(guid)), .. card.GetRebelFatePassiveSkill()];
        skills.AddRange([.. awakened ? Awakening.ChosenTalents(card.Record) : [], .. LentTalents(guid).Skip(trained ? 0 : 1),
            GetCardBatFormationSkill(guid)]);
        skills.Add(taught
            ? SYSSchool.Instance().GetPersonalSchoolSkill(CSVSchoolSkillItem.Instance().GetItem(card.GetSchoolSkill()))
            : 0);
        return skills.Select(CSVPassiveSkill.Instance().GetItem)
            .Any(own => own?.nType == offered.nType && own.nLevel >= offered.nLevel);
    }

    private static ETroopRoles RoleFor(ECardAbility ability) => ability switch
    {
        ECardAbility.CA_Wuli => ETroopRoles.TR_Forward,
        ECardAbility.CA_Zhili => ETroopRoles.TR_Counsellor,
        ECardAbility.CA_Bingli => ETroopRoles.TR_Assistant,
        _ => ETroopRoles.TR_Chief,
    };

    // What each source adds, and the two groups of sources.
    private Dictionary<ECardBonusType, int> Details(
        int guid, ECardAbility ability, Card? given, List<ECardBonusType>? kungfuSources)
    {
        Dictionary<ECardBonusType, int>? shares = [];
        _ = kungfuSources is null
            ? GetCardAbility(guid, given, ability, out _, null, ref shares, 0)
            : GetKungfuCardAbility(given, ability, out _, kungfuSources, ref shares);
        var table = (given ?? FindOneCard(guid))?.AbilityBase(ability) ?? 0;
        shares![CBT_Group_Base] = table + shares.GetValueOrDefault(CBT_Level) + shares.GetValueOrDefault(CBT_Advanced);
        shares[CBT_Group_Retinue] = shares.GetValueOrDefault(CBT_Retinue) + shares.GetValueOrDefault(CBT_Coop);
        return shares;
    }
}
