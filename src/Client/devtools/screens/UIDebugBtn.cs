using Engine;
using Widgets;

namespace Client;

/// <summary>The developers' buttons on the start screen.</summary>
public class UIDebugBtn : Component
{
    private const string On = "Button02_Tex", Off = "Button03_Tex";

    [Layout] public UILabel m_kLabRootRUL;
    [Layout] public SceneObject m_kBtnDebug;
    [Layout] public SceneObject m_kBtnCommand;
    [Layout] public SceneObject m_kNewCharacter;
    [Layout] public SceneObject m_kPanelDebug;
    [Layout] public SceneObject m_kBtnBattle;
    [Layout] public SceneObject m_kPanelBattleInfo;
    [Layout] public UILabel m_kBattleInfoText;

    private UISprite commandBG = null!;
    private string rootRUL = "";

    private static bool IsHelped
    {
        get => ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.CommandHelper_Flag, false);
        set => ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.CommandHelper_Flag, value);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnDebug).onClick = _ => Turn(m_kPanelDebug);
        UIEventListener.Get(m_kBtnCommand).onClick = _ => OnCommand();
        UIEventListener.Get(m_kNewCharacter).onClick = static _ =>
            ConfigSystem.Instance().SetString(ConfigSystem.ConfigType.Account_MacID, "");
        UIEventListener.Get(m_kBtnBattle).onClick = _ => OnBattle();
        commandBG = m_kBtnCommand.GetBelow<UISprite>(true)!;
        ShowCommandState();
    }

    protected override void OnEveryFrame()
    {
        string url = TVG.Game.IGame.Instance()?.Data?.ResourceRootUrl ?? "";
        if (url != rootRUL)
        {
            m_kLabRootRUL.text = rootRUL = url;
        }
    }

    private static void Turn(SceneObject panel) => panel.SetActive(!panel.Active);

    private void OnCommand()
    {
        DebugEx.LogError($"Help on open:{IsHelped}");
        IsHelped = !IsHelped;
        m_kBtnCommand.GetBelow<UILabel>(true)?.text = IsHelped ? "Help on" : "Help off";
        ShowCommandState();
        m_kPanelDebug.SetActive(false);
    }

    /// <summary>The console comes and goes with its setting.</summary>
    private void ShowCommandState()
    {
        commandBG.Sprite = IsHelped ? On : Off;
        Game.Instance()?.ShowCommandHelper(IsHelped);
    }

    private void OnBattle()
    {
        if (m_kBattleInfoText.text.Length == 0)
        {
            m_kBattleInfoText.text = LogicDllInterface.BattleModuleVersion();
        }

        Turn(m_kPanelBattleInfo);
    }
}
