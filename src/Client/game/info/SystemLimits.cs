using Shared;

namespace Client;

internal static class SystemLimits
{
    /// <summary>Whether the player has unlocked a system of the game.</summary>
    public static bool IsOpen(this ELimitIndex system) => SYSInfoSystem.Instance().IsOpened((int)system, false);
}
