using Client.Tests.lua;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EGlobalArenaOp;

namespace Client.Tests.arena;

/// <summary>The arena's system alone, with a script that notes what it is told.</summary>
public sealed class SingleArenaSystemTests : ScriptTest
{
    private const string Notes = """
        local function text(value)
          if type(value) ~= 'userdata' then return tostring(value) end
          local ok, count = pcall(function() return #value end)
          local parts = {}
          for i = 1, ok and count or 0 do parts[i] = text(value[i - 1]) end
          return '(' .. table.concat(parts, ' ') .. ')'
        end
        return setmetatable({}, { __index = function(_, name)
          return function(...)
            local parts = { name }
            for i = 1, select('#', ...) do parts[#parts + 1] = text((select(i, ...))) end
            heard = (heard or '') .. table.concat(parts, ' ') .. ';'
          end
        end })
        """;

    public SingleArenaSystemTests()
        : base(("system_noted.lua", Notes)) => Run("package.loaded['system_single_arena'] = require 'system_noted'");

    private static SYSSingleArenaSystem Arena => SYSSingleArenaSystem.Instance();

    [Fact]
    public void DivisionsAreReplacedAndAskedFor()
    {
        Arena.Init();
        Assert.False(Arena.IsOpen());
        Tell(EGA_UPDATE, record: new DivisionInfo { DivisionIdx = 4 });
        Tell(EGA_UPDATE, record: new DivisionInfo { DivisionIdx = 1 });
        Assert.False(Arena.IsOpen());
        Tell(EGA_UPDATE, record: new DivisionInfo { DivisionIdx = 4, kMatchStageInfo = [new() { kMatchInfo = [new()] }, new()] });
        Assert.True(Arena.IsOpen());
        Assert.Equal([4, 1], Arena.mDivisionInfoDic.Keys);
        Assert.Equal([false, true, false, false], new[] { -1, 0, 1, 2 }.Select(static stage => Arena.MatchDataExist(4, stage)));
        Arena.OnResolveCompetitionData();
        Assert.Equal("OnRecieveData ();OnRecieveData ();", Global("heard"));
    }

    [Fact]
    public void ListsReachTheScriptInTheirOrder()
    {
        Arena.Init();
        Errors.Expect("OnStatuesHandle error count 2");
        Tell(EGA_GET_BET_INFO, numbers: [.. Enumerable.Range(1, 13)]);
        Tell(EGA_GET_BET_REWARD, numbers: [1, 2, 3, 4, 5]);
        Tell(EGA_FAVORITE, numbers: [0], others: [7, 8, 9, 10, 11]);
        Tell(EGA_FAVORITE, numbers: [2, 3, 4]);
        Tell(EGA_GET_TROOP_INFO, numbers: [5, 6, 3, 1, 2]);
        Tell(EGA_GET_TROOP_INFO, numbers: [5]);
        Receive(ProtocolType.SC_GLOBALARENA, new GameEvent { eventtype = (int)EGA_HONOR_BOARD, bytesparam = [[], []] });
        Receive(ProtocolType.SC_GA_MATCH_INFO, new MatchInfo { nDivisionIdx = 2, nMatchIdx = 2 });
        Assert.Equal(
            "OnBetInfoHandle ((7 8 9 10 11 12) (1 2 3 4 5 6));OnBetInfoHandle ();OnInitFocusList ((7 8) (9 10));RemoveFocus 3 4;"
                + "OnPlayerTroopDataHandle (3 1 2) 5 6 nil;OnMatchResultHandle 2 1 3 ();", Global("heard"));
    }

    private static void Tell(EGlobalArenaOp operation, List<int>? numbers = null, List<uint>? others = null, object? record =
        null) => Receive(
            ProtocolType.SC_GLOBALARENA,
            new GameEvent
            {
                eventtype = (int)operation,
                intparam = numbers,
                uintparam = others,
                bytesparam = record is null ? null : [NetReciever.Serializer.Serialize(record).ToArray()],
            });
}
