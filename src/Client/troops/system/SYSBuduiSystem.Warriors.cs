using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// Questions about one troop: a special battle type answers from its battle troop,
/// any other from the plan in use.
/// </summary>
public partial class SYSBuduiSystem
{
    private const double MoraleSlack = 0.1;
    private const int QualityOfNobody = 2;

    public WarriorDesc? GetTroopWarrior(
        int nWarriorIndex, EBattleType eBattleType, int nPlanIndex,
        BuduiFilterType nFilterType = BuduiFilterType.E_NO_FILTER, float fFilterValue = 0)
    {
        if (!IsSpecialBattle(eBattleType)
            || GetTroopWarriorList(eBattleType, nPlanIndex).ElementAtOrDefault(nWarriorIndex) is not { } warrior)
        {
            return null;
        }

        var passes = nFilterType switch
        {
            BuduiFilterType.E_JUEXING => warrior.is_jianghun_active,
            BuduiFilterType.E_MORAL => fFilterValue + MoraleSlack > GetTroopWarriorMoral(nWarriorIndex, eBattleType, nPlanIndex),
            _ => true,
        };
        return passes ? warrior : null;
    }

    public WarriorDesc? GetTroopWarriorByCsvId(int nCsvId, EBattleType eBattleType, int nPlanIndex) =>
        IsSpecialBattle(eBattleType)
            ? GetTroopWarriorList(eBattleType, nPlanIndex).Find(warrior => warrior.csvid == nCsvId)
            : null;

    public int SkillId(int nCsvCardId, int nAdvLevel) => CSVCard.Instance().GetItem(nCsvCardId)?.SkillAt(nAdvLevel) ?? 0;

    public bool HasTroop(int nTroopIndex, EBattleType eBattleType, int nPlanIndex) => IsSpecialBattle(eBattleType)
        ? GetTroopWarrior(nTroopIndex, eBattleType, nPlanIndex) is { } warrior
            && CSVCard.Instance().GetItem(warrior.csvid) is not null
        : GetTroopGuid(nTroopIndex) != 0;

    public bool HasValidWarriorInPosition(int nIndex, EBattleType eBattleType, int nPlanIndex) =>
        HasTroop(nIndex, eBattleType, nPlanIndex);

    public string? GetTroopWarriorName(int nWarriorIndex, EBattleType eBattleType, int nPlanIndex) =>
        OfChief(nWarriorIndex, eBattleType, nPlanIndex, NameOf, card => card.Name());

    public int GetTroopWarriorZhanfa(int nWarriorIndex, EBattleType eBattleType, int nPlanIndex) =>
        GetTroopWarrior(nWarriorIndex, eBattleType, nPlanIndex)?.nZhanfa ?? 0;

    /// <summary>Sends nothing: the tactic goes out with the positions.</summary>
    public bool SaveZhanfa(int nIndex, int nZhanfa, EBattleType eBattleType, int nPlanIndex)
    {
        if (!IsSpecialBattle(eBattleType))
        {
            PlayerData.Instance().SaveZhanfa(nIndex, nZhanfa);
            return true;
        }

        var warrior = GetTroopWarrior(nIndex, eBattleType, nPlanIndex);
        warrior?.nZhanfa = nZhanfa;
        return warrior is not null;
    }

    public int GetTroopWarriorMiliTechId(int nWarriorIndex, EBattleType eBattleType, int nPlanIndex)
    {
        if (GetTroopWarrior(nWarriorIndex, eBattleType, nPlanIndex) is not { } warrior)
        {
            return 0;
        }

        if (eBattleType == EBattleType.EBT_Kungfu
            && SYSYanwuBudui.Instance().GetCurTrainingAdvTechId(warrior.csvid) is not 0 and var trained)
        {
            return trained;
        }

        warrior.nTrainingLevel = warrior.nTrainingLevel == 0 ? 1 : warrior.nTrainingLevel;
        return CSVSoldireTech.Instance().m_kItems.Values
            .LastOrDefault(row => row.nType == warrior.nMiliType && row.nLevel == warrior.nTrainingLevel)?.id ?? 0;
    }

    /// <summary>The morale that the commander's skill needs.</summary>
    public float GetTroopWarriorMoral(int nWarriorIndex, EBattleType eBattleType, int nPlanIndex) =>
        OfChief(nWarriorIndex, eBattleType, nPlanIndex, warrior => MoraleOf(SkillId(warrior.csvid, warrior.nAdvLevel)),
            card => MoraleOf(SkillOf(card)));

    /// <summary>A battle troop knows no guids and answers with the card's table id.</summary>
    public int GetChiefGUID(int nTroop, EBattleType eBattleType, int nPlanIndex) =>
        IsSpecialBattle(eBattleType) ? GetChiefCsvID(nTroop, eBattleType, nPlanIndex) : GetTroopGuid(nTroop);

    public int GetChiefCsvID(int nTroop, EBattleType eBattleType, int nPlanIndex) =>
        OfChief(nTroop, eBattleType, nPlanIndex, warrior => warrior.csvid, card => card.GetCsvId());

    public int GetChiefFateSkillId(int nTroop, EBattleType eBattleType, int nPlanIndex) =>
        OfChief(nTroop, eBattleType, nPlanIndex, warrior => warrior.nSkillID, card => card.GetRebelFateSkill());

    public int GetChiefSkinID(int nTroop, EBattleType eBattleType, int nPlanIndex) =>
        OfChief(nTroop, eBattleType, nPlanIndex, warrior => warrior.nCardSkin, card => card.GetSkinId());

    public int GetChiefCardQuality(int nTroop, EBattleType eBattleType, int nPlanIndex) =>
        !IsSpecialBattle(eBattleType) ? Commander(Troops.ElementAtOrDefault(nTroop))?.Quality() ?? 0
        : GetChiefGUID(nTroop, eBattleType, nPlanIndex) is not 0 and var card ? CSVCard.Instance().GetItem(card)?.nQuality ?? 0
        : QualityOfNobody;

    /// <summary>For each of five troops the slots of the skill order that it holds.</summary>
    public List<int> GetTroopPriority(EBattleType eBattleType, int nPlanIndex) => ForFiveTroops(IsSpecialBattle(eBattleType)
        ? GetTroopWarriorList(eBattleType, nPlanIndex).Take(ms_troopcount).Select(warrior => warrior.nSkillPriority)
        : Troops.Select(troop => troop.commandercardguid == 0 ? 0 : troop.SkillPriority));

    /// <summary>As a relative position.</summary>
    public Vector2 GetTroopPos(int nIndex, EBattleType eBattleType, int nPlanIndex) =>
        GetTroopWarrior(nIndex, eBattleType, nPlanIndex) is { } warrior
            ? BattlePos2RelativePos(new(warrior.fStartPosX, warrior.fStartPosY))
        : !IsSpecialBattle(eBattleType) && Troops.ElementAtOrDefault(nIndex) is { } troop ? new(troop.fx, troop.fy)
        : default;

    /// <summary>The skill of a rebel fate replaces the card's own.</summary>
    internal static int SkillOf(Card card) => card.GetRebelFateSkill() is not 0 and var fate ? fate : card.SkillId();

    private static float MoraleOf(int skill) =>
        SYSBattleSystem.Instance().GetCSVSkill(skill, SkillType.NormalSkill)?.fNeedMorale ?? 0;

    private static string? NameOf(WarriorDesc warrior)
    {
        var name = CSVCard.Instance().GetItem(warrior.csvid)?.strName;
        if (name is null)
        {
            DebugEx.LogError($"wrong csvid:{warrior.csvid}");
        }

        return name;
    }

    private static List<int> ForFiveTroops(IEnumerable<int> values)
    {
        List<int> list = [.. values];
        list.AddRange(new int[Math.Max(0, ms_troopcount - list.Count)]);
        return list;
    }

    private T? OfChief<T>(int troop, EBattleType type, int plan, Func<WarriorDesc, T> ofWarrior, Func<Card, T> ofCard) =>
        GetTroopWarrior(troop, type, plan) is { } warrior ? ofWarrior(warrior)
        : !IsSpecialBattle(type) && Commander(Troops.ElementAtOrDefault(troop)) is { } card ? ofCard(card)
        : default;
}
