using Shared;

namespace velmorprotocol;

/// <summary>The gift boxes now standing in the city.</summary>
[Message(58)]
public sealed class SCHolidayGiftBoxInfo
{
    [Field(1)] public List<int>? box_ids;
}
