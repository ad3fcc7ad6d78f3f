using System.Collections.Concurrent;
using System.Reflection;
using Server.Tests;
using Xunit;
using Xunit.v3;

[assembly: NoFaults]

namespace Server.Tests;

/// <summary>
/// Fails a test in which the server caught an exception.
/// One that means to cause it gives its host another <see cref="ServerOptions.Fault"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class NoFaultsAttribute : BeforeAfterTestAttribute
{
    private static readonly ConcurrentQueue<string> _faults = new();

    public static void Note(string fault) => _faults.Enqueue(fault);

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        string faults = string.Join('\n', _faults);
        _faults.Clear();
        Assert.True(faults.Length == 0, $"The server failed:\n{faults}");
    }
}
