using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// What the four altars lend the boss. Held down, a sign tells more;
/// one whose altar has fallen is crossed out.
/// </summary>
public class UIGlobalBossCityBuffInfo : Component
{
    [Layout] public SceneObject[] m_kBuffBts;
    [Layout] public SceneObject[] m_kBuffDelete;
    [Layout] public SceneObject m_kBuffTip;
    [Layout] public UILabel m_kTipTitle;
    [Layout] public UILabel m_kTipContent;
    [Layout] public UILabel m_kBuffOwn;

    // By the names of the signs, in the order of the camps.
    private static readonly (string Button, string Text)[] _camps =
        [("buffwei", "UI_BossBuffWei"), ("buffshu", "UI_BossBuffShu"), ("buffwu", "UI_BossBuffWu"), ("buffqun",
            "UI_BossBuffQun")];

    public void OnClickBuffBt(SceneObject button, bool pressed)
    {
        m_kBuffTip.SetActive(pressed);
        if (!pressed)
        {
            return;
        }

        m_kBuffTip.Transform.LocalPosition = m_kBuffTip.Transform.LocalPosition with { X = button.Transform.LocalPosition.X };
        var camp = Array.FindIndex(_camps, camp => camp.Button == button.Name) + 1;
        if (camp > 0)
        {
            var text = _camps[camp - 1].Text;
            m_kTipTitle.text = ConstString.Lan(text);
            m_kTipContent.text = ConstString.Lan(text + "Content");
            m_kBuffOwn.text = CityAltarIsAttack(camp) ? "" : ConstString.Lan(text + "In");
        }
    }

    /// <summary>The altar of a camp is held.</summary>
    public bool CityAltarIsAttack(int camp) => SYSGlobalBossSystem.Instance().CityAltarIsAttack(camp);

    protected override void OnFirstFrame()
    {
        m_kBuffTip.SetActive(false);
        foreach (var button in m_kBuffBts)
        {
            UIEventListener.Get(button).onPress = OnClickBuffBt;
            RenderUtility.LoadUITextureColored(button.Get<UIPicture>(), "UI/PassiveSkill/PassiveSkill_Tex", true);
        }
    }

    protected override void OnSwitchedOn()
    {
        foreach (var (index, mark) in m_kBuffDelete.Index())
        {
            mark.SetActive(CityAltarIsAttack(index + 1));
        }
    }
}
