namespace Shared;

/// <summary>The places in ReservedDataAsset.Int64Data.</summary>
public enum EReservedData64Type
{
    RDT64_Logout_Time = 0,
    RDT64_EnterGame_Time = 1,
}
