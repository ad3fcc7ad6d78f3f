using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A drill duel leaves only so much time to form up, and then counts down to the fight.</summary>
public partial class UIBuzhenNew
{
    // Seconds for the fight to begin once its room has ended.
    private const float WaitsWithoutRoom = 5;

    [Layout] public SceneObject m_kKungfuFightBtn;
    [Layout] public SceneObject m_kPanelKungfuGO;
    [Layout] public UISprite m_kRemainingTimeTensSprite;
    [Layout] public UISprite m_kRemainingTimeUnitsSprite;
    [Layout] public SceneObject m_kLabConfirmGO;
    [Layout] public SceneObject m_kWaitingMaskGO;
    [Layout] public UILabel m_kLabWaitingTip;

    /// <summary>From five seconds down to one.</summary>
    [Layout] public SceneObject[] m_kWaitingCountDownGo = [];

    private float m_fRemainingTime;
    private float m_fRemainingWaitingTime;
    private float _withoutRoom;
    private bool _timeIsUp;

    private bool IsDrill => m_eBattleType == EBattleType.EBT_Kungfu;

    private bool IsDuel => IsDrill && SYSYanwuBuzhen.Instance().GetMode() != YanwuBuzhenMode.AwayFighting;

    protected void OnDrillConfirm()
    {
        WaitForDuel("UI_Kungfu_Save_BuZhen_Tip03");
        SYSKungfuSystem.Instance().SendBuZhenFinishRequest();
    }

    private void SetUpDrill()
    {
        m_kPanelKungfuGO.SetActive(IsDuel);
        m_kKungfuFightBtn.SetActive(IsDuel);
        if (!IsDrill)
        {
            return;
        }

        m_kFightBtn.SetActive(false);
        m_kBtnSave.SetActive(!IsDuel);
        m_kBtnClose.SetActive(!IsDuel);
        var duel = SYSYanwuBuzhen.Instance().GetPendingFightInfo();
        (m_fRemainingTime, m_fRemainingWaitingTime) = (duel?.BuzhenDuringTime ?? 0, duel?.BuzhenWaitingTime ?? 0);
    }

    private void UpdateDrill()
    {
        if (IsDrill && !SYSKungfuSystem.Instance().GetOpenFlag() && Formation.HasBuzhenData())
        {
            close();
        }
        else if (IsDuel && IsCalledOff())
        {
            SYSInfoSystem.ToastKey("Drill_CalledOff");
            close();
        }
        else if (IsDuel && m_fRemainingTime > 0)
        {
            m_fRemainingTime -= FrameTime.Delta;
            ShowSeconds((int)MathF.Round(MathF.Max(0, m_fRemainingTime)));
            m_kLabConfirmGO.SetActive(SYSKungfuSystem.Instance().GetEnemyFinishBuZhen());
        }
        else if (IsDuel && !_timeIsUp)
        {
            _timeIsUp = true;
            WaitForDuel("UI_YanwuLetUsFighting");
            m_kPanelKungfuGO.SetActive(false);
            m_kBtnSkill.SetActive(false);
        }
        else if (IsDuel)
        {
            m_fRemainingWaitingTime -= FrameTime.Delta;
            foreach (var (index, number) in m_kWaitingCountDownGo.Index())
            {
                number.SetActive(index == m_kWaitingCountDownGo.Length - (int)MathF.Round(m_fRemainingWaitingTime));
            }
        }
    }

    // A stop of the server ends the room without a fight.
    private bool IsCalledOff()
    {
        var goesOn = SYSKungfuSystem.Instance().m_kKungfuInfo?.kRoom is not null || Game.Instance()!.IsLoadingScene();
        _withoutRoom = goesOn ? 0 : _withoutRoom + FrameTime.Delta;
        return _withoutRoom > WaitsWithoutRoom && Formation.HasBuzhenData();
    }

    private void ShowSeconds(int seconds)
    {
        m_kRemainingTimeTensSprite.Sprite = (seconds / 10 % 10).ToString(CultureInfo.InvariantCulture);
        m_kRemainingTimeUnitsSprite.Sprite = (seconds % 10).ToString(CultureInfo.InvariantCulture);
    }

    private void WaitForDuel(string text)
    {
        SaveBattleTroop();
        Freeze();
        m_kLabWaitingTip.text = ConstString.Lan(text);
        m_kWaitingMaskGO.SetActive(true);
    }
}
