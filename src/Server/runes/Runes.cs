using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's runes, the rune dungeon and the soldier tech.</summary>
internal static class Runes
{
    private const int DungeonModes = 3;
    private const int SoldierTypes = 3;
    private const int TechsPerType = 4;

    public static SCItemAssets Bag(Player player) => player.Part(() => new SCItemAssets { kBags = [new ItemBag { iBagType = (int)BAG_TYPE.EBAG_RUNE }] });

    public static SCDataSoldiresTech Tech(Player player) => player.Part(() => new SCDataSoldiresTech
    {
        prototype = (int)ProtocolType.SC_SOLDIRES,
        soldires = [.. Enumerable.Range(0, SoldierTypes).Select(_ => new SCDataSoldiresTech.OneSoldireTech { level = 1, itemsLevel = [.. new int[TechsPerType]] })],
    });

    public static void SendAll(Turn turn)
    {
        turn.Send(ProtocolType.SC_ITEM_ASSET, Bag(turn.Player));
        foreach (var mode in turn.Player.Part(() => new Dungeon { modes = [.. Enumerable.Range(0, DungeonModes).Select(mode => new RuneLevelInfo { iType = mode })] }).modes!)
        {
            turn.Send(ProtocolType.SC_RUNE_LEVEL_INFO, mode);
            turn.Send(ProtocolType.SC_RUNE_LEVEL_SHOW_INFO, new RuneLevelShowInfo { iType = mode.iType });
        }

        turn.Send(ProtocolType.SC_SOLDIRES, Tech(turn.Player));
    }

    private sealed class Dungeon
    {
        public List<RuneLevelInfo>? modes;
    }
}
