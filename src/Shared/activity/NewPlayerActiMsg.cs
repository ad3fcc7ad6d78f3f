using Shared;

namespace velmorprotocol;

[Message(429)]
public sealed class NewPlayerActiMsg
{
    [Field(1)] public List<PlayerReturnItem>? progressItems; // one element per quest
    [Field(2)] public int curDay; // the current day of the activity, compared with the page days 1 to N
    [Field(3)] public int isOpen; // 1 while the activity is open
}
