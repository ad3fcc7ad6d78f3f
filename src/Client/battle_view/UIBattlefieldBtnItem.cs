using Engine;

namespace Client;

/// <summary>A general's button on the battle screen.</summary>
public class UIBattlefieldBtnItem : Component
{
    public void OnWarriorBtnClick(SceneObject? go) => Unfinished.Request();
}
