namespace Client;

public enum ETaskShowType
{
    /// <summary>Offered.</summary>
    ETST_Free = 1,
    ETST_Process = 2,
    ETST_Finish = 3,
}
