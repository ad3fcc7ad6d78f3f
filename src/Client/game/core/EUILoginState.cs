namespace Client;

/// <summary>How far the start scene is.</summary>
public enum EUILoginState
{
    LoginState_ShowSplash = 0,
    LoginState_Start = 1,
    LoginState_Loading = 2,
    LoginState_ShowMovie = 3,
    LoginState_Finish = 4,
    LoginState_Error = 5,
}
