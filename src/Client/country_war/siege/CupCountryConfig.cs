using System.Numerics;
using Shared;

namespace Client;

/// <summary>The measures of the siege field, and what the parts of the present siege share. The wall runs along z.</summary>
public static class CupCountryConfig
{
    public const float S_WALL_Z_CENTER_MIN = -24;
    public const float S_WALL_Z_CENTER_MAX = 24;
    public const float S_WALL_Z_MIN = -110;
    public const float S_WALL_Z_MAX = 110;
    public const float S_WALL_HEIGHT = 17.9f;
    public const float S_GROUND_HEIGHT = 0;
    public const float S_NONCITY_HEIGHT = 2;

    /// <summary>Seconds of a round.</summary>
    public const float S_FIXED_FRAME_TIME = 0.15f;

    public const float S_DIE_DISAPPEAR_TIME = 5;
    public const float S_MOVING_X_MAX_CITY = 200;
    public const float S_MOVING_X_MIN_CITY_RED = -54;
    public const float S_MOVING_X_MIN_CITY_BLUE = -10;
    public const float S_MOVING_Z_MAX_CITY = 110;
    public const float S_MOVING_Z_MIN_CITY = -110;
    public const float S_MOVING_X_MAX_PLAIN = 680;
    public const float S_MOVING_X_MIN_PLAIN = 450;
    public const float S_MOVING_Z_MAX_PLAIN = 240;
    public const float S_MOVING_Z_MIN_PLAIN = 60;

    /// <summary>Whoever stands higher is on the wall.</summary>
    public const float OnWall = 15.9f;

    public static bool S_IS_CITYWALL { get; set; } = true;

    /// <summary>The player's own side, arm and place in his side's list.</summary>
    public static ESide S_SIDE { get; set; } = ESide.SIDE_Blue;
    public static CCMiliType S_MILITYPE { get; set; }
    public static int S_INDEX { get; set; }

    /// <summary>The ladder, the catapult and the ram are still to be announced.</summary>
    public static bool S_QIANGINFO { get; set; }
    public static bool S_GONGINFO { get; set; }
    public static bool S_QIINFO { get; set; }

    /// <summary>When the last fallen friend and the last fallen enemy were announced.</summary>
    public static float S_ALLY_DIE_TIME { get; set; }
    public static float S_ENEMY_DIE_TIME { get; set; }

    /// <summary>Beyond the wall's ends or at the gate, where nobody stands on it.</summary>
    internal static bool IsGate(float z) =>
        z is > S_WALL_Z_MAX or < S_WALL_Z_MIN or (> S_WALL_Z_CENTER_MIN and < S_WALL_Z_CENTER_MAX);

    /// <summary>Whether the wall hides men on the ground from whoever looks from there. A fallen gate hides nobody.</summary>
    internal static bool IsBehindWall(Vector3 eye, Vector3 men)
    {
        const float Inner = -12;
        const float Outer = 0;
        const float GateFront = 5;
        var isAtGate = men.Z is > S_WALL_Z_CENTER_MIN and < S_WALL_Z_CENTER_MAX;
        var looksOut = eye.X < Inner;

        // From outside one sees into the gateway.
        if (!S_IS_CITYWALL || men.Y > OnWall || men.X > Inner != looksOut
            || (isAtGate && LogicDllInterface.CC_GetChengfangLeft() <= 0))
        {
            return false;
        }

        // The line of sight falls, so it is lowest where it leaves the wall.
        var leaves = looksOut ? MathF.Min(men.X, isAtGate ? GateFront : Outer) : Inner;
        return float.Lerp(eye.Y, men.Y, (leaves - eye.X) / (men.X - eye.X)) < S_WALL_HEIGHT;
    }

    internal static float Ground => S_IS_CITYWALL ? S_GROUND_HEIGHT : S_NONCITY_HEIGHT;
}
