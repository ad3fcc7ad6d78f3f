using Shared;

namespace velmorprotocol;

[Message(459)]
public sealed class SCCashGiftBagList
{
    [Field(1)] public List<CashGiftBagItem>? list; // the bags on offer, in the server's order
    [Field(2)] public bool isDayFirstLogin; // this is the player's first login of the day
}
