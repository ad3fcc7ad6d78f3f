using System.Numerics;

namespace Client;

/// <summary>A piece of war equipment in a battle, as the battle system notes it for the field.</summary>
public class EquipInfo
{
    public int id;
    public int csvid;
    public float triggerRange;
    public float effectRange;

    /// <summary>Of its lasting effects.</summary>
    public int lifeRound;
    public Vector3 position;

    /// <summary>Can be seen before it fires.</summary>
    public bool visible;

    /// <summary>Those it hits get a word over their bar.</summary>
    public bool showTrapZi;

    /// <summary>Its firing is listed on the battle screen.</summary>
    public bool showTrapPrompt;
    public int circleType;
    public string model = "";
    public string modelTriggerFx = "";
    public string modelLastedFx = "";
    public string troopTriggerFx = "";
    public string troopLastedFx = "";
}
