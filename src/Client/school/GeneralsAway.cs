namespace Client;

/// <summary>
/// Leaves out the generals on the road, on an errand or at school: they can't be given up.
/// </summary>
internal sealed class GeneralsAway : ICardFilter
{
    public void RunFilter(List<int> list)
    {
        HashSet<int> away =
        [
            .. SysDispatch.Instance().GetDispatched(),
            .. SysResProduce.Instance().GetCurTaskCard(),
            .. SYSCardSystem.Instance().GetLockedCardsInSystem(),
        ];
        list.RemoveAll(away.Contains);
    }
}
