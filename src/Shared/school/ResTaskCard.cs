using Shared;

namespace velmorprotocol;

/// <summary>One card sent on a resource task.</summary>
[Message(83)]
public sealed class ResTaskCard
{
    [Field(1)] public int iGuid; // card guid
    [Field(2)] public int iCsvId; // card table id of that card
}
