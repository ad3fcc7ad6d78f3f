namespace Client;

/// <summary>The window in which the army's equipment is improved.</summary>
public class UIEquipmentUpgrade : UIScriptBase
{
    public void StartGuideStep(int nIndex) => Owner.SendDown("GoGuide", nIndex);
}
