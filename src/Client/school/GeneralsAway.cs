namespace Client;

/// <summary>
/// Leaves out the generals on the road, on an errand or at school:
/// they can't be sent to a second place, nor given up.
/// </summary>
internal sealed class GeneralsAway : ICardFilter
{
    public static HashSet<int> Now() =>
    [
        .. (SysDispatch.Instance().GetAccreditCardInfo()?.AccreditCards ?? []).Select(static card => (int)card.card_guid),
        .. SysResProduce.Instance().GetCurTaskCard(),
        .. SYSCardSystem.Instance().GetLockedCardsInSystem(),
    ];

    public void RunFilter(List<int> list) => list.RemoveAll(Now().Contains);
}
