namespace Workshop.Tests.build.here;

/// <summary>The same file stands in two folders, as it does in two checkouts.</summary>
public static class Pen
{
    public static int Draw() => Ink.Drops();
}

file static class Ink
{
    public static int Drops() => 2;
}
