namespace Client;

/// <summary>
/// Leaves out the generals on the road, on an errand or at school:
/// they can't be sent to a second place, nor given up.
/// </summary>
internal sealed class GeneralsAway : ICardFilter
{
    private static IEnumerable<(int Guid, string Why)> All =>
    [
        .. (SysDispatch.Instance().GetAccreditCardInfo()?.AccreditCards ?? [])
            .Select(static card => ((int)card.card_guid, "Dispatch_Refused_Out")),
        .. SysResProduce.Instance().GetCurTaskCard().Select(static guid => (guid, "Estate_Refused_OnErrand")),
        .. SYSCardSystem.Instance().GetLockedCardsInSystem().Select(static guid => (guid, "School_Refused_AtSchool")),
    ];

    public static HashSet<int> Now() => [.. All.Select(static away => away.Guid)];

    /// <summary>Where each of them is, in a sentence.</summary>
    public static Dictionary<int, string> Reasons() => All.DistinctBy(static away => away.Guid)
        .ToDictionary(static away => away.Guid, static away => ConstString.Lan(away.Why));

    public void RunFilter(List<int> list) => list.RemoveAll(Now().Contains);
}
