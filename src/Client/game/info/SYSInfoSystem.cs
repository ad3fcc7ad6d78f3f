using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>
/// The player information hub: notices, resources, names, power levels and reports,
/// for every screen and system.
/// </summary>
public partial class SYSInfoSystem
{
    private static SYSInfoSystem? ms_kInfoSystem;

    // What the main screen and others keep here across scenes.
    public bool m_bFirstLogin = true;
    public bool m_bSDKLogin = true;
    public bool m_bShowSpecialUI;
    public bool m_bToolBarState;
    public bool m_bInteredGift;
    public bool bFistTimeGetCharInfo;

    /// <summary>
    /// Systems that have opened since the last main screen went. Most open with a victory, while there is none.
    /// </summary>
    public readonly List<int> NewSystems = [];

    private static GameEvent? ServerEvent => PlayerData.Instance().GetGameEvent();

    private static TVG.Game.SdkInterfaceBase? Sdk => Game.Instance()?.GetSdkBase();

    private (EGameEvent Event, MessageDispatcher.GameEventFunc Handler)[] EventHandlers =>
    [
        (EGameEvent.GE_LimitOpen, OnEventLimitOpen),
        (EGameEvent.GE_LimitValue, OnEventLimitValue),
        (EGameEvent.GE_ZhanliLevelChange, OnEventZhanliLevel),
        (EGameEvent.GE_AssetAddInfo, OnEventAssetAddInfo),
        (EGameEvent.GE_FirstRecharge, OnEventFirstRecharge),
        (EGameEvent.GE_InviteFriend, OnEventInvite),
        (EGameEvent.GE_CHANGENAME_STATE, OnEventChangeName),
        (EGameEvent.GE_Version_Info, OnVersionInfo),
        (EGameEvent.GE_Server_Time, OnEventShowTime),
        (EGameEvent.GE_JUNLING_LAST_REWARD_TIME, OnGetLastOrderTime),
        (EGameEvent.GE_RESOURCE_NEARLY_FULL, OnResourceNearlyFull),
        (EGameEvent.GE_EXTRA_USER_INFO, OnGetInheritInfo),
    ];

    private (ProtocolType Message, MessageDispatcher.GameMsgFunc Handler)[] MessageHandlers =>
    [
        (ProtocolType.N_SC_VESION_ERROR, OnRecieve_SCVesionError),
        (ProtocolType.N_SC_SERVER_BUSY, OnRecieve_SCServerBusy),
        (ProtocolType.SC_Equipment_Resource, OnRecEquipmentAssetRefresh),
        (ProtocolType.SC_NORMAL_REWARD_INFO, OnRecRewardBox),
        (ProtocolType.INHERIT, OnRecInherit),
        (ProtocolType.SC_HOTUPDATE, OnHotUpdated),
        (ProtocolType.SC_KICK, OnKickPlayer),
        (ProtocolType.SC_BAG_EXPAND, OnBagExpanded),
        (ProtocolType.SC_BAG_LIMIT, OnGetBagLimit),
    ];

    public static SYSInfoSystem Instance() => ms_kInfoSystem ??= new SYSInfoSystem();

    public void Init()
    {
        foreach (var (happened, handler) in EventHandlers)
        {
            MessageDispatcher.Instance().RegeditEventFunc((int)happened, handler);
        }

        foreach (var (message, handler) in MessageHandlers)
        {
            MessageDispatcher.Instance().RegeditMsgFunc((int)message, handler);
        }

        SYSBroadcastSystem.Instance().RegisterParseFunc((int)EBroadcastType.EB_ZhanLi, OnBroadcastZhanliChange);
        MessageHelper.AddListener(MessageName.MN_Public_ShowDelaryRewardMsg, ShowDelaryRewardMsg);
        MessageHelper.AddListener<int>(MessageName.MN_HotReminderTips, OnHotReminderRefresh);
        InitEvaluation();
        Array.Clear(m_nMainUIBtnClickCount);
        InitTimeZone();
        InitLoadingTips();
        InitIphoneXScreen();
        InitResourceTypes();
    }

    /// <summary>Half a second's work: each queue shows one item at most.</summary>
    public void Update()
    {
        UpdateZhanli();
        UpdataNoticeInfo();
        UpdataConfirmInfo();
        UpdataUIMessageNoticeInfo();
        RecordLoginTime();
        ListenAchievement();
        _updateGuideNotice();
        UpdataRewardBoxInfo();
        DelayAskHotUpdate();
        UpdataUIRewardInfo();
    }

    /// <summary>The next boot builds a new hub.</summary>
    public void Exit()
    {
        foreach (var (happened, handler) in EventHandlers)
        {
            MessageDispatcher.Instance().UnRegeditEventFunc((int)happened, handler);
        }

        foreach (var (message, handler) in MessageHandlers)
        {
            MessageDispatcher.Instance().UnRegeditMsgFunc((int)message, handler);
        }

        MessageHelper.RemoveListener(MessageName.MN_Public_ShowDelaryRewardMsg, ShowDelaryRewardMsg);
        MessageHelper.RemoveListener<int>(MessageName.MN_HotReminderTips, OnHotReminderRefresh);
        ms_kInfoSystem = null;
    }

    private static T? Make<T>(string template) where T : Component =>
        ResourceMgr.SyncLoadResource(template, true, false).OrNull()?.Get<T>();

    private static T? Read<T>(Stream body) where T : class => NetReciever.DeserializeResetPosition<T>(body, true);
}
