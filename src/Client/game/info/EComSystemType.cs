namespace Client;

/// <summary>The reward systems that share one form of condition texts.</summary>
public enum EComSystemType
{
    ECST_Accumulition = 0,
    ECST_JiFen = 1,
}
