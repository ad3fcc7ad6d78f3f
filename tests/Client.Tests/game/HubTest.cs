using Shared;
using velmorprotocol;

namespace Client.Tests.game;

/// <summary>The information hub with the game's tables and a player's data store, and no server.</summary>
public abstract class HubTest : ClientTest
{
    protected HubTest()
    {
        // The game's first frame drops all tables.
        Tick();
        GameContent.Load();
        SYSInfoSystem.Instance().Exit();
        PlayerData.s_kInstance = null;
        PlayerData.Instance().Init();
        Hub = SYSInfoSystem.Instance();
        Hub.Init();
        Logs.Clear();
    }

    protected SYSInfoSystem Hub { get; }

    protected static void Happen(EGameEvent happened, params int[] numbers) => Happen(happened, numbers, []);

    protected static void Happen(EGameEvent happened, int[] numbers, string[] texts) =>
        Receive(ProtocolType.SC_GAME_EVENT,
            new GameEvent { eventtype = (int)happened, intparam = [.. numbers], strparam = [.. texts] });

    protected static void Own(SCDataMyAssets assets) => Receive(ProtocolType.SC_DATA_MYASSETS, assets);

    protected static ValueGroupInfo Group(ERewardType kind, params (int Key, int Value)[] values) => new()
    {
        groupID = (int)kind,
        valueGroup = new ValueGroup { values = [.. values.Select(pair => new ValuePair { key = pair.Key, value = pair.Value })] },
    };
}
