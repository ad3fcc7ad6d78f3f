using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Leads a new master to those who want to join his guild.</summary>
public class UIGuildAutoAgreeGuide : UICavernGuide
{
    public Action<SceneObject>? fstBtnFunc;
    public Action<SceneObject>? sndBtnFunc;

    protected override GUIDE_TYPE Guide => GUIDE_TYPE.GT_GuildAgree;

    /// <summary>What the first two steps do.</summary>
    public void SetFunc(Action<SceneObject>? first, Action<SceneObject>? second) => (fstBtnFunc, sndBtnFunc) = (first, second);

    protected override bool Take(int step, SceneObject button)
    {
        (step == 0 ? fstBtnFunc : step == 1 ? sndBtnFunc : null)?.Invoke(button);
        return true;
    }
}
