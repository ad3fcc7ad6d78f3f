namespace Client;

/// <summary>Tells whether something that was started has been done.</summary>
public class SyncOperation
{
    public bool IsDone;
}
