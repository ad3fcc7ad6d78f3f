using Engine;
using Widgets;

namespace Client;

/// <summary>The cornucopia in full, over the window of the guild's activities.</summary>
public class UIGuildActivityCornucopia : UICornucopia
{
    [Layout] public SceneObject[] m_kFxRoot;

    public string[] FxPath = ["Fx/UI/Guild/jubaopena", "Fx/UI/Guild/jubaopenc"];
    public SceneObject?[] m_kFx = [null, null];

    protected override SceneObject?[] Effects => m_kFx;

    public void LoadFx()
    {
        foreach (var (place, path) in FxPath.Index())
        {
            m_kFx[place] = UIEffects.Add(m_kFxRoot[place], path, UIEffects.InFront);
            m_kFx[place].OrNull()?.SetActive(false);
        }
    }

    public void OnHelp(SceneObject? button) => GuildLook.Help(this, UIHelp.HelpItem.HI_GuildCornucopia);

    protected override void OnSwitchedOn() => GuildLook.Guild.OnReqGuildActivity();

    protected override void OnFirstFrame()
    {
        LoadFx();
        base.OnFirstFrame();
        if (m_kHelp != null)
        {
            UIEventListener.Get(m_kHelp).onClick += OnHelp;
        }
    }
}
