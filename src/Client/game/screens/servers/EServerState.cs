namespace Client;

/// <summary>What the server information says of a server; -1 where it can't be read.</summary>
public enum EServerState
{
    SERVER_STATE_GOOD = 0,
    SERVER_STATE_NORMAL = 1,
    SERVER_STATE_BAD = 2,
    SERVER_STATE_MANTAINANCE = 3,
}
