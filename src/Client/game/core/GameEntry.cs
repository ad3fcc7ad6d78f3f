using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// Starts the game from the start scene: makes the game object, lets the boot begin and shows the start screen.
/// </summary>
public class GameEntry : Component
{
    public const float SHOWLOGOTIME = 3;

    [Layout(Optional = true)] public SceneObject? _testButton;

    private readonly long _madeAt = Device.Clock.GetTimestamp();
    private EUILoginState m_eStat = EUILoginState.LoginState_ShowSplash;
    private float _loadDuration = 1.5f;
    private SceneObject? kInitGo;
    private bool _isReturn;

    public void Test()
    {
        AndroidSdkInterface.TestAARSDK();
        TVG.ResourceMgr.SyncLoadResource("ForceBuildIn/UI_GameInit_Prefab", true, false)?.SetActive(true);
    }

    protected override void OnCreated()
    {
        GameCreate.MakeGame(null);
        _isReturn = Game.Instance()!.IsInitialized;
        if (_testButton != null)
        {
            UIEventListener.Get(_testButton).onClick += _ => Test();
        }
    }

    protected override void OnFirstFrame()
    {
        // Making the game takes a while, and the player has been looking at the title all that time.
        _loadDuration -= (float)Device.Clock.GetElapsedTime(_madeAt).TotalSeconds;
        RunRoutine(Begin());
    }

    protected override void OnEveryFrame()
    {
        _loadDuration -= FrameTime.RealDelta;
        switch (m_eStat)
        {
            case EUILoginState.LoginState_Start:
                kInitGo = TVG.ResourceMgr.SyncLoadResource("ForceBuildIn/UI_GameInit_Prefab", true, false);
                kInitGo.OrNull()?.SetActive(false);
                m_eStat = kInitGo == null ? EUILoginState.LoginState_Error : EUILoginState.LoginState_Loading;
                break;
            case EUILoginState.LoginState_Loading when Game.Instance()!.InitStartFlag:
                if (_loadDuration <= 0)
                {
                    ShowStartScreen();
                }

                break;
            case EUILoginState.LoginState_ShowMovie when !Game.Instance()!.MovieIsPlaying:
                m_eStat = EUILoginState.LoginState_Finish;
                break;
        }
    }

    private IEnumerator Begin()
    {
        m_eStat = EUILoginState.LoginState_Start;
        yield return null;
        if (!Game.Instance()!.GetExtractedFlag())
        {
            _loadDuration = 0;
            yield return new WaitSeconds(SHOWLOGOTIME);
        }

        Game.Instance()!.InitStartFlag = true;
    }

    private void ShowStartScreen()
    {
        kInitGo!.SetActive(true);
        m_eStat = EUILoginState.LoginState_ShowMovie;

        // Back from a game: the systems of the last login make way for new ones. A first boot may be over by now as well.
        if (_isReturn)
        {
            Game.Instance()!.UpdateServerInfoAgain();
        }
    }
}
