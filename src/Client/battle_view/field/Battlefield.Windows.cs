using System.Collections;
using Engine;

namespace Client;

/// <summary>
/// The signal to begin, the windows after the fight, and the two stages in which the battle releases what it holds.
/// </summary>
public partial class Battlefield
{
    private const float SecondsToResult = 1;

    private SceneObject? m_kUIObejctResult;
    private SceneObject? m_kUIObjectLottery;
    private SceneObject? m_kEffectBattleStart;

    public void ShowUIEffectKaizhan()
    {
        if (m_kEffectBattleStart.OrNull() is not { } effect)
        {
            return;
        }

        if (!SYSBattleSystem.Instance().CheckNeedShowFormation())
        {
            RunRoutine(CallToArms(effect));
        }

        effect.Get<DestroySelfAfterTime>()?.m_kLeftWork += ClearBeginFightFx;
    }

    /// <summary>The armies are already on their way while the loading screen leaves.</summary>
    private static IEnumerator CallToArms(SceneObject effect)
    {
        while (Game.Instance()?.IsLoadingScene() == true)
        {
            yield return null;
        }

        effect.OrNull()?.SetActive(true);
    }

    public void ClearBeginFightFx() => m_kEffectBattleStart = null;

    public void ShowBattleResultUI(bool bWin, int nStars, int nTroopsScore, int nMiliScore, int extraStar, long damage)
    {
        SYSBattleSystem.Instance().m_kChargeData.Clear();
        m_kUIObejctResult = m_kUIObejctResult.OrNull() ?? Load("Prefab/UI_BATTLE_RESULT_Prefab");
        m_kUIObejctResult.Get<UIBattleResult>()!.ShowResult(bWin, nStars, nTroopsScore, nMiliScore, extraStar, damage);
        m_kUIObejctResult.SetActive(false);
        CallLater(nameof(ShowResultDelay), SecondsToResult);
    }

    public void ShowResultDelay()
    {
        ReleaseResourceBeforeBattleResultUI();
        if (m_kUIObejctResult.OrNull() is { Active: false } result)
        {
            UIManager.Instance().UncoverField();
            result.SetActive(true);
        }
    }

    public void PreCloseBattleResultUI() => m_kUIObejctResult.OrNull()?.SetActive(false);

    public void CloseBattleResultUI()
    {
        Drop(ref m_kUIObejctResult);
        ReleaseResourceAfterBattleResultUI();
    }

    public void ShowBattleLotteryUI()
    {
        m_kUIObjectLottery = m_kUIObjectLottery.OrNull() ?? Load("Prefab/UI_BATTLE_CARD_LOTTERY_Prefab");
        m_kUIObjectLottery.SetActive(true);
    }

    public void CloseBattleLotteryUI() => Drop(ref m_kUIObjectLottery);

    public void CloseBattleMainUI()
    {
        Scenes.Destroy(m_kUIBattlefield);
        m_kUIBattlefield = null;
    }

    /// <summary>The armies stay, to be seen behind the result; rain would fall in front of it.</summary>
    public void ReleaseResourceBeforeBattleResultUI()
    {
        WeatherMgr?.Play(WeatherManager.WeatherType.None, null);
        Drop(ref m_kFxPool);
        Drop(ref m_kSkillFxPool);
        Drop(ref m_kBuffFxManager);
        Drop(ref m_kBattleWeatherManager);
        Drop(ref m_kPassiveSkillFxManager);
        BattleEffectCtlr?.RelaseResource();
        BattleEffectCtlr = null;
        Drop(ref m_kUIPHBarMgr);
        Scenes.Destroy(m_kUIBattlefield.OrNull()?.Owner);
        m_kUIBattlefield = null;
        Drop(ref m_kEffectBattleStart);
        _arrows.DestroyPlain();
        Scenes.Destroy(m_kPathArrowScript.OrNull()?.Owner);
        m_kPathArrowScript = null;
        Memory.DropUnusedSoon();
    }

    public void ReleaseResourceAfterBattleResultUI()
    {
        Scenes.Destroy(m_kSoldrieRoot);
        Scenes.Destroy(m_kAudioRoot);
        (m_kSoldrieRoot, m_kAudioRoot) = (null, null);
        m_kWarriors?.RelaseResource();
        m_kWarriors = null;
        WeatherMgr?.Release();
        WeatherMgr = null;
        Memory.DropUnusedSoon();
    }

    private static void Drop<T>(ref T? held) where T : EngineObject
    {
        Scenes.Destroy(held);
        held = null;
    }
}
