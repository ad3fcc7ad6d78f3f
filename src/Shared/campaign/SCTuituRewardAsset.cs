using Shared;

namespace velmorprotocol;

[Message(72)]
public sealed class SCTuituRewardAsset
{
    [Always(1)] public int prototype;
    [Field(2)] public List<int>? status;
}
