using Engine;
using Shared;
using Widgets;
using static System.FormattableString;

namespace Client;

// Speed, automatic casting, and the value that the bars show.
public partial class UIBattlefield
{
    private static readonly Dictionary<int, float> timeScaleRateDic = new() { [1] = 1, [2] = 2 };

    [Layout] public SceneObject m_kAutoBtn;
    [Layout] public UILabel m_kLabAutoType;

    /// <summary>Two lights that circle the switch while it is on.</summary>
    [Layout] public SceneObject m_kAniRotation1;
    [Layout] public SceneObject m_kAniRotation2;
    [Layout] public UISprite[] m_kSprAttrChangeList = [];
    [Layout] public SceneObject m_kSwitchTimeSpeed;
    [Layout] public UILabel m_kLabTimeSpeed;

    private int timeScaleLevel = 1;
    private float timeScaleLogin;

    public string GetBattleAttrTypeSprite() => Battle.GetBattleAttrType() == EBattleAttrType.EBAT_Wu ? "bt_Attr1" : "bt_Attr2";

    protected void OnSwitchTimeScale() => changeTimeSpeed(timeScaleLevel + 1);

    protected void OnChangeAttr() => Battle.SetBattleAttrType();

    protected void OnAutoClick()
    {
        if (Battle.GetModeRunning(EDllRunMode.RM_MANUAL))
        {
            Battle.SwitchAuto(true);
            LogicDllInterface.SetPlayerManual((int)ESide.SIDE_Red, Battle.GetAuto(true) ? 1 : 0);
        }
    }

    private void InitSwitches()
    {
        timeScaleLogin = FrameTime.Scale;
        WhenDestroyed(() => FrameTime.Scale = timeScaleLogin);
        m_kSwitchTimeSpeed.SetActive(SYSInfoSystem.Instance().IsOpened((int)ELimitIndex.LI_Battle_Speed, true));
        if (m_kSwitchTimeSpeed.Active)
        {
            changeTimeSpeed(Battle.BattleSpeedLevel);
        }

        this.Watch(() => Battle.GetAuto(true), RefreshAutoState);
        this.Watch(Battle.GetBattleAttrType,
            () => Array.ForEach(m_kSprAttrChangeList, sprite => sprite.Sprite = GetBattleAttrTypeSprite()));
    }

    // The next battle starts at the speed that this one had.
    private void changeTimeSpeed(int target)
    {
        Battle.BattleSpeedLevel = timeScaleLevel = timeScaleRateDic.ContainsKey(target) ? target : 1;
        FrameTime.Scale = timeScaleLogin * timeScaleRateDic[timeScaleLevel];
        m_kLabTimeSpeed.text = Invariant($"x{timeScaleRateDic[timeScaleLevel]}");
    }

    private void RefreshAutoState()
    {
        var auto = Battle.GetAuto(true);
        m_kLabAutoType.text = ConstString.Lan(auto ? "UI_BattleInfo03" : "UI_BattleInfo02");
        m_kAniRotation1.SetActive(auto);
        m_kAniRotation2.SetActive(auto);
    }
}
