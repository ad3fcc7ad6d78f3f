using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// What the war between guilds and the one between rooms don't share: their tables, and how they speak. Most of their
/// records are the same on the wire, so that both are written with those of the guilds.
/// </summary>
internal abstract class WarVoice
{
    public abstract EBattleType Battle { get; }

    public abstract ProtocolType Fighters { get; }

    public abstract ProtocolType Places { get; }

    public abstract ProtocolType Line { get; }

    public abstract ProtocolType Command { get; }

    public abstract WarBuilding RowOf(int building);

    /// <summary>What beating an opponent with that much fatigue brings in addition.</summary>
    public abstract int ExtraFor(int fatigue);

    public abstract double FactorOf(WarMap map);

    public abstract int? PriceOfRest(int fatigue);

    /// <summary>The player's post on his side; players with a post may command.</summary>
    public abstract int PostOf(Turn turn, WarMap map, Player player);

    public abstract void SendScore(WarField field);

    /// <summary>Shows a building with its people and fights to the field's player.</summary>
    public abstract void SendView(WarField field, int building);

    /// <summary>Tells a player that he has met somebody. The game shows him their battle.</summary>
    public abstract void SendMeeting(Turn turn, WarFighter own, WarFighter foe, string record);
}
