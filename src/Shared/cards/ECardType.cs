namespace Shared;

/// <summary>General cards and resource cards.</summary>
public enum ECardType
{
    CT_Normal = 1,
    CT_Res = 3,
}
