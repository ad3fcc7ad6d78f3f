using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Every program, tests too, writes numbers as the game's texts are, whatever country the machine is set to.</summary>
internal static class PlainNumbers
{
    [ModuleInitializer]
    internal static void Set() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
}
