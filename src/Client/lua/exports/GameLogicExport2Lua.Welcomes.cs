using Client;
using Lua;
using Shared;

namespace Script;

public static partial class GameLogicExport2Lua
{
    public static int GetPlayerReturnInfo(in LuaArguments a) => a.Return(SYSPlayerReturn.Instance().GetReturnInfo());

    /// <summary>What the anniversary's boss brings apart from the ranking.</summary>
    public static int GetAnniverBanditNormalReward(in LuaArguments a) =>
        a.Return(new AsObject(CSVAnniverSaryTeamAward.Instance().m_kItems.Values.Where(static row => row.nType != 1).ToList()));
}
