using System.Globalization;
using Shared;

namespace Client;

/// <summary>Small look-ups that many screens and the battle share; warriors here, the rest in the other file.</summary>
public static partial class CSVUtility
{
    private const string NoPicture = "none";
    private const string NoVoice = "None";
    private const int MaterialCard = 2;
    private const int MaterialCardOfSkin = 3;

    public static string GetWarriorName(int id) => (IsCard(id) ? Card(id)?.strName : Warrior(id)?.strName) ?? NoPicture;

    public static string GetWarriorBitIcon(int id) => (IsCard(id) ? Card(id)?.strCard : Warrior(id)?.strCard) ?? NoPicture;

    /// <summary>A material card shows the head of the card that it makes.</summary>
    public static string GetWarriorBitIconPortrait(int id, int skinID)
    {
        if (!IsCard(id))
        {
            return Warrior(id)?.strSprite ?? NoPicture;
        }

        CSVCard.Item? card = Card(id);
        if (card?.nUncommon is MaterialCard or MaterialCardOfSkin)
        {
            int made = SYSCardSystem.Instance().GetFinalCardByMaterial(id);
            card = made == SYSCardSystem.INVALID_GUID ? null : Card(made);
        }

        return card is null ? NoPicture : SYSCardSystem.Instance().GetCardRealIconBySkinID(card.strSprite, true, skinID);
    }

    public static int GetWarriorQuality(int id) => (IsCard(id) ? Card(id)?.nQuality : Warrior(id)?.nQuality) ?? 0;

    public static string GetWarriorSkillCastVoice(int id, SkillType type) => (IsCard(id), type) switch
    {
        (false, _) => Warrior(id)?.strSkillVoice,
        (_, SkillType.RageSkill) => Card(id)?.strRageVoice,
        (_, SkillType.NormalSkill) => Card(id)?.strSkillVoice,
        _ => null,
    } ?? NoVoice;

    public static string GetWarriorDeathVoice(int id) =>
        (IsCard(id) ? Card(id)?.strDeathVoice : Warrior(id)?.strDeathVoice) ?? NoVoice;

    public static string GetGolemName(int id) => CSVEquipmentGolem.Instance().GetItem(id)?.strDesc ?? "";

    public static string GetHeadPath(int iAvatarID) => "Players/" + UT_UIHelper.GetHeadSprite(iAvatarID);

    /// <summary>The kind whose soldier model a mixed kind uses.</summary>
    public static EMiliType GetModelType(EMiliType m) => m switch
    {
        EMiliType.MT_FangQiang or EMiliType.MT_GongQiang => EMiliType.MT_QiangBing,
        EMiliType.MT_FangGong or EMiliType.MT_GongGong => EMiliType.MT_GongBing,
        EMiliType.MT_FangQi or EMiliType.MT_GongQi => EMiliType.MT_QiBing,
        _ => m,
    };

    public static string ArmIcon(EMiliType arm) => GetModelType(arm) switch
    {
        EMiliType.MT_QiangBing => "Battlefield/icon_qiang_Tex",
        EMiliType.MT_GongBing => "Battlefield/icon_gong_Tex",
        EMiliType.MT_QiBing => "Battlefield/icon_qi_Tex",
        _ => "Battlefield/icon_jiguan_Tex",
    };

    public static ESkillUIEffectType GetDamageNumShowType(EDamageType eType) => eType switch
    {
        EDamageType.DT_Hand2Hand or EDamageType.DT_Sheji => ESkillUIEffectType.SUI_NoramlAttack,
        >= EDamageType.DT_Tuji and <= EDamageType.DT_Chongfeng => ESkillUIEffectType.SUI_SpecialAttack,
        EDamageType.DT_ForceSkill or (>= EDamageType.DT_Skill and <= EDamageType.DT_Poison) => ESkillUIEffectType.SUI_Skill,
        EDamageType.DT_LossOfHp => ESkillUIEffectType.SUI_LossOfLife,
        >= EDamageType.DT_Rage_Begin and <= EDamageType.DT_Rage_End => ESkillUIEffectType.SUI_RageSkill,
        _ => ESkillUIEffectType.SUI_Other,
    };

    /// <summary>Whether one of the passive skills, separated by "|", is of that kind.</summary>
    public static bool HasPassive(EPassiveSkill passive, string? zhanfaParam) => (zhanfaParam ?? "").Split('|').Any(piece =>
        int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id)
        && CSVPassiveSkill.Instance().GetItem(id)?.nType == (int)passive);

    private static bool IsCard(int id) => id < WarriorDef.ms_nMaxCardID;

    private static CSVCard.Item? Card(int id) => CSVCard.Instance().GetItem(id);

    private static CSVLevelWarriors.Item? Warrior(int id) => CSVLevelWarriors.Instance().GetItem(id);
}
