namespace Client;

/// <summary>The tabs of the book bag.</summary>
public enum EOperationType
{
    EOT_Upgrade = 1,
    EOT_Descompose = 2,
}
