using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>A soft shadow under a figure, drawn by the shadow pool.</summary>
public class FakeShadow : Component
{
    public ShadowPool? m_kShadowPool;
    public ShadowPool.SHADOWTYPE m_eShadowType;

    /// <summary>Shown while the figure has a buff.</summary>
    [Layout(Optional = true)] public SceneObject? m_kBuffFx;

    private int _slot = ShadowPool.INVALID_SHADOW_ID;
    private int _cell;
    private float _radius = ShadowPool.SHADOW_RADIUS;
    private (Vector3 Ld, Vector3 Rd, Vector3 Ru, Vector3 Lu)? _corners;
    private ShadowPool.ShadowMaterial _material;
    private Vector3 _baseScale = Vector3.One;

    public T_BattleWarriorData? Warrior { get; private set; }

    private ShadowPool? Pool => m_kShadowPool = m_kShadowPool.OrNull() ?? Game.Instance()?.GetShadowPool();

    /// <summary>Gives the shadow the shape of an arm.</summary>
    public void SetMiliType(EMiliType miliType)
    {
        _cell = (int)CSVUtility.GetModelType(miliType);
        ShowShadow();
        Pool.OrNull()?.ResetUV(_cell, _slot);
    }

    /// <summary>The buff of a fighter in the war shows in its size and its effect.</summary>
    public void SetData(T_BattleWarriorData kPlayerData)
    {
        Warrior = kPlayerData;
        var nBuffId = kPlayerData.m_iBuffId;
        m_kBuffFx.OrNull()?.SetActive(nBuffId != 0);
        var factor = nBuffId != 0 && CSVGlobalBuff.Instance().GetItem((int)nBuffId) is { } buff ? buff.fModelFactor : 1;
        Transform.LocalScale = _baseScale * factor;
    }

    public void SetRadius(float radius) => _radius = radius;

    /// <summary>Lays the shadow on four corners in place of a square under the feet.</summary>
    public void SetPositions(Vector3 ld, Vector3 rd, Vector3 ru, Vector3 lu) => _corners = (ld, rd, ru, lu);

    public void ShowShadow()
    {
        if (_slot == ShadowPool.INVALID_SHADOW_ID && Pool.OrNull() is { } pool)
        {
            _slot = pool.ApplyShadow(_cell);
            _material = pool.m_eMtlType;
        }
    }

    public void HideShadow()
    {
        m_kShadowPool.OrNull()?.ReleaseShadow(_slot);
        _slot = ShadowPool.INVALID_SHADOW_ID;
    }

    public void SetActive(bool active) => Owner.SetActive(active);

    protected override void OnCreated() => _baseScale = Transform.LocalScale;

    protected override void OnSwitchedOn() => ShowShadow();

    protected override void OnSwitchedOff() => HideShadow();

    protected override void OnEveryFrame()
    {
        if (_slot == ShadowPool.INVALID_SHADOW_ID || Pool.OrNull() is not { } pool)
        {
            return;
        }

        if (_material != pool.m_eMtlType)
        {
            _material = pool.m_eMtlType;
            pool.ResetUV(_cell, _slot);
        }

        if (_corners is { } at)
        {
            pool.UpdateShadowPosition(_slot, at.Ld, at.Rd, at.Ru, at.Lu, m_eShadowType);
        }
        else
        {
            pool.UpdateShadowPosition(_slot, Transform.Position, m_eShadowType, _radius);
        }
    }
}
