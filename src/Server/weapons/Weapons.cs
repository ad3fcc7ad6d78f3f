using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's magic weapons and war equipment.</summary>
internal static class Weapons
{
    // A frame must hold a whole message.
    private const int PerMessage = 200;

    public static SCDataMagicWeapons Of(Player player) => player.Part(() => new SCDataMagicWeapons { weapons = [] });

    public static void SendAll(Turn turn)
    {
        foreach (var some in Of(turn.Player).weapons!.Chunk(PerMessage).DefaultIfEmpty([]))
        {
            turn.Send(ProtocolType.SC_MWEAPON_SYNC_WEAPON, new SCDataMagicWeapons { weapons = [.. some] });
        }

        turn.Send(ProtocolType.SC_Equipment_Asset, turn.Player.Part<EquipmentAsset>());
        turn.Send(ProtocolType.SC_Equipment_Deploy_Info, turn.Player.Part<EquipmentDeployAsset>());
        turn.Send(ProtocolType.SC_Equipment_Resource, turn.Player.Part<EquipmentResourceAsset>());
        turn.Send(ProtocolType.SC_Equipment_Activity_Asset, turn.Player.Part<EquipmentActivityAsset>());
    }
}
