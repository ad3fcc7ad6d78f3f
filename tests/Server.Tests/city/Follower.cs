using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using Shared;
using velmorprotocol;

namespace Server.Tests.city;

/// <summary>
/// A player in a process of its own: it comes to the capital, walks to where it sees somebody else go, and leaves.
/// </summary>
internal static class Follower
{
    private const string PortVariable = "FOLLOWER_PORT";

    public static Process Start(int port) =>
        Process.Start(new ProcessStartInfo(System.IO.Path.Combine(AppContext.BaseDirectory, "Server.Tests"))
        {
            Environment = { [PortVariable] = port.ToString(CultureInfo.InvariantCulture) },
        })!;

    // The test runner has the program's entry, so this comes before it.
    [ModuleInitializer]
    internal static void PlayWhenAsked()
    {
        if (!int.TryParse(Environment.GetEnvironmentVariable(PortVariable), CultureInfo.InvariantCulture, out var port))
        {
            return;
        }

        using (var client = GameClient.Enter(port, "early"))
        {
            client.Send(ProtocolType.CS_MOVE, new CSMove { mapid = Streets.Capital });
            client.Wait(ProtocolType.SC_POSITON_DIFFDATA);
            var step = client.Wait<SCViewPositionDiffData>(ProtocolType.SC_POSITON_DIFFDATA);
            client.Send(ProtocolType.CS_MOVE,
                new CSMove { mapid = Streets.Capital, destposx = step.destposx + 1, destposz = step.destposz });
            client.CatchUp();
        }

        Environment.Exit(0);
    }
}
