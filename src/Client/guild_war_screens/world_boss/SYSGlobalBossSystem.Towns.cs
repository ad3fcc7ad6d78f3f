using Shared;
using TVG;

namespace Client;

/// <summary>What the world boss changes in the towns. Scripts decide; this asks them and does it.</summary>
public partial class SYSGlobalBossSystem
{
    /// <summary>What stands in the towns on account of the boss.</summary>
    public enum OBJINSCENE
    {
        DECORATE = 0,
        NPC = 1,
        Market = 2,
    }

    /// <summary>A town to load again when the main screen comes back; 0 for none.</summary>
    public int waitLoadScene;

    /// <summary>Loads the town again if the scripts want another look of it than the one that stands.</summary>
    public void CheckSceneState()
    {
        // While one is being loaded, the name is still that of the one before.
        if (Game.Instance() is not { m_bLoadingScene: false } game)
        {
            return;
        }

        var (level, scenes) = (game.GetCurScene(), SYSSceneHelp.Instance());
        if (level == ELevel.LVL_GlobalBoss || !scenes.IsInCityScene(level)
            || scenes.GetSceneName(level) == scenes.CurrentSceneName)
        {
            return;
        }

        if (UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_MAIN, true))
        {
            game.LoadScene(level, false, false, 0);
        }
        else
        {
            waitLoadScene = (int)level;
        }
    }

    public void OnOpenedUI(FULLSCREENUI uiType)
    {
        if (uiType == FULLSCREENUI.UI_MAIN && waitLoadScene > 0)
        {
            var level = (ELevel)waitLoadScene;
            waitLoadScene = 0;
            Game.Instance()?.LoadScene(level, false, false, 0);
        }
    }

    /// <summary>The level whose scene stands in for that of a town; 0 for its own.</summary>
    public int GetRuinedScene(int level) => First("GetRuinedScene", level) is { } ruined ? Number(ruined) : 0;

    /// <summary>
    /// Whoever comes to the camp by the main screen's button finds the map open. The sand table opens it again, and so does the
    /// button there.
    /// </summary>
    public void ComeToTheTable()
    {
        if (Game.Instance()?.GetCurScene() == ELevel.LVL_GlobalBoss)
        {
            OpenTable();
            return;
        }

        _isExpected = true;
        SYSRemotePlayerSystem.Instance().GoTo((int)ELevel.LVL_GlobalBoss);
        Game.Instance()?.LoadScene(ELevel.LVL_GlobalBoss, false, false, 0);
    }

    /// <summary>A town or the camp stands.</summary>
    public void Arrive()
    {
        if (_isExpected && Game.Instance()?.GetCurScene() == ELevel.LVL_GlobalBoss)
        {
            OpenTable();
        }

        _isExpected = false;
    }

    /// <summary>With it, the people of the town can speak.</summary>
    public void OpenTalkingUI()
    {
        if (HasOpen())
        {
            ResourceMgr.SyncLoadResource("Prefab/UI_NpcTalkingBar_Prefab", true, false);
        }
    }

    public bool TryAddNpc(string npcName, ref UINpcTalkControl.NpcTalkData data)
    {
        data = new UINpcTalkControl.NpcTalkData(0, false, "", 0);
        if (First("GetGlobalBossNpcInfo", npcName) is not { } row
            || CSVGlobalBossScene.Instance().GetItem(Number(row)) is not { } talk)
        {
            return false;
        }

        data.SetData(talk.id, talk.action == 0, talk.npcTalking, talk.duration);
        return true;
    }

    /// <summary>Why a market is shut; empty while it is open.</summary>
    public string OnMarketCheck(int nMarketID) => First("HasGlobalBossMarketOpen", nMarketID)?.ToString() ?? "";

    /// <summary>An activity rests. Any answer of the script says so.</summary>
    public bool CheckActivityLock(int nActivityID) =>
        ScriptMgr.Instance().CallScript("CheckActivityLock", nActivityID) is { Length: > 0 };

    private static object? First(string function, object argument) =>
        ScriptMgr.Instance().CallScript(function, argument) is [{ } first, ..] ? first : null;

    private static int Number(object value) => Convert.ToInt32(value, System.Globalization.CultureInfo.InvariantCulture);

    private static void OpenTable() => ScriptMgr.Instance().CallLuaFunction("system_globalboss_guide", "TryOpenSandTable");
}
