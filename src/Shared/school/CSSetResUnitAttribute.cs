using Shared;

namespace velmorprotocol;

/// <summary>Puts a card into an attribute slot of a production unit.</summary>
[Message(82)]
public sealed class CSSetResUnitAttribute
{
    [Always(1)] public int prototype;
    [Always(2)] public int attrtindex;
    [Always(3)] public int cardguid;
}
