using System.Numerics;

namespace Client;

/// <summary>A piece of war equipment as the battlefield shows it.</summary>
public class EquipInfo
{
    public int id;
    public int csvid;
    public float triggerRange;
    public float effectRange;
    public int lifeRound;
    public Vector3 position;
    public bool visible;
    public bool showTrapZi;
    public bool showTrapPrompt;
    public int circleType;
    public string model = "";
    public string modelTriggerFx = "";
    public string modelLastedFx = "";
    public string troopTriggerFx = "";
    public string troopLastedFx = "";
}
