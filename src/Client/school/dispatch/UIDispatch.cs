using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The four maps on which dispatched generals walk about, and stand where they have met something.</summary>
public partial class UIDispatch : UIScriptBase
{
    public const int Max_MapNum = SysDispatch.Max_Map_Count;
    public const int Max_CardNum = SysDispatch.Max_Card_Count;

    /// <summary>From one map to the next.</summary>
    private const int MapWidth = 1025;
    private const int ButtonsAfterMaps = 2;
    private const int ButtonsWithoutData = 1;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject[] m_kMap;
    [Layout] public DispatchNPCAI m_kNpc;
    [Layout] public SpringPosition m_kSpring;
    [Layout] public SceneObject m_kBtnLeft;
    [Layout] public SceneObject m_kBtnRight;
    [Layout] public SceneObject m_kLeft;
    [Layout] public SceneObject m_kRight;
    [Layout] public UILabel m_kLabMapName;
    [Layout] public SceneObject m_kNotOpen;
    [Layout] public UILabel m_kLabMapZhanliLimit;
    [Layout] public SceneObject m_kBtnObj;
    [Layout] public SceneObject m_kBtnAuto;
    [Layout] public SceneObject m_kBtnSelect;
    [Layout] public SceneObject m_kBtnRecord;
    [Layout] public SceneObject m_kSMarket;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kClose;
    [Layout] public SceneObject m_kEvent;
    [Layout] public SceneObject m_kEventListFx;
    [Layout] public SceneObject m_kBigEventFx;
    [Layout] public UIDispatchSelectCard m_kSelectCardPanel;
    [Layout] public UIDispatchEventList m_kEventPanel;
    [Layout] public UIDispatchEventRecord m_kRecordPanel;
    [Layout] public SceneObject m_kDayOver;
    [Layout] public UILabel m_kWarriorsLog;
    [Layout] public UILabel m_kActionPointTest;

    private readonly List<DispatchNPCAI> kNpcList = [];
    private readonly List<(Vector2 Middle, float Width)> _names = [];
    private int m_nCurMapId = 1;
    private int Max_OpenMapID = -1;

    private static SysDispatch Roads => SysDispatch.Instance();

    private static bool IsDeveloper => SYSServerSystem.Instance().BeConnectLan;

    public int GetCurMapId() => m_nCurMapId;

    public string GetCurMapName() => Roads.GetMapNameList().ElementAtOrDefault(m_nCurMapId - 1) ?? "";

    public int GetCurMapZhanliLimit() => Roads.GetZhanliLimitList().ElementAtOrDefault(m_nCurMapId - 1);

    public void MoveToMapById(int nId)
    {
        if (nId is >= 1 and <= Max_MapNum)
        {
            m_kSpring.target = new Vector3(-MapWidth * (nId - 1), 0, 0);
            m_kSpring.Enabled = true;
        }
    }

    public void HideAllDialog() => kNpcList.ForEach(static walker => walker.HideMyDialog());

    public void OnTitleReturn() => OnClose();

    /// <summary>Puts the generals of the shown map where they belong.</summary>
    public void RefreshUI()
    {
        if (Roads.GetAccreditCardInfo() is not { } state)
        {
            CallLater(nameof(ShowBtn), ButtonsWithoutData);
            return;
        }

        // When the last general has come home, the list is absent.
        var cards = state.AccreditCards ?? [];
        var places = new Queue<Vector3>(Roads.GetEventPosList(m_nCurMapId) ?? []);
        var log = "";
        kNpcList.ForEach(static walker => walker.Owner.SetActive(false));
        foreach (var (card, walker) in cards.TakeWhile(static card => card.map_id is >= 1 and <= Max_MapNum).Zip(kNpcList))
        {
            if (card.map_id == m_nCurMapId)
            {
                log += Place(card, walker, places);
            }
        }

        m_kWarriorsLog.Owner.SetActive(IsDeveloper);
        m_kWarriorsLog.text = IsDeveloper ? log : "";
        if (cards.Count >= Max_CardNum)
        {
            m_kBtnObj.SetActive(false);
        }
        else
        {
            CallLater(nameof(ShowBtn), ButtonsAfterMaps);
        }

        m_kDayOver.SetActive(Roads.IsDayOver);
        ShowEventButton(Roads.HasNews);
        UIPromptManager.BindPromptForButton(m_kBtnSelect, Roads.CanSend, false);
        UIPromptManager.BindPromptForButton(m_kEvent, Roads.HasNews, false);
    }

    /// <summary>Another map is shown, or somebody on the maps has changed.</summary>
    public void ListenMapChange() =>
        this.Watch(() => (PlayerData.Changes(DataTypeIndex.DTI_AccreditCard), m_nCurMapId), RefreshUI);

    /// <summary>Called a while after a change; meanwhile the last places may have been taken.</summary>
    public void ShowBtn()
    {
        if (!m_kBtnObj.Active && Roads.GetAccreditCardNum() < Max_CardNum)
        {
            m_kBtnObj.SetActive(true);
            AudioPlayer.Play(AUDIO_TYPE.AT_Event, "Audio/UIAudio/DispatchButton", false, 1, "");
        }
    }

    /// <summary>The target of the strip says which map is shown.</summary>
    public void UpdateMap()
    {
        var map = (int)(-m_kSpring.target.X / MapWidth) + 1;
        if (map is < 1 or > Max_MapNum || m_kSpring.target.X != -MapWidth * (map - 1))
        {
            (map, m_kSpring.target, m_kSpring.Enabled) = (1, Vector3.Zero, true);
        }

        m_nCurMapId = map;
        m_kLeft.SetActive(map > 1);
        m_kRight.SetActive(map < Max_MapNum);
        m_kLabMapName.text = GetCurMapName();
        CheckMapOpenState();
    }

    public bool CheckMapOpenState()
    {
        var isOpen = Max_OpenMapID >= m_nCurMapId;
        m_kLabMapZhanliLimit.text = ConstString.LanFormat("UI_Dispatch_MapNotOpen", Roads.GetMapZhanLiLimit(m_nCurMapId));
        if (isOpen == m_kNotOpen.Active)
        {
            var clouds = m_kNotOpen.GetAllBelow<UIDispatchCloud>();
            m_kNotOpen.SetActive(!isOpen);
            Array.ForEach(clouds, cloud => (isOpen ? (Action)cloud.InitEnd : cloud.InitStart)());
        }

        return isOpen;
    }

    public void PlayBigEventFx() => CardLook.Replay(m_kBigEventFx);

    protected override void OnCreated()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_BGM, "Audio/UIAudio/DispatchBg", false, 1, "");
        Max_OpenMapID = Roads.GetMaxMapId();
        m_kBtnObj.SetActive(false);
        m_kEvent.SetActive(false);
        Roads.OnReqAccreditCard();
        m_kActionPointTest.Owner.SetActive(IsDeveloper);
        if (IsDeveloper)
        {
            Roads.OnReqDispatchActionPoint();
        }
    }

    /// <summary>The light of the event button stops when the window is hidden, so it starts again here.</summary>
    protected override void OnSwitchedOn()
    {
        if (m_kEvent.Active)
        {
            RunRoutine(nameof(ShowFx));
        }
    }

    protected override void OnFirstFrame()
    {
        TrainingLook.FitRows(kNpcList, m_kMap[0], m_kNpc.Owner, Max_CardNum);
        kNpcList.ForEach(static walker => walker.Owner.SetActive(false));
        m_kNpc.Owner.SetActive(false);
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Renown,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("Window_UI_Dispatch"));
        HookButtons();
        ListenMapChange();
        var bigEvents = BigEvents();
        this.Watch(BigEvents, () =>
        {
            if (bigEvents != BigEvents())
            {
                PlayBigEventFx();
            }
        });

        static int BigEvents() => PlayerData.Changes(DataTypeIndex.DTI_DispatchBigEvent);
    }

    protected override void OnEveryFrame()
    {
        UpdateMap();
        ArrangeWalkers();
        m_kActionPointTest.text = IsDeveloper ? $"{Roads.OnGetActionPoint()}" : "";
    }

    protected override void OnDestroyed()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_UI_BGM);
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Stop(AUDIO_TYPE.AT_Dispatch);
    }

    /// <summary>Whoever stands nearest is drawn over the others, and keeps his name at his head.</summary>
    private void ArrangeWalkers()
    {
        foreach (var map in m_kMap)
        {
            // Even the depths of all on one map stay below the buttons' panel.
            var depth = Max_CardNum;
            _names.Clear();
            foreach (var walker in kNpcList.Where(walker => walker.Owner.Active && walker.Transform.Parent == map.Transform)
                .OrderBy(static walker => walker.Transform.LocalPosition.Y))
            {
                walker.Owner.Get<UIDrawPanel>()!.depth = depth--;
                walker.RaiseName(_names);
            }
        }
    }

    /// <returns>A line for developers.</returns>
    private string Place(AccreditCardNode card, DispatchNPCAI walker, Queue<Vector3> places)
    {
        walker.Owner.SetActive(true);

        // AddChild would take him back to the middle of the map.
        walker.Transform.SetParent(m_kMap[card.map_id - 1].Transform, false);
        walker.SetData((int)card.card_guid, (int)card.card_id, (int)card.event_id);
        if (card.event_id == 0)
        {
            walker.SetFree();
        }
        else if (CSVEvent.Instance().GetItem((int)card.event_id) is { } met
            && CSVEventShow.Instance().GetItem(met.nSuccessShowID) is { } show && places.TryDequeue(out var place))
        {
            walker.SetEventState(1, show.nEffectType, show.strEventIcon);
            walker.SetFrozen(place);
        }
        else
        {
            return "";
        }

        return $"[fed655]{CSVCard.Instance().GetItem((int)card.card_id)?.strName}[-] GuId: [fed655]{card.card_guid}[-] csvid: [fed655]{card.card_id} [-]Event: [fed655]{card.event_id}[-]\n";
    }
}
