using Shared;

namespace velmorprotocol;

[Message(106)]
public sealed class GameEvent
{
    [Field(1)] public int eventtype;
    [Field(2)] public List<int>? intparam;
    [Field(3)] public List<string>? strparam;
    [Field(4)] public List<long>? int64param;
    [Field(5)] public List<uint>? uintparam;
    [Field(6)] public List<ulong>? uint64param;
    [Field(7)] public List<byte[]>? bytesparam;
}
