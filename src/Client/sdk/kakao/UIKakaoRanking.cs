/*
 * Runs the ranking window with its two pages, friends and whole server. OnCreated asks the SDK and
 * the server for data, whose arrival shows only as changed counters; OnEveryFrame compares these
 * with the values last seen, about once a second, and restarts the routine that rebuilds the page
 * concerned. Both pages are loaded whichever is open, as the tabs only switch objects on and off.
 * OnSwitchedOn starts again whatever has not finished loading.
 */
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's friends on the Kakao platform by their power, and the whole server's.</summary>
public partial class UIKakaoRanking : UIScriptBase
{
    private const int FriendsPage = 0, GamePage = 1;
    private const int HelpDepth = 9;
    private const float FriendsBand = 600, GameBand = 300;
    /// <summary>
    /// Seconds of frame time that must be exceeded before the counters are compared again.
    /// </summary>
    private const float BetweenChecks = 1;
    /// <summary>
    /// It is neither page number, so the first setFriendsType is sure to take effect, and it marks
    /// a counter that has not been read yet.
    /// </summary>
    private const int Unseen = -1;

    [Layout] public CP_ButtonControl m_kTabSdkFriends;
    [Layout] public CP_ButtonControl m_kTabGameFriends;
    [Layout] public SceneObject m_kClose;
    [Layout] public SceneObject m_kRedeem;
    [Layout] public SceneObject m_kInvite;
    [Layout] public UILabel m_kLeftSend;
    [Layout] public UILabel m_kMyRank;
    [Layout] public UILabel m_kFriendValue;
    [Layout] public UIKakaoRankingItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kGameRank;
    [Layout] public SceneObject m_kSdkFriends;
    [Layout] public UILabel m_kMyGameZhanli;
    [Layout] public UILabel m_kMyGameRank;
    [Layout] public UIGridBox m_kGameGrid;
    [Layout] public UIGameRankItem m_kGameRankItem;

    private int m_nFriendsType = Unseen;
    private int m_nSdkFriendDirty = Unseen;
    private int m_nGameFriendDirty = Unseen;
    private int m_nGiftDirty = Unseen;
    /// <summary>
    /// This holds the ranking's update time, not a counter of changes.
    /// </summary>
    private int m_nGameRankDirty = Unseen;
    /// <summary>
    /// Despite its name this follows Friends.nFriendValueDirty.
    /// </summary>
    private int m_nInfoDirty = Unseen;
    private float m_fDelta;
    /// <summary>
    /// Both flags are false before the first load and while one runs, and turn true only when it
    /// gets to its end.
    /// </summary>
    private bool m_bLoadSdkFriendFinish;
    private bool m_bLoadGameFriendFinish;

    /// <summary>The friends' rows by their places; the player's own place has none.</summary>
    public List<UIKakaoRankingItem?> m_kItems { get; } = [];

    public List<UIGameRankItem> m_kGameItems { get; } = [];

    private static SYSFriendSystemKK Friends => SYSFriendSystemKK.Instance();

    private static SYSRankingSystem Rankings => SYSRankingSystem.Instance();

    private static SdkInterface Sdk => Game.Instance()!.GetSdk()!;

    private static UIManager Windows => UIManager.Instance();

    public void OnClose(SceneObject go) => OnReturn();

    /// <summary>The back key.</summary>
    public void OnReturn() => Windows.CloseUI(FULLSCREENUI.UI_KakaoRank);

    public void OnRedeem(SceneObject go) => Windows.ShowUI(FULLSCREENUI.UI_SMarket, (int)EMarket.Exchange, 0);

    public void OnInvite(SceneObject go) => Windows.ShowUI(FULLSCREENUI.UI_KakaoFriend, 0, 0);

    public void OnHelp(SceneObject go)
    {
        // If no window comes back there is nothing to place or to raise.
        if (Windows.ShowUI(FULLSCREENUI.UI_HELP, false, (int)UIHelp.HelpItem.HI_KakaoRanking, 0, null, null) is { } help)
        {
            help.Transform.LocalPosition = default;
            Windows.SetDepth(help, HelpDepth);
        }
    }

    public void OnTabClick(SceneObject go) => setFriendsType(go == m_kTabSdkFriends.Owner ? FriendsPage : GamePage);

    public void setFriendsType(int type)
    {
        // A tap on the tab already open changes nothing.
        if (m_nFriendsType != type)
        {
            m_nFriendsType = type;
            updateFriends();
        }
    }

    public void updateFriends()
    {
        m_kTabSdkFriends.SetBgActive(m_nFriendsType == FriendsPage);
        m_kTabGameFriends.SetBgActive(m_nFriendsType == GamePage);
        m_kSdkFriends.SetActive(m_nFriendsType == FriendsPage);
        m_kGameRank.SetActive(m_nFriendsType == GamePage);
    }

    public void updateFriendValue()
    {
        // A player without friend data is shown with the value 0.
        var value = PlayerData.Instance().GetDataObject<FriendAesst>(DataTypeIndex.DTI_FriendAsset)?.iFriendValue_KK ?? 0;
        m_kFriendValue.text = ConstString.LanFormat("UI_KAKAORANK_FRIENDVALUE", value);
    }

    /// <summary>Rows far out of sight are switched off.</summary>
    internal static void Cull(SceneObject row, Transform grid, float band)
    {
        // The row's height and that of the grid's parent, which moves in scrolling, add up to the
        // distance from the middle. A row at -1000 under a parent at 900 is at -100 and stays on
        // with a band of 600; with the parent at 0 it is switched off.
        var isNear = Math.Abs(row.Transform.LocalPosition.Y + (grid.Parent?.LocalPosition.Y ?? 0)) < band;
        // This runs for each row in each frame, so SetActive is called only when the state really
        // changes.
        if (row.Active != isNear)
        {
            row.SetActive(isNear);
        }
    }

    protected override void OnCreated()
    {
        // The rows keep the places that they are given.
        (m_kGrid.Enabled, m_kGameGrid.Enabled) = (false, false);
        // The templates stay hidden and only their copies are shown, so the routines must switch
        // on what they copy.
        m_kItem.Owner.SetActive(false);
        m_kGameRankItem.Owner.SetActive(false);
        Sdk.CallSdkMethod("OvKakaoGetFriends");
        Sdk.CallSdkMethod("OvKakaoGetUserInfo");
        Sdk.CallSdkMethod("OvKakaoGetGiftActions");
        Rankings.RequestUpdate((int)ERankType.ERT_Zhanli);
        UIEventListener.Get(m_kClose).onClick += OnClose;
        UIEventListener.Get(m_kRedeem).onClick += OnRedeem;
        UIEventListener.Get(m_kInvite).onClick += OnInvite;
        UIEventListener.Get(m_kTabSdkFriends.Owner).onClick += OnTabClick;
        UIEventListener.Get(m_kTabGameFriends.Owner).onClick += OnTabClick;
        UIEventListener.Get(m_kBtnHelp).onClick += OnHelp;
        setFriendsType(FriendsPage);
    }

    protected override void OnSwitchedOn()
    {
        // The flags begin as false, so the first switching on starts both loads; later ones only
        // repeat a load that did not finish.
        if (!m_bLoadSdkFriendFinish)
        {
            RunRoutine(nameof(updateSdkFriends));
        }

        if (!m_bLoadGameFriendFinish)
        {
            RunRoutine(nameof(updateGameRank));
        }
    }

    protected override void OnFirstFrame()
    {
        // Without this the counters would still be Unseen at the first check, which would then
        // load the friends a second time for nothing.
        TakeCounters();
        updateFriendValue();
    }

    protected override void OnEveryFrame()
    {
        m_kItems.ForEach(row =>
        {
            if (row != null)
            {
                Cull(row.Owner, m_kGrid.Transform, FriendsBand);
            }
        });
        m_kGameItems.ForEach(row => Cull(row.Owner, m_kGameGrid.Transform, GameBand));

        m_fDelta += FrameTime.Delta;
        // The culling above runs in every frame, while everything below waits until enough time
        // has gathered.
        if (m_fDelta <= BetweenChecks)
        {
            return;
        }

        m_fDelta = 0;
        if ((m_nGiftDirty, m_nGameFriendDirty, m_nSdkFriendDirty) != (Friends.nGiftDirty, Friends.nGameFriendDirty,
            Friends.nSdkFriendDirty))
        {
            // The counters are taken before the restart, so a change that comes in during the
            // loading is noticed at the next check.
            TakeCounters();
            Restart(nameof(updateSdkFriends));
        }

        // The pattern always matches and merely names the value; the comparison after it decides.
        if (Rankings.GetUpdateTime((int)ERankType.ERT_Zhanli) is var time && time != m_nGameRankDirty)
        {
            m_nGameRankDirty = time;
            Restart(nameof(updateGameRank));
        }

        if (Friends.nFriendValueDirty != m_nInfoDirty)
        {
            m_nInfoDirty = Friends.nFriendValueDirty;
            updateFriendValue();
        }
    }

    private void TakeCounters() => (m_nGiftDirty, m_nGameFriendDirty, m_nSdkFriendDirty) =
        (Friends.nGiftDirty, Friends.nGameFriendDirty, Friends.nSdkFriendDirty);

    private void Restart(string routine)
    {
        // Two copies of a routine would fill the same list at once, so the old one is stopped
        // before the new one starts from the first place.
        StopRoutines(routine);
        RunRoutine(routine);
    }
}
