using Engine;

namespace Client;

/// <summary>The unit skills of a plan.</summary>
public class UIUnitSkill : Component
{
    public void OnGuideClick() => Unfinished.Request();
}
