namespace Client;

/// <summary>Generals on the road, on an errand or at school. Nobody can be sent to a second place.</summary>
internal static class GeneralsAway
{
    public static HashSet<int> Now =>
    [
        .. (SysDispatch.Instance().GetAccreditCardInfo()?.AccreditCards ?? []).Select(static card => (int)card.card_guid),
        .. SysResProduce.Instance().GetCurTaskCard(),
        .. SYSSchool.Instance().GetSchoolFiledDic().Values.Select(static field => field.iCardId),
    ];

    /// <summary>Leaves them out of a list.</summary>
    public static CardGuidFilter Filter()
    {
        var filter = new CardGuidFilter();
        Now.ToList().ForEach(filter.AddGuid);
        return filter;
    }
}
