using System.Collections;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Somebody in the city who can be tapped. One who belongs to an activity is there while it is open.</summary>
public class CP_ConversationNpc : Component
{
    /// <summary>Keeps asking while the person himself is hidden.</summary>
    public class UpdateCtr : Component
    {
        public Action? voidDelegate;

        protected override void OnFirstFrame() => RunRoutine(Ask());

        private IEnumerator Ask()
        {
            while (true)
            {
                voidDelegate?.Invoke();
                yield return new WaitSeconds(1);
            }
        }
    }

    [Layout(Optional = true)] public int m_nNpcId;
    public CSVNPC.Item? m_kCSVNPCItem;
    public CapsuleCollider? trigger;
    public SceneObject? m_kObjParent;
    public UINpcTalkControl.NpcTalkData talkData;
    public UINpcTalkControl? talkCtrl;

    /// <summary>People are small under a finger, so the area reaches well over their heads.</summary>
    private const float TapHeight = 3.5f;

    private bool IsOfActivity => m_kCSVNPCItem is { iType: (int)ENPCTYPE.EActivityNPC, nActivityID: > 0 };

    public void RefreshNPC()
    {
        if (IsOfActivity)
        {
            Owner.SetActive(SYSActivitySystem.Instance().IsActivtiyOpen(m_kCSVNPCItem!.nActivityID));
        }
    }

    public void GlobalBossCheck()
    {
        if (SYSGlobalBossSystem.Instance().HasOpen() && SYSGlobalBossSystem.Instance().TryAddNpc($"{m_nNpcId}", ref talkData))
        {
            talkCtrl = Owner.GetOrAdd<UINpcTalkControl>();
            talkCtrl.SetData(talkData);
        }
    }

    protected override void OnCreated()
    {
        trigger = Owner.Get<CapsuleCollider>();
        m_kCSVNPCItem = CSVNPC.Instance().GetItem(m_nNpcId);
        if (m_kCSVNPCItem is null)
        {
            return;
        }

        if (trigger == null)
        {
            trigger = Owner.Add<CapsuleCollider>();
        }

        float size = 1 / Transform.LocalScale.X;
        (trigger.Radius, trigger.Height, trigger.Centre) = (0.5f * size, 1.7f * size, new Vector3(0, 0.9f * size, 0));
        if (m_kCSVNPCItem.nFunction == -1)
        {
            trigger.Enabled = false;
        }
        else
        {
            trigger.Height *= TapHeight;
        }
    }

    protected override void OnFirstFrame()
    {
        if (IsOfActivity)
        {
            m_kObjParent = new SceneObject("NpcHolder");
            m_kObjParent.Transform.SetParent(Transform.Parent);
            Transform.SetParent(m_kObjParent.Transform);
            m_kObjParent.Add<UpdateCtr>().voidDelegate += RefreshNPC;
        }

        GlobalBossCheck();
    }
}
