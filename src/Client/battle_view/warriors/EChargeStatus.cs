namespace Client;

/// <summary>How far a warrior is with a skill that must be charged.</summary>
public enum EChargeStatus
{
    ECS_CHARGING = 0,
    ECS_ACTED = 1,
    ECS_CANCELED = 2,
}
