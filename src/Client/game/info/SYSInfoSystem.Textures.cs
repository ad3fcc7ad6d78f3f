using System.Globalization;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>The pictures of resources and players.</summary>
public partial class SYSInfoSystem
{
    internal const int IconTexture = 0;
    internal const int BookIconTexture = 1;
    internal const int HolidayTexture = 2;
    internal const int BorderTexture = 10;

    private const string PieceBorder = "UI/Border/icon_cardborder_nimingsuipian_Tex";

    private static readonly string[] _players = ["Male1", "Male2", "Male3", "Female1", "Female2", "Female3"];
    private static readonly string[] _heads = ["M1", "M2", "M3", "W1", "W2", "W3"];
    private static readonly string[] _digits =
        ["Zero0", "One1", "Two2", "Three3", "Four4", "Five5", "Six6", "Seven7", "Eight8", "Nine9"];

    /// <summary>The path of a resource's icon, holiday icon or border; empty for none.</summary>
    public string GetResourceTextureName(ERewardType eType, int nTextureType, int iSubType, int nParam1) =>
        OwnTexture(eType, nTextureType, iSubType, nParam1) ?? TableTexture(eType, nTextureType, iSubType, nParam1) ?? "";

    public string GetResourceTextureBorder(ERewardType eType, int nSubType) =>
        GetCSVResourcesItem((int)eType, nSubType)?.strBorder ?? "";

    /// <summary>The glow of a resource: 1 gold, 2 purple.</summary>
    public int GetResRareFx(int nClass, int nSub) =>
        CSVResources.Instance().OfKind(nClass).FirstOrDefault(row => row.nSubType == nSub)?.nRareFx ?? 0;

    public SceneObject? GetResRareFxObj(int nType) => nType switch
    {
        1 => ResourceMgr.SyncLoadResource("Fx/UI/fx_ui_items_level_golden", true, false),
        2 => ResourceMgr.SyncLoadResource("Fx/UI/fx_ui_items_level_Purple", true, false),
        _ => null,
    };

    public string GetResIconRareFxPath(int rare) => rare switch
    {
        1 => "Fx/UI/Res/FX_UI_ResIcon_Orange",
        2 => "Fx/UI/Res/FX_UI_ResIcon_Purple",
        _ => "",
    };

    public string GetCharBigTexName(int nIndex) => Pick(_players, nIndex, "UI/Players/{0}BigTex");

    public string GetCharBigHeadTexName(int nIndex) => nIndex is >= 0 and <= 5 ? $"UI/Players/PlayerIcon{nIndex}" : "";

    public string GetHeadSprite(int nIndex) => Pick(_heads, nIndex, "UI/Players/{0}_mani_head");

    public string GetNewHeadSprite(int nIndex) => Pick(_heads, nIndex, "{0}_new_head");

    public string GetNumSprString(char c) => $"{_digits[c is >= '1' and <= '9' ? c - '0' : 0]}_Tex";

    public string GetNum6SprString(int nNum) => $"UNum{(nNum is >= 1 and <= 9 ? nNum : 0)}";

    public string GetNumSet04Atlas(int nNum) => $"B{(nNum is >= 1 and <= 9 ? nNum : 0)}";

    public string GetNumSet02Atlas(int nNum) => nNum is >= 0 and <= 9 ? $"A{nNum}" : "";

    public string GetNumSet03Atlas(int nNum) => nNum is >= 0 and <= 9 ? Text(nNum) : "";

    public string GetNormalBroderPath() => "UI/Border/icon_gray_Tex";

    private static string Pick(string[] names, int index, string path) =>
        names.ElementAtOrDefault(index) is { } name ? string.Format(CultureInfo.InvariantCulture, path, name) : "";

    // Things with pictures of their own; null leaves it to the resource table.
    private string? OwnTexture(ERewardType kind, int texture, int id, int second)
    {
        switch (kind)
        {
            case ERewardType.RT_Card when id >= 1:
                return CardTexture(texture, id);
            case ERewardType.RT_ChallengeItems:
                return texture == BorderTexture
                    ? "UI/Border/icon_redbg_Tex"
                    : SYSChallengeSystem.Instance().GetChallengeItemPath(id);
            case ERewardType.RT_TrainingBook when texture is IconTexture or BorderTexture:
                return CSVTrainingBookInfo.Instance().GetItem(id) is not { } book ? ""
                    : texture == IconTexture ? book.strIcon
                    : book.strBroder;
            case ERewardType.RT_Rune when texture == BorderTexture && CSVRune.Instance().GetItem(id) is { } rune:
                return $"UI/Border/icon_BingFu_{(second == 0 ? "Back" : "Big")}0{rune.nQuality}_Tex";
            case ERewardType.RG_REBEL_FATE_PIECE when texture == BorderTexture:
                return PieceBorder;
            case ERewardType.RG_REBEL_FATE_PIECE or ERewardType.RG_TIANMIN_PIECE when CSVCard.Instance().GetItem(id) is { } card:
                return texture switch { IconTexture => card.strSprite, BorderTexture => PieceBorder, _ => null };
            case ERewardType.RG_CARD_SKIN when texture is IconTexture or BorderTexture:
                var skin = CSVCardSkin.Instance().GetItem(id);
                return (texture == IconTexture ? skin?.strHeadName : skin?.strResBorder) ?? "";
            default:
                return null;
        }
    }

    private string CardTexture(int texture, int id)
    {
        if (CSVCard.Instance().GetItem(id) is not { } card)
        {
            return "";
        }

        if (texture == BorderTexture)
        {
            return SYSCardSystem.Instance().GetCardIconOutline(card.nQuality, card.nSubQuality);
        }

        // A material shows the card that it makes.
        if (card.nUncommon is 2 or 3)
        {
            var made = SYSCardSystem.Instance().GetFinalCardByMaterial(id);
            return made == SYSCardSystem.INVALID_GUID ? "" : CSVCard.Instance().GetItem(made)?.strSprite ?? "";
        }

        return CSVResources.Instance().OfKind((int)ERewardType.RT_Card).FirstOrDefault(row => row.nSubType == id)?.strIconSmall
            ?? card.strSprite;
    }

    private string? TableTexture(ERewardType kind, int texture, int id, int second)
    {
        if (GetCSVResourcesItem((int)kind, id) is not { } row)
        {
            return null;
        }

        return texture switch
        {
            IconTexture or BookIconTexture => ThingIcon(kind, id, second, row),
            HolidayTexture => row.strIconHoliday,
            BorderTexture => kind switch
            {
                ERewardType.RT_Rune => "",
                ERewardType.RT_Weapon => CSVMagicWeapon.Instance().GetItem(id) is { } weapon
                    ? SYSMagicWeapon.Instance().GetQualityIcon(weapon.nQuality)
                    : "",
                _ => row.strBorder,
            },
            _ => row.strIconSmall,
        };
    }

    private static string? ThingIcon(ERewardType kind, int id, int second, CSVResources.Item row)
    {
        switch (kind)
        {
            case ERewardType.RT_TrainingBook when second != 0:
                return CSVTrainingBookInfo.Instance().GetItem(id)?.strIcon;
            case ERewardType.RT_Weapon:
                return CSVMagicWeapon.Instance().GetItem(id)?.strSprite;
            case ERewardType.RT_WeaponItem:
                if (CSVMagicWeaponMaterial.Instance().GetItem(id) is { } material)
                {
                    return material.strIcon;
                }

                DebugEx.LogError($"error weapon material Csvid: {id}");
                return "";
            case ERewardType.RT_Rune:
                return CSVRune.Instance().GetItem(id) is { } rune
                    ? CSVRuneSet.Instance().GetItem(rune.nSet)?.strIcon
                    : row.strIconSmall;
            case ERewardType.RT_Avatar:
                return SYSPlayerAvatarIconSystem.Instance().GetAvatarTex(id);
            default:
                return row.strIconSmall;
        }
    }
}
