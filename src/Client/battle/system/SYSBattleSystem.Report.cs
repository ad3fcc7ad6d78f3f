using Shared;
using velmorprotocol;

namespace Client;

// The end of a battle: its outcome, the report to the server and the rewards that answer it.
public partial class SYSBattleSystem
{
    public bool m_bWin;
    public int m_iGetStars;
    public int m_iMyHitNum;
    public int m_iTargetHitNum;

    private readonly List<ResData> m_kBattleReward = [];
    private ResData? m_kGlobalBossReward;
    private int m_nWinStateDirtyflag;

    public void UpdateBattleState()
    {
        LogicDllInterface.GetBattleStars(out var stars, out _, out _);
        m_bWin = LogicDllInterface.GetRedSideWin() == 1 || SYSBuzhen.Instance().IsGlobalBosslevel();
        m_iGetStars = stars + LogicDllInterface.GetExtraStar(false);
        m_iMyHitNum = LogicDllInterface.GetDrumHits(Red);
        m_iTargetHitNum = LogicDllInterface.GetDrumHits(Blue);
        m_nWinStateDirtyflag++;
    }

    public int GetWinStateDirtyflag() => m_nWinStateDirtyflag;

    /// <param name="bEndBattle">The player gave up.</param>
    public void SendRealBattleInfo(bool bEndBattle)
    {
        // The server has fought these itself.
        if (m_iBattleType == (int)EBattleType.EBT_TopArena && m_kBattleData is not null)
        {
            m_kBattleData.runmode = (int)EDllRunMode.RM_REPLAY;
        }

        if (IsTeamBattleType(-1) || m_bDemon || GetModeRunning(EDllRunMode.RM_REPLAY) || m_kSCBattleInfo is not { } info)
        {
            return;
        }

        FillRealBattleData(info, m_kRecordData);
        FillRealBattleData(info, info.battledata);
        info.bWin &= !bEndBattle;
        if (SYSBuzhen.Instance().IsGlobalBosslevel())
        {
            long damage = 0;
            GetBattleStarAndDamage(out info.iGetStar, ref damage, false, 0);
            info.bWin = false;
            (info.iparam ??= []).Add(SYSBuzhen.Instance().GetGlobalBossCityId());
        }

        Game.Instance()?.GetNetMsgSender()?.Send(info, ProtocolType.CS_REAL_BATTLE_INFO);
    }

    /// <summary>Writes down who cast when, which with the seed is all that a replay needs.</summary>
    public void FillRealBattleData(BattleInfo kBattleInfo, BattleData? battledata)
    {
        if (battledata is not { attack: { } attack, defence: { } defence })
        {
            return;
        }

        (attack.skillQueue, attack.hitnum) = (CastsOf(Red), LogicDllInterface.GetDrumHits(Red));
        (defence.skillQueue, defence.hitnum) = (CastsOf(Blue), LogicDllInterface.GetDrumHits(Blue));
        battledata.npc?.skillQueue = CastsOf(Neutral);
        kBattleInfo.iround = LogicDllInterface.GetCurResolvedRound();
        kBattleInfo.bWin = battledata.fromwin = LogicDllInterface.GetRedSideWin() == 1;
        kBattleInfo.iGetStar = m_iGetStars;
    }

    /// <summary>The player gives up. A battle that is decided stays as it is.</summary>
    public void OnReqEndBattle(EBattleType eType)
    {
        if (LogicDllInterface.GetBattleFinished() == 0)
        {
            SendRealBattleInfo(true);
            LogicDllInterface.SetBlueSideWin();
        }
    }

    /// <summary>Against the world boss the damage earns the stars, five over all tiers.</summary>
    public void GetBattleStarAndDamage(out int star, ref long damage, bool setReward, int nController)
    {
        damage += DamageOf(nController, true);
        star = CSVGlobalBossAward.Instance().StarsOf(damage);
        if (setReward && CSVGlobalBossAward.Instance().PrizeOf(damage) is { } prize)
        {
            m_kGlobalBossReward = SYSInfoSystem.Instance().FillResData(prize);
        }
    }

    /// <summary>What one seat of an anniversary team is credited with.</summary>
    public void GetAllDamage(ref long damage, int nController)
    {
        damage += DamageOf(nController, false);
        if (CSVAnniverSaryTeam.Instance().GetItem(1) is { } team)
        {
            damage = (long)(damage * team.fDamageCoefficient);
        }
    }

    /// <summary>The highest tier reached, counted from 1; 0 for none.</summary>
    public int GetDamageLevelIndex(long damage) => CSVGlobalBossAward.Instance().LevelOf(damage);

    public void OnBattleResult(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<RepeatBattleResult>(kStream, true) is not { } won)
        {
            return;
        }

        var info = SYSInfoSystem.Instance();
        var weapons = (won.Weapon ?? []).Select(static weapon => SYSMagicWeapon.Instance().ParseWeapon(weapon, false));
        m_kBattleReward.AddRange(weapons.OfType<MagicWeapon>().Select(weapon => info.FillResData(weapon)));
        foreach (var goods in won.resources ?? [])
        {
            if (goods.param is { } parameters)
            {
                var reward = info.FormatReward(goods.goodType, string.Join('|', parameters), goods.count);
                reward.m_bDecompose |= goods.goodType == (int)ERewardType.RT_Rune && parameters is [_, 0, ..];
                m_kBattleReward.Add(reward);
            }
        }
    }

    public List<ResData> GetBattleReward() => m_kBattleReward;

    public ResData? GetGlobalBossReward() => m_kGlobalBossReward;

    public void ClearBattleReward()
    {
        m_kBattleReward.Clear();
        m_kGlobalBossReward = null;
    }

    /// <summary>Rewards that no result screen has shown are announced like any others.</summary>
    private void TellLeftPay()
    {
        var info = SYSInfoSystem.Instance();
        info.GetBattleResultNoticeList().ForEach(info.AddNoticeObj);
        info.RewardToNoticeInfo(m_kBattleReward)?.ForEach(info.AddNoticeObj);
        info.ClearBattleResultNoticeList();
        ClearBattleReward();
    }

    private long DamageOf(int seat, bool withExtraWarriors)
    {
        long sum = 0;
        var roster = Game.Instance()?.GetBattlefield()?.GetWarriors();
        foreach (var id in m_lSideGids[Red])
        {
            if (roster?.GetWarriorByGlobalID(id) is { } warrior && !warrior.IsCreature()
                && (warrior.GetData()?.m_nController == seat || (withExtraWarriors
                    && SYSBuzhen.Instance().IsExWarrior(warrior.GetCSVID()))))
            {
                LogicDllInterface.GetWarriorBattleResultStatistics(id, out var dealt, out _, out _, out _, out _);
                sum += (long)dealt;
            }
        }

        return sum;
    }

    private static SkillCastQueue CastsOf(int side)
    {
        List<SkillCastQueue.Item> casts = [];
        for (var i = 0; i < LogicDllInterface.GetSkillCastCount(side); i++)
        {
            LogicDllInterface.GetSkillCastItem(side, i, out var round, out var caster);
            casts.Add(new SkillCastQueue.Item { casterGID = caster, castFrame = round, side = side });
        }

        return new SkillCastQueue { items = casts };
    }
}
