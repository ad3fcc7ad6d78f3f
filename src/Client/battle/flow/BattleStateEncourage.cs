using System.Numerics;
using Engine;
using Shared;
using TVG;
using Widgets;
using static Client.UIBattlefield;

namespace Client;

/// <summary>Before the fight: the formations light up under the troops, and the lord's words raise their morale.</summary>
public class BattleStateEncourage(FSMControl kControl) : BattleState(StateID.BT_SID_ENCOURAGE, kControl)
{
    private const float PlainSeconds = 5;
    private const float FormationSeconds = 3.5f;
    private const float ShortestOwnSeconds = 0.1f;
    private const float GlideRate = 5;
    private const float NearEnough = 0.1f;
    private const float EnemyVolume = 0.8f;

    /// <summary>Where the camera goes, seen from the red formation's effect, and how it looks from there.</summary>
    private static readonly Vector3 targetV3 = new(-26.6f, 26.6f, -33.6f);
    private static readonly Vector3 _closeView = new(24, 36, 0);

    private float keepTime = PlainSeconds;
    private float m_fTick;
    private bool m_bGoToNextState;
    private Vector3 newPos = Vector3.One;
    private Camera? main;
    private Camera? uiCamera;
    private int curMask;
    private int mainMask;

    private static UIBattlefield? Hud() => GetBattlefield()?.m_kUIBattlefield.OrNull();

    public override void Enter()
    {
        var (withFormation, morale) = (Battle.CheckNeedShowFormation(), (int)Battle.m_fEncourageMoral);
        keepTime = withFormation ? FormationSeconds : PlainSeconds;
        main = Camera.Main;
        newPos = main.OrNull()?.Transform.Position ?? newPos;
        if (withFormation)
        {
            ShowFormations();
        }

        if (morale > 0)
        {
            Hud()?.ShowEncourageRoot(true, morale, false, withFormation ? EncourageType.Formation : EncourageType.Normal);
        }

        Hud()?.ShowSkillCastBtnRoot(false);
        Hud()?.ShowWarriorsBtnRoot(false);
        GetBattlefield()?.GetWarriors()?.SetMorale(ESide.SIDE_Red, LogicDllInterface.GetMorale((int)ESide.SIDE_Red));
        Hud()?.ShowMoraleBar(true);
        m_bGoToNextState = !withFormation && morale <= 0;
        GetBattlefield()?.GetAudioLogic()?.Play();
    }

    public override void Update(float fDelta)
    {
        m_fTick += fDelta;
        if (!m_bGoToNextState && main.OrNull()?.Transform is { } camera)
        {
            var left = Vector3.Abs(newPos - camera.Position);
            var isFar = MathF.Max(left.X, MathF.Max(left.Y, left.Z)) > NearEnough;
            camera.Position = isFar ? Vector3.Lerp(camera.Position, newPos, MathF.Min(1, fDelta * GlideRate)) : newPos;
        }

        m_bGoToNextState |= m_fTick > keepTime;
    }

    public override StateID CheckTransitions() => m_bGoToNextState ? StateID.BT_SID_FIGHTING : m_eID;

    public override void Exit()
    {
        if (Hud() is { } hud)
        {
            hud.ShowEncourageRoot(false, 0, true, EncourageType.Normal);
            hud.ShowSkillCastBtnRoot(true);
            hud.bFlagFirstShowBtn = true;
            hud.ShowWarriorsBtnRoot(true);
        }

        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Battle_Formation_Art_Panel);
        Release();
    }

    /// <summary>The UI camera outlives the scene, so it gets its layers back in any case.</summary>
    public override void Release()
    {
        if (mainMask != 0)
        {
            main.OrNull()?.LayerMask = mainMask;
        }

        if (curMask != 0)
        {
            uiCamera.OrNull()?.LayerMask = curMask;
        }

        (mainMask, curMask) = (0, 0);
    }

    private void ShowFormations()
    {
        var (red, blue) = (BattleStateFormation.FormationOf(ESide.SIDE_Red)!, BattleStateFormation.FormationOf(ESide.SIDE_Blue));
        keepTime = red.fStateTime > ShortestOwnSeconds ? red.fStateTime : keepTime;
        if (ShowEffect(ESide.SIDE_Red, red, AUDIO_TYPE.AT_BatFormationRed, 1) is { } effect && main != null)
        {
            main.Transform.Euler = _closeView;
            newPos = effect.PointToWorld(targetV3);
        }

        if (red.bFullScreenFx)
        {
            ShowArt(red);
        }

        if (blue is { bFullScreenFx: false })
        {
            ShowEffect(ESide.SIDE_Blue, blue, AUDIO_TYPE.AT_BatFormationBlue, EnemyVolume)?.Turn(new Vector3(0, 180, 0));
        }
    }

    private static Transform? ShowEffect(ESide side, CSVBattleFormation.Item formation, AUDIO_TYPE channel, float volume)
    {
        if (formation.strAudioPath.Length > 0)
        {
            AudioPlayer.Play(channel, formation.strAudioPath, false, volume, null);
        }

        if (Battle.GetOnFormationWarrior(side) is not { } leader
            || ResourceMgr.SyncLoadResource(formation.strBattleEffect, true, false) is not { } effect)
        {
            return null;
        }

        effect.Transform.LocalPosition = new Vector3(leader.fStartPosX, 0, leader.fStartPosY);
        return effect.Transform;
    }

    private void ShowArt(CSVBattleFormation.Item formation)
    {
        uiCamera = Game.Instance()?.UiCamera.OrNull()?.Get<Camera>();
        (curMask, mainMask) = (uiCamera.OrNull()?.LayerMask ?? 0, main.OrNull()?.LayerMask ?? 0);
        uiCamera.OrNull()?.LayerMask = 1 << Layers.NewUI1;
        main.OrNull()?.LayerMask = 0;
        var artTitle = UIManager.Instance().ShowUI(FULLSCREENUI.UI_Battle_Formation_Art_Panel, 0, 0);
        artTitle?.SetLayerBelow(Layers.NewUI1);
        MotorTools.FindChild(artTitle, "UIRoot/Label_Title")?.Get<UILabel>()?.text = formation.strArtName;
        if (MotorTools.FindChild(artTitle, "UIRoot/Tex_Desc")?.Get<UIPicture>() is { } picture)
        {
            BattlePictures.Load(picture, formation.strArtDesc);
            picture.TakeOwnSize();
        }
    }
}
