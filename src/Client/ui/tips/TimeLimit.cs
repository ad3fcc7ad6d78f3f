namespace Client;

/// <summary>How long a limited resource lasts.</summary>
public static class TimeLimit
{
    public static string Text(ulong end, out bool isOver)
    {
        var left = UT_TimeSystem.Instance().FormatCountdown(
            unchecked((int)(end - UT_TimeSystem.Instance().GetServerTime())), true);
        isOver = left == ConstString.Lan("UT_TIME_END");
        return ConstString.Lan("LimitRes") + (isOver ? ConstString.Lan("OutTime") : left);
    }
}
