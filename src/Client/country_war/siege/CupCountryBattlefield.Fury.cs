using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

// Strikes that interrupt the rounds, one after the other.
public partial class CupCountryBattlefield
{
    private const float EffectStays = 8;
    private const float OnGround = 2;
    private const float BeyondTheWall = 26;

    public CupCountryFuryWarriors? m_furyWarriors;
    public CupCountryFuryActions m_furyActions = new();
    public FuryAction? m_currentFuryAction;
    public float m_furyTickedTime;

    /// <summary>Reinforcements enter while the rounds go on.</summary>
    public bool m_allyProcessing;

    public void AddFuryAction(FuryAction action) => m_furyActions.AddAction(action);

    /// <summary>Answers whether the rounds wait in this frame.</summary>
    private bool _UpdateFuryState(float delta)
    {
        if (m_currentFuryAction is { } playing)
        {
            _UpdateCurrentFuryState(playing, delta);
            m_furyWarriors?.Update(delta);
            return !m_allyProcessing;
        }

        m_currentFuryAction = m_furyActions.Pop();
        if (m_currentFuryAction is not { } next)
        {
            return false;
        }

        _EnterFuryState(next);
        return true;
    }

    private void _EnterFuryState(FuryAction action)
    {
        if (action._furyType == FuryAction.Reinforcements)
        {
            if (CupCountryConfig.S_SIDE == ESide.SIDE_Red)
            {
                SiegeNotices.Tell("Object06", "Notice06", "ReinforcementsEnter0", 2);
            }

            foreach (var index in action._newIndex)
            {
                MessageHelper.Broadcast(MessageName.MN_CC_FuryState, action._furyType, (int)ESide.SIDE_Blue, index);
                GetWarriorByIndex(ESide.SIDE_Blue, index)?.SetForceLOD0(true);
            }

            SiegeSound.Play(m_audio, "Reinforcements");
            m_cameraCtrl?.ActivateFocusOnTarget2(action._bornPos, action._bornPos.Y + 15);
            OpenDoor(action._bornPos, false);
        }
        else if (m_furyWarriors is null)
        {
            m_furyWarriors = new CupCountryFuryWarriors();
            m_furyWarriors.Initialize(action._furyType, action._damages.Values.Sum() / 4);
            MessageHelper.Broadcast(MessageName.MN_CC_FuryState, action._furyType, (int)action._miliSide, -1);
            SiegeSound.Play(m_audio, action._furyType == FuryAction.ArrowRain ? "ArrowSkill" : "StoneSkill");
        }
    }

    private void _UpdateCurrentFuryState(FuryAction action, float delta)
    {
        m_furyTickedTime += delta;
        switch (action._furyType, m_furyTickedTime)
        {
            case (FuryAction.ArrowRain, > 5):
                m_cameraCtrl?.ActivateNormal(false);
                End();
                break;
            case (FuryAction.ArrowRain, > 3) when m_furyWarriors is not null:
                DropFuryWarriors();
                Rain(action);
                break;
            case (FuryAction.Volley, > 7):
                if (m_furyWarriors is not null)
                {
                    DropFuryWarriors();
                    m_cameraCtrl?.ActivateNormal(false);
                }

                End();
                break;
            case (FuryAction.Volley, > 5) when action._damages.Count > 0:
                Strike(action);
                action._damages.Clear();
                Show("Fx/Guozhan/Fx_Toushi_Broken_prefab");
                break;
            case (FuryAction.Reinforcements, > 8):
                m_audio.OrNull()?.Stop();
                action._newIndex.ForEach(index => GetWarriorByIndex(ESide.SIDE_Blue, index)?.SetForceLOD0(false));
                CloseDoor(action._bornPos);
                m_allyProcessing = false;
                End();
                break;
            case (FuryAction.Reinforcements, > 2):
                m_allyProcessing = true;
                break;
        }
    }

    private static SceneObject? Show(string effect)
    {
        var made = ResourceMgr.SyncLoadResource(effect, true, false);
        Scenes.Destroy(made, EffectStays);
        return made;
    }

    private void End() => (m_furyTickedTime, m_currentFuryAction) = (0, null);

    private void DropFuryWarriors()
    {
        m_furyWarriors?.Fini();
        m_furyWarriors = null;
    }

    // The arrows are seen to fall on one of those whom they hit, if possible on one who stands on the ground.
    private void Rain(FuryAction action)
    {
        var effect = Show("Fx/Guozhan/Fx_ArrowRain_Prefab");
        var target = m_kWarriors?.GetMilitary(Other(action._miliSide))?.GetWarriors()
            .Find(static troop => !troop.IsDead() && troop.GetWarriorPosition().Y <= OnGround && Chance.Value < 0.5f);
        var place = target?.GetWarriorPosition()
            ?? (CupCountryConfig.S_IS_CITYWALL ? new Vector3(20, 0, 0) : new Vector3(580, 0, 160));
        if (effect != null)
        {
            effect.Transform.Position = place;
        }

        // Whoever looks out over the wall sees only what is further from its foot.
        var seen = CupCountryConfig.S_IS_CITYWALL && CupCountryConfig.S_SIDE == ESide.SIDE_Blue
            ? place with { X = MathF.Max(place.X, BeyondTheWall) }
            : place;
        m_cameraCtrl?.ActivateFocusOnTarget2(seen, place.Y + 35);
        Strike(action);
        if (target is null)
        {
            Scenes.Destroy(effect);
        }
    }

    private void Strike(FuryAction action)
    {
        foreach (var (index, damage) in action._damages)
        {
            GetWarriorByIndex(Other(action._miliSide), index)?.SetDamage(damage);
        }
    }

    private static ESide Other(ESide side) => side == ESide.SIDE_Red ? ESide.SIDE_Blue : ESide.SIDE_Red;
}
