using System.Numerics;

namespace Workshop;

/// <summary>War machines by the name that data uses.</summary>
public static class Engines
{
    public static readonly Dictionary<string, Func<float, Vector3, Solid>> All = new()
    {
        ["catapult"] = Army.Catapult,
        ["ram"] = Army.Ram,
        ["ladder"] = Army.LadderCart,
        ["arrowtower"] = (_, side) => Props.ArrowTower(side),
        ["ballista"] = (_, side) =>
        {
            var bow = Props.Ballista();
            Props.Pennant(bow, side, new(0, .6f, -.6f));
            return bow;
        },
    };
}
