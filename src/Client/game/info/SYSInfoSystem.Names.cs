using System.Globalization;
using System.Text;
using Shared;

namespace Client;

/// <summary>What resources are called and how they are described.</summary>
public partial class SYSInfoSystem
{
    private const string NoText = "null";
    private const int FateQuality = 5;
    private const int SourcesNamed = 3;

    /// <summary>The thing -1 stands for the kind as a whole. A card's level and advance level come as parameters.</summary>
    public string GetResourceName(ERewardType eType, int subType, int nCardParam1, int nCardParam2)
    {
        var name = eType switch
        {
            ERewardType.RT_Card => subType < 0 ? ConstString.Lan("UI_Card") : CardName(subType, nCardParam1, nCardParam2),
            ERewardType.RT_Weapon =>
                subType < 0 ? ConstString.Lan("RT_Weapon") : CSVMagicWeapon.Instance().GetItem(subType)?.strName,
            ERewardType.RT_WeaponItem => CSVMagicWeaponMaterial.Instance().GetItem(subType)?.strName,
            ERewardType.RT_LotCardCount => ConstString.Lan("UI_CardShop_LotteryFree"),
            ERewardType.RT_ChallengeItems => CSVChallenge.Instance().GetItem(subType)?.strItemName ?? "",
            ERewardType.RT_TrainingBook => CSVTrainingBookInfo.Instance().GetItem(subType)?.strName ?? "",
            ERewardType.RT_Rune =>
                subType == -1 ? ConstString.Lan("Rune_System") : SYSRuneSystem.Instance().GetRuneNameByCsvID(subType),
            ERewardType.RT_Avatar => CSVAvatar.Instance().GetItem(subType)?.strName ?? "",
            ERewardType.RG_Spirit => CSVMagicWeaponSpirit.Instance().GetItem(subType)?.strName ?? "",
            ERewardType.RG_PSKILL_EXP => subType < 0 ? "" : EssenceName(subType),
            ERewardType.RG_REBEL_FATE_PIECE or ERewardType.RG_TIANMIN_PIECE => subType < 0 ? "" : PieceName(eType, subType),
            ERewardType.RG_CARD_SKIN => CSVCardSkin.Instance().GetItem(subType)?.strSkinName ?? "",
            _ => GetCSVResourcesItem((int)eType, subType)?.strTitle ?? "",
        };
        return name is null ? ""
            : SYSServerSystem.Instance().BeConnectLan && UIManager.Instance().isShowItemID
                ? $"{name} [ {(int)eType} - {subType} ]"
            : name;
    }

    public string GetResourceDesc(int nType, int nParam1) => (ERewardType)nType switch
    {
        ERewardType.RT_Card => CSVCard.Instance().GetItem(nParam1)?.strDesc ?? "",
        ERewardType.RT_Weapon => CSVMagicWeapon.Instance().GetItem(nParam1)?.strDesc ?? "",
        ERewardType.RT_Avatar => CSVAvatar.Instance().GetItem(nParam1)?.strOpenDesc ?? "",
        ERewardType.RT_Rune => SYSRuneSystem.Instance().GetRuneDescByCsvID(nParam1),
        ERewardType.RT_TrainingBook => CSVTrainingBookInfo.Instance().GetItem(nParam1) is { } book ? BookDesc(book) : "",
        ERewardType.RG_REBEL_FATE_PIECE or ERewardType.RG_TIANMIN_PIECE => PieceDesc(nType, nParam1),
        _ => GetCSVResourcesItem(nType, nParam1)?.strDesc ?? "",
    };

    /// <summary>What it is spent on.</summary>
    public string GetCommonResConsumeDesc(int nType, int nParam1) => GetCSVResourcesItem(nType, nParam1)?.strConSumeDesc ?? "";

    /// <summary>
    /// What a resource buys and where it comes from, a line each; of a skin, whom it strengthens.
    /// Things that speak for themselves have none.
    /// </summary>
    public string GetResourceUse(ERewardType kind, int id)
    {
        if (kind == ERewardType.RG_CARD_SKIN && CSVCardSkin.Instance().GetItem(id) is { } skin)
        {
            return "\n" + ConstString.LanFormat("CardSkin_Gives", skin.strCardRealName, skin.nWuLi, skin.nZhiLi, skin.nBingLi);
        }

        if (kind is ERewardType.RT_Card or ERewardType.RT_Weapon or ERewardType.RT_Avatar or ERewardType.RT_Rune
            or ERewardType.RT_TrainingBook or ERewardType.RG_CARD_SKIN or ERewardType.RG_Spirit)
        {
            return "";
        }

        var use = GetCommonResConsumeDesc((int)kind, kind == ERewardType.RG_TIANMIN_PIECE ? Math.Min(id, 1) : id);
        var sources = string.Join(ConstString.Lan("UI_Tip_And"),
            GetResSourceList(kind, id).Take(SourcesNamed).Select(static source => source.strName));
        return (use.Length == 0 ? "" : "\n" + ConstString.LanFormat("UI_Tip_GoodFor", use))
            + (sources.Length == 0 ? "" : "\n" + ConstString.LanFormat("UI_Tip_From", sources));
    }

    public string GetEquipmentNameByType(int nType) =>
        nType is >= 1 and <= 3 ? ConstString.Lan($"UI_WarEquipment_Type0{nType}") : "";

    private static string? CardName(int id, int level, int advanceLevel)
    {
        if (CSVCard.Instance().GetItem(id) is not { } card)
        {
            return null;
        }

        var name = new StringBuilder();
        if (CSVCardAdvanced.Instance().GetItem(advanceLevel) is { } advanced)
        {
            name.Append(advanced.strPrefix).Append(ConstString.Lan("CardNameDot"));
        }

        name.Append(card.strName);
        return (level < 2 ? name : name.Append("Lv ").Append(level)).ToString();
    }

    private static string EssenceName(int skillType) => SYSMagicWeapon.Instance().IsOtherPSkill(skillType)
        ? ConstString.Lan("UI_Weapon_Fuse_NormalJH")
        : ConstString.LanFormat("UI_Weapon_Fuse_SpecialJH",
            CSVMagicWeaponPassiveSkillClient.Instance().GetItem(skillType)?.strName);

    private string PieceName(ERewardType kind, int cardId)
    {
        var title = PieceRow((int)kind, cardId)?.strTitle ?? "";
        var whole = Parent(CSVCard.Instance().GetItem(cardId));
        whole = whole?.nQuality == FateQuality ? Parent(whole) ?? whole : whole;
        return whole is null ? title : StringHelper.SafeStringFormat(title, whole.strName);
    }

    private string PieceDesc(int kind, int cardId)
    {
        var text = PieceRow(kind, cardId)?.strDesc ?? "";
        return CSVCard.Instance().GetItem(cardId) is { } card && Parent(card) is { } parent
            ? StringHelper.SafeStringFormat(text, parent.strName, card.strName)
            : text;
    }

    // All pieces of a kind share one row; their number is the card's.
    private CSVResources.Item? PieceRow(int kind, int cardId) => GetCSVResourcesItem(kind, cardId == 0 ? 0 : 1);

    private static CSVCard.Item? Parent(CSVCard.Item? card) => card is null ? null : CSVCard.Instance().GetItem(card.nParentID);

    private static string BookDesc(CSVTrainingBookInfo.Item book)
    {
        var lines = new[] { ("Wuli", book.nWuli), ("Zhili", book.nZhili), ("Bingli", book.nBing) }.Where(line => line.Item2 > 0);
        return string.Concat(lines.Select(line => $"{ConstString.Lan(line.Item1)} +{line.Item2}\n")) + book.strDesc;
    }
}
