namespace Client;

/// <summary>Regions with an agreement of their own.</summary>
public enum EAgreementType
{
    EAT_Chinese = 0,
    EAT_Korea = 1,
    EAT_Japan = 2,
}
