using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Asks developers, before anything else, which servers to talk to.
/// Whoever doesn't answer gets the usual ones.
/// </summary>
public class UIDebugEnvSelect : Component
{
    public enum EEnvType
    {
        env_none = 0,
        env_Test = 1,
        env_PreRelease = 2,
        env_NewVersion = 3,
    }

    private const string Chosen = "ButtonChoose_Tex", NotChosen = "ButtonNot_Tex";

    [Layout] public UISprite[] Envs;
    [Layout] public UISprite LoginCheck;
    [Layout] public SceneObject BtnConfirm;
    [Layout] public UILabel LabelCountdown;

    public float countdown = 60;
    public EEnvType m_eEnv;
    public int m_nDebugEnvSelect;

    protected override void OnFirstFrame()
    {
        foreach (var (place, button) in Envs.Index())
        {
            button.Sprite = NotChosen;
            UIEventListener.Get(button.Owner).onClick = _ => Choose(place);
        }

        LoginCheck.Sprite = NotChosen;
        UIEventListener.Get(LoginCheck.Owner).onClick = _ => TurnLoginCheck();
        UIEventListener.Get(BtnConfirm).onClick = _ => Apply();
    }

    protected override void OnEveryFrame()
    {
        countdown -= FrameTime.Delta;
        LabelCountdown.text = MathF.Ceiling(MathF.Max(0, countdown)).ToString(CultureInfo.InvariantCulture);
        if (countdown <= 0)
        {
            Apply();
        }
    }

    private void Choose(int place)
    {
        foreach (var (other, button) in Envs.Index())
        {
            button.Sprite = other == place ? Chosen : NotChosen;
        }

        (m_eEnv, m_nDebugEnvSelect) = ((EEnvType)(place + 1), place + 1);
    }

    private void TurnLoginCheck()
    {
        bool isOn = LoginCheck.Sprite != Chosen;
        LoginCheck.Sprite = isOn ? Chosen : NotChosen;
        Game.Instance()!.LoginCheck = isOn;
    }

    private void Apply()
    {
        Game game = Game.Instance()!;
        game.sdkEnvParam = m_eEnv switch
        {
            EEnvType.env_Test => "test",
            EEnvType.env_PreRelease => "prerelease",
            EEnvType.env_NewVersion => "newversion",
            _ => "produce",
        };
        game.DebugEnvSelect = m_nDebugEnvSelect;
        game.endSelectEnv = true;
        Scenes.Destroy(Owner);
    }
}
