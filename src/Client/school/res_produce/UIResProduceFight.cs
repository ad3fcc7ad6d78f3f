using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.EBattleType;

namespace Client;

/// <summary>Somebody whom the player can plunder: his generals, and what there is to get.</summary>
public class UIResProduceFight : Component
{
    public const int Max_Warriors_Count = 5;

    private const int QuestionDepth = 9;
    private const int ManyRewards = 1001;
    private const int NameSets = 5;

    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanli;
    [Layout] public UILabel m_kLabNeedCardSoul;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnChangeTarget;
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public SceneObject m_kObjTask;
    [Layout] public UIGridBox m_kTaskGrid;

    /// <summary>Over a player, and over a camp.</summary>
    [Layout] public SceneObject m_kObjTitle1;
    [Layout] public SceneObject m_kObjTitle2;

    private readonly List<UIResIcon> m_kListResIcon = [];
    private readonly List<UIPortraitById> m_kHeadList = [];
    private readonly List<int> mPlayerRebelFateSkill = [];

    /// <summary>The match, or the level of the camp.</summary>
    private int m_iReqID;
    private EBattleType m_eType;

    private static SCPvPInfo? Target => SysResProduce.Target;

    public void SetData()
    {
        UIResProduce.Guide(GUIDE_TYPE.GT_PLUNDER, Owner);
        if (Target is not { } target)
        {
            return;
        }

        m_eType = (EBattleType)target.battleType;
        var isCamp = m_eType == EBT_PlunderPVEBattle;
        m_kObjTitle1.SetActive(!isCamp);
        m_kObjTitle2.SetActive(isCamp);
        if (isCamp)
        {
            RefreshNPCUI(target.ntargetplayerid);
        }
        else
        {
            RefreshPlayerUI();
        }

        Owner.SetActive(true);
    }

    public void RefreshNPCUI(int nLevelId)
    {
        if (CSVLevel.Instance().GetItem(nLevelId) is not { } level)
        {
            return;
        }

        m_iReqID = nLevelId;
        m_kLabZhanli.text = ConstString.LanFormat("UI_ResProduceNotice36", SYSLevelSystem.Instance().GetLevelNPCZhanli(nLevelId));
        m_kLabName.text =
            $"[fed655]{level.strSectionName}{(SYSServerSystem.Instance().BeConnectLan ? $"  DebugEx:{nLevelId}" : "")}";
        int[] warriors = [level.nWarrior0, level.nWarrior1, level.nWarrior2, level.nWarrior3, level.nWarrior4];
        ShowHeads((place, head) =>
        {
            var warrior = CSVLevelWarriors.Instance().GetItem(warriors[place]);
            if (warriors[place] != 0 && warrior is not null)
            {
                head.SetFakeCard(warrior.nQuality, warrior.strSprite, warrior.nSkill);
            }

            return warriors[place] != 0;
        });
        ShowLoot(SYSLevelSystem.Instance().GetLevelReward(nLevelId), ManyRewards);
    }

    public void RefreshPlayerUI()
    {
        if (Target is not { } target)
        {
            return;
        }

        m_iReqID = target.nid;
        m_kLabZhanli.text = ConstString.LanFormat("UI_ResProduceNotice36",
            (target.force + target.intelligence + target.troops) * 2);

        // A player without a name gets one, and keeps it.
        target.strName = string.IsNullOrEmpty(target.strName)
            ? SYSNameSystem.Instance().FullName(Chance.Range(1, NameSets + 1))
            : target.strName;
        m_kLabName.text = ConstString.LanFormat("PlunderNameFormat", target.strName, ConstString.Lan("ResourceProduce"));
        mPlayerRebelFateSkill.Clear();
        ShowHeads((place, head) => target.kWarriorInfo?.ElementAtOrDefault(place) is { } warrior && Show(head, warrior));

        List<ResData> loot = [SYSInfoSystem.Instance().SetNewResData(ERewardType.RT_CardSoul, 0, 0, target.resourcevalue)];
        var errand = target.targetPlunderInfo;
        loot.AddRange(errand is null ? [] : UIResProduce.Manor.GetTaskRewardById(errand.csvTaskId, SysResProduce.Full));
        ShowLoot(loot, errand is { maxLevel: not 0 } ? errand.maxLevel + 1 : ManyRewards);
        m_kObjTask.SetActive(true);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnClose();
        UIEventListener.Get(m_kBtnChangeTarget).onClick = _ => OnChangeTarget();
        UIEventListener.Get(m_kBtnFight).onClick = _ => OnFight();
    }

    private void OnClose() => Owner.SetActive(false);

    private static void OnChangeTarget()
    {
        var price = UIResProduce.Manor.GetFightPayRes();
        if (!UICost.CanPay(new Reward(ERewardType.RT_CardSoul, 0, price)))
        {
            return;
        }

        UIManager.Instance().SetDepth(
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UT_ResProduce11", price), DoChangeTarget, null),
            QuestionDepth);
    }

    private static void DoChangeTarget() => UIResProduce.Manor.OnReqFindTarget();

    private void OnFight()
    {
        if (m_eType != EBT_PlunderPVEBattle && SysResProduce.State is { } own
            && Estates.IsProtected(own, (long)UT_TimeSystem.Instance().GetServerTime()))
        {
            UIManager.Instance().SetDepth(
                UIManager.Instance().AskBeforeLoss(ConstString.Lan("Estate_EndsProtection"), FormUp, null), QuestionDepth);
        }
        else
        {
            FormUp();
        }
    }

    private void FormUp()
    {
        if (Target is not { } target || SYSBuzhen.Instance().AsksBeforeOther(FormUp))
        {
            return;
        }

        var formation = SYSBuzhen.Instance();
        formation.EnterBuzhenScene(m_eType, m_iReqID, false, false, false, 0);
        if (m_eType == EBT_PlunderPVEBattle)
        {
            formation.SetBuzhenDataHead(ESide.SIDE_Blue, CSVLevel.Instance().GetItem(m_iReqID)?.strSectionName ?? "",
                SYSLevelSystem.Instance().GetLevelWarriors(m_iReqID), null, 0, null);
            return;
        }

        var warriors = (target.kWarriorInfo ?? []).FindAll(static warrior => warrior.csvcardid > 0);
        formation.SetBuzhenDataHead(ESide.SIDE_Blue, target.strName ?? "",
            warriors.ConvertAll(static warrior => warrior.csvcardid),
            [.. warriors.Select(static warrior => warrior.kTroopInfo).OfType<OneCard>().Select(static card => card.cardSkinId)],
            -1, mPlayerRebelFateSkill);
    }

    private bool Show(UIPortraitById head, SPvPWarriorInfo warrior)
    {
        if (warrior.kTroopInfo is { cardID: > 0 } record)
        {
            var card = SYSCardSystem.ParseOneCardFromProto(record)!;
            card.SetRebelFateSkill(record.schoolSkillId);
            head.SetCard(card);
            mPlayerRebelFateSkill.Add(card.GetRebelFateSkill());
        }
        else
        {
            head.SetId(warrior.csvcardid, 0, warrior.kTroopInfo?.rebelFateTalent, warrior.kTroopInfo?.cardSkinId ?? 0);
        }

        return true;
    }

    private void ShowHeads(Func<int, UIPortraitById, bool> show)
    {
        while (m_kHeadList.Count < Max_Warriors_Count)
        {
            var head = UICardFactory.PortraitIn(m_kGrid.Owner);
            head.Transform.LocalScale = new System.Numerics.Vector3(0.8f);
            m_kHeadList.Add(head);
        }

        foreach (var (place, head) in m_kHeadList.Index())
        {
            head.Owner.SetActive(show(place, head));
        }

        m_kGrid.Reposition();
    }

    private void ShowLoot(List<ResData> loot, int most)
    {
        EstateLook.ShowRewards(m_kListResIcon, m_kTaskGrid, [.. loot.Take(most)], 0.7f);
        m_kLabNeedCardSoul.text = $"{UIResProduce.Manor.GetFightPayRes():N0}";
    }
}
