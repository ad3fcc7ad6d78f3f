/*
 * Declares the delegate by which a feature words a broadcast and the two kinds of scene. Init,
 * Update, Exit and RegisterParseFunc have empty bodies, and FinishOneText passes to
 * Unfinished.Request.
 */
namespace Client;

/// <summary>The marquee with the server's broadcasts.</summary>
public class SYSBroadcastSystem : Singleton<SYSBroadcastSystem>
{
    public delegate bool BroadcastParseFunc(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput);

    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Exit()
    {
    }

    public void RegisterParseFunc(int nBroadcastID, BroadcastParseFunc kFunc)
    {
    }

    public enum EBroadcastSceneType { Common, Kungfu }

    public void FinishOneText(EBroadcastSceneType type) => Unfinished.Request();
}
