using System.Reflection;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Has the road of a sound compiled while the title stands, so that no sound waits for the compiler.</summary>
internal static class SoundWarmUp
{
    /// <summary>The runtime optimises busy code in stages, each after a pause.</summary>
    private const int Rounds = 6;
    private const int PauseMilliseconds = 120;

    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Begin() => new Thread(Run) { Name = "Sound warm-up", IsBackground = true }.Start();

    private static void Run()
    {
        foreach (var type in (Type[])[typeof(Voice), typeof(SoundData), typeof(OpusTrack), typeof(OggPages)])
        {
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            {
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }

        for (int round = 0; round < Rounds; round++)
        {
            OpusTrack.WarmUp();
            Thread.Sleep(PauseMilliseconds);
        }
    }
}
