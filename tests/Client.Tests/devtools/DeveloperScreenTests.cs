using Client.Tests.ui;
using Engine;
using TVG;
using Xunit;

namespace Client.Tests.devtools;

public sealed class DeveloperScreenTests : WindowTest
{
    [Fact]
    public void TheServersAreChosenOrTheUsualOnesTaken()
    {
        var screen = Open<UIDebugEnvSelect>("UI_DebugEnvSelect");
        Tap("PreRelease");
        Tap("NewVersion");
        Tap("LoginCheck");
        Assert.Equal(["ButtonNot_Tex", "ButtonNot_Tex", "ButtonChoose_Tex"], screen.Envs.Select(static env => env.Sprite));
        Tap("BtnConfirm");
        Assert.Equal(("newversion", 3, true, true), (Game.sdkEnvParam, Game.DebugEnvSelect, Game.LoginCheck, Game.endSelectEnv));
        Assert.True(screen.Owner.IsDestroyed);

        Game.endSelectEnv = false;
        screen = Open<UIDebugEnvSelect>("UI_DebugEnvSelect");
        Tick(50);
        Assert.Equal("55", screen.LabelCountdown.text);
        Tick(560);
        Assert.Equal(("produce", 0, true), (Game.sdkEnvParam, Game.DebugEnvSelect, Game.endSelectEnv));
    }

    [Fact]
    public void TheButtonsTurnTheConsoleOnAndOff()
    {
        Errors.Expect("Help on open:False", "Help on open:True");
        var screen = Open<UIDebugBtn>("ForceBuildIn/UI_DebugBtn_Prefab");
        Tap("m_kBtnDebug");
        Tap("m_kBtnBattle");
        Assert.Equal(LogicDllInterface.BattleModuleVersion(), screen.m_kBattleInfoText.text);
        Tap("m_kBtnCommand");
        Assert.False(screen.m_kPanelDebug.Active);
        Assert.True(Assert.Single(Scenes.All<CommandHelper>()).bShowLog);
        Tap("m_kBtnDebug");
        Tap("m_kBtnCommand");
        Assert.Empty(Scenes.All<CommandHelper>());
    }

    [Fact]
    public void TheCodeOpensAndAnythingElseEmptiesTheEntry()
    {
        UT_IniConfigSystem.Instance().Set("Developer", "Keypad", "1204753");
        var window = Manager.ShowUI(FULLSCREENUI.UI_Keyword, 0, 0)!.Get<UIKeyword>()!;
        Type("120475311");
        Assert.Equal("12047531", window.m_kLabContent.text);
        Tap("m_kBtnConfirm");
        Assert.Equal("", window.m_kLabContent.text);

        Type("01204759");
        Tap("m_kBtnDelete");
        Type("3");
        Tap("m_kBtnConfirm");
        Assert.False(Manager.IsUIOpen(FULLSCREENUI.UI_Keyword, true));

        static void Type(string digits)
        {
            foreach (var digit in digits)
            {
                Tap($"Key{digit}");
            }
        }
    }

    private static T Open<T>(string path) where T : Component
    {
        var screen = ResourceMgr.SyncLoadResource(path, true, false)!.Get<T>()!;
        Tick(2, 0.01f);
        return screen;
    }
}
