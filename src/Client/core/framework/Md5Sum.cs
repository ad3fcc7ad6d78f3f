namespace TVG;

/// <summary>The digests that reports are signed with.</summary>
public static class Md5Sum
{
    public static string Calc(string input) => Client.Md5Sum.Calc(input);
}
