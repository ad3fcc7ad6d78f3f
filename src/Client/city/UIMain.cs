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

    public SceneObject? m_kBtnTroop;
    public SceneObject? m_kObjBottomBtns;

    public void UpdateSchoolInfo() => Unfinished.Request();
    public void BindDailyPlayPrompt() => Unfinished.Request();
    public void InitPlayerCustomActivity() => Unfinished.Request();
    public void UpdateMainCustomActivityBtn() => Unfinished.Request();
    public void OnClickMainCustomActivity() => Unfinished.Request();
    public void UpdateCustomActivity() => Unfinished.Request();
    public void updateOperationActivityBtn() => Unfinished.Request();
    public void updateCustomCard() => Unfinished.Request();
    public void OnShowCustomCard() => Unfinished.Request();
    public void ShowMenuBtns() => Unfinished.Request();
    public void updataActiveTask() => Unfinished.Request();
    public void OnActiveTask() => Unfinished.Request();
}
