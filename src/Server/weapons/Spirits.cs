using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The spirits that a player can bind to awakened weapons.</summary>
internal static class Spirits
{
    // What the list of a message is; 2 is for those that are gone.
    private const int All = 0;
    private const int Changed = 1;

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Things, turn => Send(turn, All, Of(turn.Player)));
        routes.Gives(ERewardType.RG_Spirit, Rewards.OneByOne((turn, id) => Send(turn, Changed, [Put(turn.Player, id)])), Room);
    }

    public static List<SpiritItem> Of(Player player) => player.Part(static () => new SCDataSpirit { items = [] }).items!;

    /// <summary>Puts a spirit among a player's without a word.</summary>
    public static SpiritItem Put(Player player, int id)
    {
        var row = CSVMagicWeaponSpirit.Instance().GetItem(id) ?? throw new InvalidDataException($"There is no spirit {id}.");
        var spirit =
            new SpiritItem { guid = player.NewGuid(), csvID = id, level = 1, baseAttrID = [.. row.nAttrLootID], talentAttrID = row.nTalentAttrLootID };
        Of(player).Add(spirit);
        return spirit;
    }

    // All of them travel in one frame.
    private static int Room(Player player, int id)
    {
        const int Most = 1000;
        return Most - Of(player).Count;
    }

    private static void Send(Turn turn, int kind, List<SpiritItem> spirits) =>
        turn.Send(ProtocolType.SC_SPIRIT_LIST_SYNC, new SCDataSpirit { type = kind, items = spirits });
}
