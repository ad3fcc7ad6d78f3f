namespace Shared;

/// <summary>How a page of CSVEventShow is told.</summary>
public enum EAdventureType
{
    EAT_Dia = 1,
    EAT_Mail = 2,
    EAT_Pic = 3,

    /// <summary>No page has this type: the answers are part of the other pages.</summary>
    EAT_Ans = 4,
}
