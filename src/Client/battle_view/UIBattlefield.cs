using System.Numerics;
using Engine;

namespace Client;

/// <summary>The screen over a battle.</summary>
public class UIBattlefield : UIScriptBase
{
    public enum EncourageType { Normal, Formation }

    public int m_nSelectedWarrior = -1;
    public bool bFlagFirstShowBtn;
    public UIEquipmentTriggerInfo? m_kEquipTriggerInfo;
    public UIEquipmentTriggerInfo? m_kSkillTriggerInfo;

    public Vector3 GetSkillGuideButton1() => default;
    public Vector3 GetSkillGuideButton2() => default;
    public void OnSkillBtnClick(SceneObject? go) => Unfinished.Request();

    public void ShowSkillCastBtnRoot(bool bShow) => Unfinished.Request();
    public void ShowWarriorsBtnRoot(bool bShow) => Unfinished.Request();
    public void ShowMoraleBar(bool bShow) => Unfinished.Request();
    public void ShowEncourageRoot(bool bShow, int nMorale, bool bDestroy, EncourageType eType) => Unfinished.Request();
}
