using Engine;
using Widgets;

namespace Client;

/// <summary>The login screen's check box for the player's consent, with a way to what he consents to.</summary>
public class UIPrivacyCheck : Component
{
    public const string strPrivacyKey = "PrivacyAccess";
    public const string xiaomiSpecialCheck = "xiaomiSpecialCheck";

    private const int xiaomiChannelID = 206;

    [Layout] public UISprite m_kCheck;
    [Layout] public SceneObject m_kShowDetail;

    private bool isXiaoMI;

    public static string SpriteOf(bool ticked) => ticked ? "ButtonChoose_Tex" : "ButtonNot_Tex";

    public void RefreshCheckState(int nState)
    {
        if (isXiaoMI)
        {
            m_kCheck.Sprite = SpriteOf(Prefs.Int(xiaomiSpecialCheck) > 0);
            return;
        }

        m_kCheck.Sprite = SpriteOf(nState != 0);
        Prefs.Set(strPrivacyKey, nState);
    }

    public void OnCheckClick(SceneObject go)
    {
        if (isXiaoMI)
        {
            Prefs.Set(xiaomiSpecialCheck, Prefs.Int(xiaomiSpecialCheck) == 0 ? 1 : 0);
            Prefs.Set(strPrivacyKey, Prefs.Int(xiaomiSpecialCheck));
        }

        RefreshCheckState(Prefs.Int(strPrivacyKey) == 0 ? 1 : 0);
    }

    public void OnShowDetail(SceneObject go) => UI_Game_Permission_Desc.Open(this);

    protected override void OnFirstFrame()
    {
        isXiaoMI = Game.Instance()!.GetSdk()!.Data.ChannelType == xiaomiChannelID;
        UIEventListener.Get(m_kCheck.Owner).onClick += OnCheckClick;
        UIEventListener.Get(m_kShowDetail).onClick += OnShowDetail;
        RefreshCheckState(Prefs.Int(strPrivacyKey));
    }
}
