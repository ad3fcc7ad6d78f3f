namespace Shared;

/// <summary>How a page of CSVEventShow is told.</summary>
public enum EAdventureType
{
    EAT_Dia = 1,
    EAT_Mail = 2,
    EAT_Pic = 3,

    /// <summary>No page is one; the answers are part of the others.</summary>
    EAT_Ans = 4,
}
