namespace Client;

/// <summary>What a tap on a card of the browser does: open it, or choose it for decomposing.</summary>
public enum EBrowseState
{
    BS_Default = 0,
    BS_Decompose = 1,
}
