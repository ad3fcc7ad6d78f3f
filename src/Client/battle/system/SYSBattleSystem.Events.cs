using System.Collections;
using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

// What the server says about battles besides starting them.
public partial class SYSBattleSystem
{
    public const float Auto_Fight_Wait_Time = 1;

    internal const int RichCardActivity = 1;

    private const int WrongVersion = 5;
    private const int PostTimeout = 10;

    public bool m_bRestartConfirm;

    // Longer than the way to the battlefield takes after an answer that pays.
    private const float SecondsToLeaveTown = 2;

    // How long a battle's pay has waited in a town.
    private float _unshown;

    /// <summary>
    /// Asks about an interrupted battle as soon as there is a scene to ask in. The back key is no answer: whatever battle came
    /// next would end this one.
    /// </summary>
    public void Update()
    {
        var game = Game.Instance();

        // No result screen comes for it: the battle was given up, or the connection was lost in the middle of it.
        var isLeft = (m_kBattleReward.Count > 0 || SYSInfoSystem.Instance().GetBattleResultNoticeList().Count > 0)
            && game is not null && SYSSceneHelp.Instance().IsInCityScene(game.GetCurScene()) && !game.IsLoadingScene();
        _unshown = isLeft ? _unshown + FrameTime.Delta : 0;
        if (_unshown > SecondsToLeaveTown)
        {
            TellLeftPay();
        }

        if (m_bRestartConfirm && game is not null && SYSSceneHelp.Instance().IsInGameScene(game.GetCurScene())
            && !game.IsLoadingScene() && !UIManager.Instance().IsConfirmAskUIOpen())
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("WhetherToContinueTheLastFight"), OnSelectReqOk,
                OnSelectReqCancel);
        }
    }

    public void OnRestartBattle() => m_bRestartConfirm |= Heard(EGameEvent.GE_BattleRestart) is not null;

    public void OnSelectReqOk() => AnswerRestart(EBattleRestart.Continue);

    public void OnSelectReqCancel() => AnswerRestart(EBattleRestart.Abandon);

    /// <summary>The interrupted battle belongs to an activity.</summary>
    public void OnRestartBattleExtraInfo()
    {
        if (Heard(EGameEvent.GE_BattleExtraInfo) is not { intparam: [var id, ..] } heard
            || CSVActivity.Instance().GetItem(id) is not { } activity)
        {
            return;
        }

        SYSActivitySystem.Instance().RestoreBattle(id);
        if (activity.nType == RichCardActivity)
        {
            (SYSActivitySystem.Instance().GetAcivity(id) as SYSAcivityRichCard)?.OnBattleRestartUpdate(heard);
        }
    }

    /// <summary>The server didn't believe a report; what the client saw goes to those who can find out why.</summary>
    public void OnBattleException()
    {
        if (Heard(EGameEvent.GE_BattleException) is not { } heard)
        {
            return;
        }

        if (heard.intparam is not [var code, ..])
        {
            DebugEx.LogError("Param Error.");
            return;
        }

        SYSInfoSystem.Toast($"{ConstString.Lan("BattleExecption")}{code}");
        if (code == WrongVersion)
        {
            SYSInfoSystem.ToastKey("VesionError");
        }

        if (VerifyDump.Read() is var (id, win, data) && Game.Instance() is { Data.DispatchUrl: { Length: > 0 } url } game)
        {
            game.RunRoutine(Post(url, new WebForm().Add("type", "BattleExc").Add("id", id).Add("win", win).Add("data", data)));
        }
    }

    public void OnEventArenaInBattle()
    {
        if (Heard(EGameEvent.GE_ArenaInBattle) is { } heard)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("ArenaInBattle", heard.strparam?.FirstOrDefault() ?? ""));
        }
    }

    public void OnEventArenaInBattleOverTime()
    {
        if (Heard(EGameEvent.GE_ArenaInBattleOverTime) is not null)
        {
            SYSInfoSystem.ToastKey("ArenaInBattleOverTime");
        }
    }

    public void OnRecAutoFightResult()
    {
        if (Heard(EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT) is { intparam: [var outcome, ..] })
        {
            Game.Instance()?.RunRoutine(_ShowAutoFightResult(outcome == 1));
        }
    }

    public IEnumerator _ShowAutoFightResult(bool bWin)
    {
        yield return new WaitSeconds(Auto_Fight_Wait_Time);
        MessageHelper.Broadcast(MessageName.MN_AutoFightShowResult, bWin);
    }

    public void OnEndBattle()
    {
        MessageHelper.Broadcast(MessageName.MN_BattlePause, false);
        Game.Instance()?.GetBattlefield()?.ShowBattleResultUI(false, 0, 0, 0, 0, 0);
    }

    public void OnEndRecordBattle()
    {
        var from = SYSInfoSystem.Instance().GetLastScene();
        Game.Instance()?.LoadScene(from == 0 ? ELevel.LVL_Jinzhou : from, false, false, 0);
    }

    private static GameEvent? Heard(EGameEvent type) =>
        PlayerData.Instance().GetGameEvent() is { } last && last.eventtype == (int)type ? last : null;

    private void AnswerRestart(EBattleRestart answer)
    {
        m_bRestartConfirm = false;
        Game.Instance()?.GetNetMsgSender()?.Send(
            new GameEvent { eventtype = (int)EGameEvent.GE_BattleRestart, intparam = [(int)answer] },
            ProtocolType.CS_RESTARTBATTLECONFIRM);
    }

    private static IEnumerator Post(string url, WebForm form)
    {
        using var request = new HttpRequest(url, HttpRequest.RequestMethod.POST, form, PostTimeout);
        yield return request.Send();
    }
}
