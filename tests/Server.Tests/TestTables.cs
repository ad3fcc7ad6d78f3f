using Shared;

namespace Server.Tests;

/// <summary>Lets a test read the tables that the server reads.</summary>
internal static class TestTables
{
    public static T With<T>(Func<T> read)
    {
        TableSide.Server = ServerTables.Read;
        try
        {
            return read();
        }
        finally
        {
            TableSide.Server = null;
        }
    }
}
