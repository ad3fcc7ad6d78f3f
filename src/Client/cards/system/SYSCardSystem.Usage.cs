/*
 * Tells what a general is busy with: a role in the plan in use, a place in another plan, being the
 * show card, or school. CardUsingState answers for one general and stops at the first use it
 * finds; GenerateCardUsingStateCache collects them for all, writing the weakest use first so that
 * stronger ones replace it. Both read the seats through OpenTroops and Roles, whose order must
 * match the enum's role states.
 */
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Where the generals are in use.</summary>
public partial class SYSCardSystem
{
    /// <summary>
    /// Plans are numbered from 0 to Plans - 1, and plan 2 gives CUS_Plan1 + 2, so the plan states
    /// must follow each other in the enum.
    /// </summary>
    private const int Plans = ECardUsingState.CUS_Plan10 - ECardUsingState.CUS_PlanBase;

    /// <param name="changeRole">Only the plan in use counts, not the others.</param>
    public ECardUsingState CardUsingState(int guid, bool changeRole)
    {
        if (FindOneCard(guid) is null)
        {
            return ECardUsingState.CUS_Free;
        }

        // The plan in use comes first, since a role there outranks any other use.
        foreach (var troop in OpenTroops(SYSBuduiSystem.Instance().GetUsingPlan()))
        {
            if (GetState(troop, guid) is not ECardUsingState.CUS_Free and var role)
            {
                return role;
            }
        }

        foreach (var plan in OtherPlans(changeRole))
        {
            if (OpenTroops(plan).Any(troop => Roles(troop).Contains(guid)))
            {
                return ECardUsingState.CUS_Plan1 + plan;
            }
        }

        // Reached only when no plan that counts holds the general; the show card goes before
        // school.
        return guid == PlayerData.Instance().GetShowCardID() ? ECardUsingState.CUS_ShowCard
            : SYSSchool.Instance().IsCardInSchool(guid) ? ECardUsingState.CUS_School
            : ECardUsingState.CUS_Free;
    }

    /// <summary>
    /// The seat's position is added to CUS_Commander: the junshi, at position 2, gives
    /// CUS_Commander + 2. INVALID_GUID is ruled out first, or it would match an empty seat.
    /// </summary>
    public static ECardUsingState GetState(SCDataTroops.OneTroop? troop, int guid) =>
        troop is not null && guid != INVALID_GUID && Array.IndexOf(Roles(troop), guid) is >= 0 and var role
            ? ECardUsingState.CUS_Commander + role
            : ECardUsingState.CUS_Free;

    /// <summary>The states of all generals at once; one who isn't in it is free.</summary>
    public Dictionary<int, ECardUsingState> GenerateCardUsingStateCache(bool changeRole)
    {
        // ToDictionary throws on a repeated key, so it relies on the guids being distinct.
        var states = GetLockedCardsInSystem().ToDictionary(static guid => guid, static _ => ECardUsingState.CUS_School);
        states[PlayerData.Instance().GetShowCardID()] = ECardUsingState.CUS_ShowCard;
        foreach (var plan in OtherPlans(changeRole))
        {
            foreach (var guid in OpenTroops(plan).SelectMany(Roles))
            {
                // A general in several other plans keeps the last one written: in plans 1 and 3,
                // it is 3.
                states[guid] = ECardUsingState.CUS_Plan1 + plan;
            }
        }

        // Index starts again at 0 for each troop, so the number is the seat within the troop.
        foreach (var (role, guid) in OpenTroops(SYSBuduiSystem.Instance().GetUsingPlan())
            .SelectMany(static troop => Roles(troop).Index()))
        {
            states[guid] = ECardUsingState.CUS_Commander + role;
        }

        // Must come last: empty seats above may have given INVALID_GUID a role.
        states[INVALID_GUID] = ECardUsingState.CUS_Free;
        return states;
    }

    /// <summary>The generals who are at school.</summary>
    public List<int> GetLockedCardsInSystem() =>
        [.. (SYSSchool.Instance().GetSchoolFiledDic() ?? []).Values
            .Select(static field => field.iCardId).Where(static guid => guid != INVALID_GUID).Distinct()];

    /// <summary>The troop that the general commands in the plan in use.</summary>
    internal static SCDataTroops.OneTroop? TroopOf(int guid) => guid == INVALID_GUID ? null
        : SYSBuduiSystem.Instance().GetTroopData(SYSBuduiSystem.Instance().GetUsingPlan())
            ?.troops?.Find(troop => troop.commandercardguid == guid);

    // In the order of the states.
    private static int[] Roles(SCDataTroops.OneTroop troop) =>
        [troop.commandercardguid, troop.xianfengcardguid, troop.junshicardguid, troop.fujiangcardguid, troop.shinvcardguid];

    /// <summary>
    /// Troops beyond the player's limit are left out, and a plan without data gives none.
    /// </summary>
    private static IEnumerable<SCDataTroops.OneTroop> OpenTroops(int plan) =>
        (SYSBuduiSystem.Instance().GetTroopData(plan)?.troops ?? [])
            .Take(PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_TroopCount));

    private static IEnumerable<int> OtherPlans(bool none) =>
        Enumerable.Range(0, none ? 0 : Plans).Where(static plan => plan != SYSBuduiSystem.Instance().GetUsingPlan());
}
