using Engine;

namespace Client;

/// <summary>The weapon picker.</summary>
public class UIWeaponList : Component
{
    public void GuideSelect() => Unfinished.Request();
    public void ClickGuideFirstWeapon() => Unfinished.Request();

    public void SetOkText() => Unfinished.Request();
}
