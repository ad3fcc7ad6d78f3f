using Shared;
using velmorprotocol;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>Plundering others, and what is known of those who came here.</summary>
public partial class SysResProduce
{
    private SCPvPInfo? _fought;

    /// <summary>Whom the server found last.</summary>
    internal static SCPvPInfo? Target => PlayerData.Instance().GetDataObject<SCPvPInfo>(DTI_PVP);

    /// <summary>The same player, unless he has been fought already.</summary>
    internal static SCPvPInfo? Found => ReferenceEquals(Target, Instance()._fought) ? null : Target;

    /// <summary>Whether finding him cost souls: those who plundered the player stand in his log and are found free.</summary>
    internal static bool IsFoundPaid => Found is { } found && UIResProduceDefend.Log?.arrEnemyItem?.Exists(entry =>
        entry.iType == (int)ERaidResult.Lost && entry.iEnemyPID == found.ntargetplayerid) != true;

    private static bool IsDefendRewardUsedUp =>
        UIResProduceDefend.Log?.defenceRewardCount >= UIResProduceDefend.Settings?.nDefenceSuccessRewardCount;

    /// <summary>The souls that one search costs.</summary>
    public int GetFightPayRes() => State is not { } state ? 0 : Estates.SearchPrice(
        state.successcount, SYSInfoSystem.Instance().GetZhanliLevel(),
        SYSGuild.Instance().OnGetGuildBaseInfo()?.guild_info is { id: not 0 } guild ? (int)guild.level : 0,
        Harvest?.GetActivityPlunderParam() ?? 1);

    public void OnReqFindTarget()
    {
        Ask(Search(EPlunderTarget.Anybody, 0), ProtocolType.CS_PVP_FIND_RES_TARGET, ProtocolType.SC_PVP_INFO, refused: TellLimit);
        CardLook.Play("Audio/Common/ceremony");
    }

    public void OnReqRevange(int nRecordId) =>
        Send(Search(EPlunderTarget.Raider, nRecordId), ProtocolType.CS_PVP_FIND_RES_TARGET, TellLimit);

    public void OnReqGetDefendReward(int nRecordId) =>
        Send(Search(EPlunderTarget.Raider, nRecordId), ProtocolType.CS_RES_GET_ENEMY_REWARD);

    /// <param name="id">The match, or the level of a camp.</param>
    internal void Fight(int id)
    {
        _fought = Target;
        Send(new CSStartPvP { nid = id }, ProtocolType.CS_RES_PRODUCE_DO_PLUNDER, () => _fought = null);
    }

    /// <summary>Somebody was held off.</summary>
    public bool HasDefendNotice() => PlayerData.Instance().GetDataObject<EnemyAsset>(DTI_Enemy) is { } log
        && log.arrEnemyItem?.Exists(static entry => entry.iType == (int)ERaidResult.Held) == true;

    /// <summary>Today's rewards for that aren't all taken.</summary>
    internal bool HasDefendReward => HasDefendNotice() && !IsDefendRewardUsedUp;

    public void OnRecFindTargetMsg() => MessageHelper.Broadcast(MessageName.MN_ResProduceFindTarget);

    public void OnRecEnemyAssetUpdate() => MessageHelper.Broadcast(MessageName.MN_ResProduceEnemyUpdate);

    public void OnPlunderHarvestRes()
    {
        if (PlayerData.Instance().GetGameEvent() is { intparam: [var amount, ..], strparam: [var name, ..] })
        {
            Tell(ConstString.LanFormat("PlunderSuccess", name, amount));
        }
    }

    public void OnBePlunderHarvestRes()
    {
        if (PlayerData.Instance().GetGameEvent() is { intparam: [var held, var amount, ..], strparam: [var name, ..] })
        {
            Tell(ConstString.LanFormat("BePlunder", name, amount));
            SYSInfoSystem.Toast(ConstString.LanFormat(held == 1 ? "UT_ResProduce12" : "UT_ResProduce19", name, amount));
        }
    }

    public void OnRecvNotFindTarget() => SYSInfoSystem.ToastKey("UT_ResProduce10");

    /// <summary>If plundering isn't open yet, says what opens it.</summary>
    internal static void TellLimit()
    {
        if (!ELimitIndex.LI_PVP.IsOpen())
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc((int)ELimitIndex.LI_PVP));
        }
    }

    // The request for a reward calls itself a search, too.
    private static CSPvPFindTarget Search(EPlunderTarget target, int record) =>
        new() { prototype = (int)ProtocolType.CS_PVP_FIND_RES_TARGET, pvptype = (int)target, targetid = record };
}
