using Shared;

namespace velmorprotocol;

/// <summary>Mixer draw.</summary>
[Message(54)]
public sealed class CSReqMixerLottery
{
    [Always(1)] public int activity_id; // id of the open mixer activity (EAT_LotteryMixer)
    [Field(2)] public List<int>? card_list; // guids of the cards put into the mixer, in slot order
}
