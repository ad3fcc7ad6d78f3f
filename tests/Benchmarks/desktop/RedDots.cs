using Client;

namespace Benchmarks;

/// <summary>What the red dots of the main screen cost, with the demo account.</summary>
internal static class RedDots
{
    public static void Run() => DemoInCity.Play(static screen => screen.Undrawn(static () =>
    {
        var main = UIManager.Instance().GetUIObject(FULLSCREENUI.UI_MAIN)!.Get<UIMain>()!;
        Measure.Time("all red dots, a frame", 0.2, () => Ask(main));

        // This happens only after something has changed, when the button for it checks.
        Measure.Time("what can be made stronger, anew", 5, static () =>
        {
            ScriptMgr.Instance().CallLuaFunction("system_red_point", "point_calculate_by_id", 0);
            ScriptMgr.Instance().CallScript("GetHasRedPointToShow");
        });
    }));

    private static void Ask(UIMain main)
    {
        main.updateAssetsDisplay();
        main.updateMailBtn();
        main.updateFriendBtn();
        main.updateCardFlag();
        main.BindRunePrompt();
        main.BindFriendPrompt();
        main.BindExpandPrompt();
        main.UpdateAnn();
        main.UpdateStore();
        main.UpdateBtnConfig();
        main.UpdateSchoolInfo();
        main.updataActiveTask();
        main.CheckActivityReward();
        main.UpdateStrengthenPointBtnFx();
    }
}
