using System.Numerics;
using Engine;

namespace Client;

/// <summary>The screen over a battle.</summary>
public class UIBattlefield : UIScriptBase
{
    public int m_nSelectedWarrior = -1;

    public Vector3 GetSkillGuideButton1() => default;
    public Vector3 GetSkillGuideButton2() => default;
    public void OnSkillBtnClick(SceneObject? go) => Unfinished.Request();
}
