using Engine;

namespace Client;

/// <summary>Switches the battle scene between formation and fight, behind a folding screen.</summary>
public class BattleManage : Component
{
    [Layout] public Battlefield m_kBattleField = null!;
    [Layout] public BattleBuzhen m_kBattleBuzhen = null!;

    private ScreenOverlayEx? m_kScreenEffect;
    private int m_nTroopsDirtyFlag;

    private static int TroopsVersion => PlayerData.Changes(DataTypeIndex.DTI_Troops);

    public void EnterBattlefieldFromBuzhen()
    {
        if (m_kBattleBuzhen != null)
        {
            m_kBattleBuzhen.Clear(false);
            m_kBattleBuzhen.Owner.SetActive(false);
        }

        m_kBattleField.Owner.SetActive(true);
    }

    public void PlayScreenEffect(bool bForward) => m_kScreenEffect.OrNull()?.PlayAni(bForward);

    protected override void OnCreated()
    {
        m_nTroopsDirtyFlag = TroopsVersion;
        m_kBattleField.Owner.SetActive(false);
        m_kBattleBuzhen.Owner.SetActive(false);
        this.Listen(MessageName.MN_EnterbattleFromBuzhen, EnterBattlefieldFromBuzhen);
        this.Listen<bool>(MessageName.MN_PlayScreenEffect, PlayScreenEffect);
    }

    protected override void OnFirstFrame()
    {
        if (SYSBuzhen.Instance().HasBuzhenData())
        {
            m_kScreenEffect = Battlefield.Load("Prefab/UI_ScreenEffect_Prefab").Get<ScreenOverlayEx>();
            m_kBattleBuzhen.Owner.SetActive(true);
        }
        else
        {
            m_kBattleField.Owner.SetActive(true);
        }
    }

    protected override void OnEveryFrame()
    {
        var formsUp = m_kBattleBuzhen.OrNull() is { Owner.Active: true } field && !field.IsBuzhenFinished();
        if (formsUp && m_nTroopsDirtyFlag != TroopsVersion && UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Buzhen_New, true))
        {
            m_nTroopsDirtyFlag = TroopsVersion;
            SYSBuzhen.Instance().RefreshBuzhenData();
            Game.Instance()!.GetBattleBuzhen()?.ResetTroopPlan();
        }
    }
}
