using System.Numerics;
using Engine;

namespace Client;

/// <summary>The formation screen.</summary>
public class UIBuzhenNew : UIScriptBase
{
    public void ClearUI() => Unfinished.Request();
    public void RefreshTroopPlan() => Unfinished.Request();
    public void Fight() => Unfinished.Request();
    public void OnFactoryClick() => Unfinished.Request();
    public void SavePosition() => Unfinished.Request();
    public Camera? GetMainCamera() => null;
    public void ClearTweenScriptOnCamera() => Unfinished.Request();

    public void updateChat() => Unfinished.Request();
    public void ChangeGridType(EGridType type) => Unfinished.Request();
    public Vector3 GetValidGridPos(EGridType eType) => default;
}
