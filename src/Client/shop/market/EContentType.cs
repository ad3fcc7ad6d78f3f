namespace Client;

/// <summary>What a keeper says: at ease, or after a purchase.</summary>
public enum EContentType
{
    ECT_Normal = 1,
    ECT_SP = 2,
}
