using System.Collections;
using Engine;

namespace Client;

/// <summary>Lets an outside service look at texts that players write, where the law wants it.</summary>
public partial class Game
{
    private const int ModeratedGame = 1700;

    /// <summary>Calls back when the text may be used.</summary>
    public IEnumerator YunDunCheck(SceneObject? kGo, string text, Action<SceneObject?> callback)
    {
        if (GetGameId() == ModeratedGame && UT_IniConfigSystem.Instance().GetText("Chat", "IsOpenYunDun") == "1")
        {
            Unfinished.Request();
            yield break;
        }

        callback(kGo);
    }
}
