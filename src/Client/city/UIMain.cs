using Engine;

namespace Client;

/// <summary>The main screen of the city.</summary>
public class UIMain : UIScriptBase
{
    public static bool firstStrengthen;

    public static bool IsOnGuideUI() => false;
    public static void FireSetMainUIActive(bool bActive) => Unfinished.Request();
    public void GuideBudui() => Unfinished.Request();
    public void OnBtnHeroClick(SceneObject? go, bool bPress) => Unfinished.Request();
    public void OnBtnGoClick(SceneObject? go, bool bPress) => Unfinished.Request();
    public void SetCoverTaskNpc(int id, string info, string coverNpcTex) => Unfinished.Request();
    public void ResetTaskNpc() => Unfinished.Request();
    public void OnBtnClickResProduce(SceneObject? go, bool bPress) => Unfinished.Request();
    public void OnBtnDispatch(SceneObject? go, bool bPress) => Unfinished.Request();
    public void OnBtnSchool(SceneObject? go, bool bPress) => Unfinished.Request();
}
