using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The red packet that floats over the screen. A player who has earned none is shown the way to the banquet.</summary>
public class UIRedPacket : Component
{
    [Layout] public SceneObject m_kBtnPress;
    [Layout] public SceneObject m_kOverTown;
    [Layout] public SceneObject m_kAside;
    [Layout] public SceneObject m_kBelowAside;

    public RedPacketData m_kRedPacketData = new();
    public int m_nActivityID;
    public ERedPacketStateAfterClicked m_eState;
    public CSVNPC.Item? m_kNPC;

    private const float Small = 0.62f;

    /// <summary>The widest dialogs have their close button where the packet hangs in all others.</summary>
    private static readonly HashSet<FULLSCREENUI> _widest =
        [FULLSCREENUI.UI_Guild_Activity, FULLSCREENUI.UI_DEFEAT_GUIDE, FULLSCREENUI.UI_ChangeTroop];

    /// <summary>The player stands in a town with no window open.</summary>
    private static bool IsInTown =>
        Game.Instance() is { } game && SYSSceneHelp.Instance().IsInCityScene(game.GetCurScene())
        && UIManager.Instance().GetStackTopUIType() == FULLSCREENUI.UI_MAIN;

    public void SetData(RedPacketData? kData, int nActivityID)
    {
        m_kRedPacketData = kData ?? m_kRedPacketData;
        m_nActivityID = nActivityID;
        m_kNPC = CSVNPC.Instance().m_kItems.Values.FirstOrDefault(row =>
            row.iType == (int)ENPCTYPE.EActivityNPC && row.nActivityID == nActivityID);
    }

    public void SetRedPacketState(ERedPacketStateAfterClicked eState) => m_eState = eState;

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnPress).onClick = _ => OnPress();

    /// <summary>After all others: its places then lie at the screen's edge, and a window that has just opened or closed counts.</summary>
    protected override void OnAfterFrame()
    {
        m_kBtnPress.SetActive(Game.Instance()?.IsLoadingScene() != true);
        var isFree = IsInTown && !UIManager.Instance().HasDialog() && !UIMain.IsOnGuideUI();
        var aside = _widest.Contains(UIManager.Instance().GetStackTopUIType()) ? m_kBelowAside : m_kAside;
        m_kBtnPress.Transform.Position = (isFree ? m_kOverTown : aside).Transform.Position;
        m_kBtnPress.Transform.LocalScale = isFree ? Vector3.One : new Vector3(Small, Small, 1);
    }

    private void OnPress()
    {
        if (m_kRedPacketData.m_nRedPacketLeftCount > 0)
        {
            DebugEx.Log("领取红包");
            Wire.Ask(Wire.Numbers(m_nActivityID, (int)ECSBanquetSubType.ECSBT_RED), ProtocolType.CS_ACTIVITY_EVENT,
                ProtocolType.SC_BANQUET);
        }
        else if (m_kNPC is { } hostess)
        {
            OfferTheWay(hostess);
            DebugEx.Log("红包数量不够，请参加酒宴获得");
        }
    }

    private static void OfferTheWay(CSVNPC.Item hostess)
    {
        if (!IsInTown)
        {
            SYSInfoSystem.ToastKey("UI_Red_Pocket_Not_Enough");
            return;
        }

        var question = UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_Red_Pocket_Not_Enough"),
            ConstString.Lan("UI_Dispatch_GoEvent"), () =>
            {
                DebugEx.Log("自动寻路中");
                CityHelper.WalkTo(hostess.id);
            });

        // Its only button leads away, even to another town. Whoever doesn't want to go taps beside it.
        question?.Get<UIMessageBoxConfirm>()?.m_eventOnClose += static () => { };
    }
}
