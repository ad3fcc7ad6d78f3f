using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Asks for the small list of rewards beside something.</summary>
public class RewardTipData
{
    public List<ResData> datas = [];

    /// <summary>What the tip points at. Asking again for the same closes the tip.</summary>
    public SceneObject? targetObj;

    /// <summary>The tip closes when this is no longer visible.</summary>
    public UIWidget? targetWidget;

    public Vector3 offset;

    /// <summary>The tip goes with its target.</summary>
    public bool isFollow;

    /// <summary>A tap anywhere closes the tip.</summary>
    public bool showBgCollider;
}
