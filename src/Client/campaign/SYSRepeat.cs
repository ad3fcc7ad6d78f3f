namespace Client;

/// <summary>The results of sweeps.</summary>
public class SYSRepeat : Singleton<SYSRepeat>
{
    public void OnRecRepeatResult()
    {
    }
}
