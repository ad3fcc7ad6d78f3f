using Shared;

namespace velmorprotocol;

/// <summary>A player's base data.</summary>
[Message(501)]
public sealed class MSPlayerBaseData
{
    [Always(1)] public int nPlayerid;
    [Field(2)] public int nServerID;
    [Field(3)] public int nZhanli;
    [Field(4)] public int nIcon;
    [Field(5)] public int nIcontype;
    [Field(6)] public int nframe;
    [Field(7)] public string? strName;
    [Field(8)] public int nLastOnlineTime;
}
