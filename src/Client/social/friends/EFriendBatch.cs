namespace Client;

/// <summary>What the window for several players at once does with them.</summary>
public enum EFriendBatch
{
    Delete = 1,
    Add = 2,
}
