/*
 * Lists the player's ranked friends and sends a prepared message to the one he picks. Fill stores
 * the message; a tap on a row opens the confirm panel, and OnConfirm hands the message to the SDK
 * and sets the cooldown in SYSFriendSystemKK. The rows come from the routine LoadFriends, which
 * keeps its progress in _nextPlace so that it can be stopped and started again. When
 * nGameFriendDirty changes, LoadAnew throws the rows away and begins at the first place.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Shows a general to one of the player's friends, in a message of the platform.</summary>
public class UIKakaoFlaunt : Component
{
    /// <summary>
    /// Rows this far from the middle of the view or farther are switched off by
    /// UIKakaoRanking.Cull.
    /// </summary>
    private const float Band = 500;
    private const int RowsAtOnce = 10;

    [Layout] public UIKakaoFlauntItem m_kItem;
    [Layout] public SceneObject m_kClose;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kPromptPanel;
    [Layout] public SceneObject m_kConfirm;
    [Layout] public SceneObject m_kCancel;
    [Layout] public SceneObject m_kLabelPrompt;
    [Layout] public SceneObject m_kPanelConfirm;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnCancel;
    [Layout] public UILabel m_kCardName;

    private string m_kMessage = "";
    private string m_kKey = "";
    private string m_kTempID = "";
    private byte[] m_kPicture = [];
    private UIKakaoFlauntItem? m_kClickItem;
    private bool m_bLoaded;
    /// <summary>
    /// The place in the rank list to be read next; it is a field because a local of LoadFriends
    /// would be lost when the routine is stopped.
    /// </summary>
    private int _nextPlace;

    public List<UIKakaoFlauntItem> m_kFlaunts { get; } = [];

    private static SYSFriendSystemKK Friends => SYSFriendSystemKK.Instance();

    private static SdkInterface? Sdk => Game.Instance()?.GetSdk();

    public void Fill(string key, string message, string tempid, byte[] pic)
    {
        (m_kKey, m_kMessage, m_kTempID, m_kPicture) = (key, message, tempid, pic);
        m_kCardName.text = ConstString.LanFormat("UI_KAKAO_FLAUNT_CARD", message);
        m_kLabelPrompt.SetActive(false);
    }

    public void OnFlauntClick(SceneObject go)
    {
        // The row is found by its button object. With no match m_kClickItem is null, and OnConfirm
        // then sends nothing.
        m_kClickItem = m_kFlaunts.Find(row => row.m_kButton.Owner == go);
        m_kPanelConfirm.SetActive(true);
    }

    public void OnConfirm(SceneObject go)
    {
        // LoadAnew may have destroyed the chosen row while the question was open, so it is checked
        // again before use.
        if (m_kClickItem.OrNull() is { } row)
        {
            Sdk?.CallSdkMethod("OvKakaoSendMessage", row.GetAccount(), "", m_kTempID, m_kPicture,
                m_kKey, m_kMessage);
            Friends.SetFlauntCD(true);
        }

        // Sent or not, the choice is forgotten and the panel closed, so a later confirm cannot use
        // an old row.
        OnCancel(go);
    }

    public void OnCancel(SceneObject go)
    {
        m_kClickItem = null;
        m_kPanelConfirm.SetActive(false);
    }

    public void OnClose(SceneObject go) => OnReturn();

    /// <summary>The back key.</summary>
    public void OnReturn()
    {
        Owner.SetActive(false);

        // As a window of its own it must not stay on the stack unseen.
        if (UIManager.Instance().GetUIObject(FULLSCREENUI.UI_KakaoFlaunt) == Owner)
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_KakaoFlaunt);
        }
    }

    protected override void OnCreated()
    {
        // LoadFriends places the rows itself, so the grid must not lay them out; it only supplies
        // cellHeight.
        m_kGrid.Enabled = false;
        m_kItem.Owner.SetActive(false);
        UIEventListener.Get(m_kClose).onClick += OnClose;
        UIEventListener.Get(m_kBtnConfirm).onClick += OnConfirm;
        UIEventListener.Get(m_kBtnCancel).onClick += OnCancel;
        m_kPanelConfirm.SetActive(false);
        m_kLabelPrompt.SetActive(true);

        // Somebody may have come since the login.
        Sdk?.CallSdkMethod("OvKakaoGetFriends");
    }

    protected override void OnFirstFrame() => this.WhenChanged(static () => Friends.nGameFriendDirty, LoadAnew);

    protected override void OnSwitchedOn()
    {
        // While m_bLoaded is false the routine is started again and goes on at _nextPlace, leaving
        // the finished rows alone.
        if (!m_bLoaded)
        {
            RunRoutine(nameof(LoadFriends));
        }
    }

    protected override void OnEveryFrame() => m_kFlaunts.ForEach(row => UIKakaoRanking.Cull(row.Owner, m_kGrid.Transform, Band));

    private void LoadAnew()
    {
        // The running routine has to stop first; otherwise it would go on adding rows from its old
        // list after the clearing.
        StopRoutines(nameof(LoadFriends));
        m_kFlaunts.ForEach(static row => Scenes.Destroy(row.Owner));
        m_kFlaunts.Clear();
        _nextPlace = 0;
        RunRoutine(nameof(LoadFriends));
    }

    /// <summary>Goes on where it was when the panel was hidden.</summary>
    private IEnumerator LoadFriends()
    {
        var ranks = Friends.GetFriendRanks();
        // With no rank list the comparison with null is false, so the loop is passed over and
        // loading counts as done.
        while (_nextPlace < ranks?.Count)
        {
            // The place is moved on before the row is made, so a routine stopped at the yield does
            // not make the same row twice.
            var place = _nextPlace++;
            if (Friends.GetFriendAccountByAid(ranks[place].accountID) is not { } friend)
            {
                continue;
            }

            var row = UITree.Copy(m_kGrid.Owner, m_kItem.Owner).Get<UIKakaoFlauntItem>()!;
            row.Owner.SetActive(true);
            // The height follows from the place in the rank list: with a cellHeight of 100, place
            // 3 lies at -300.
            row.Transform.LocalPosition = new Vector3(0, -place * m_kGrid.cellHeight, 0);
            row.Fill(friend.user_id, friend.profile_image_url, friend.nickname, ranks[place].maxZhanli);
            UIEventListener.Get(row.m_kButton.Owner).onClick += OnFlauntClick;
            m_kFlaunts.Add(row);
            // The routine pauses after places 0, 10, 20 and so on: the first row appears alone,
            // then up to ten in a frame. Places skipped above do not reach this pause.
            if (place % RowsAtOnce == 0)
            {
                yield return null;
            }
        }

        m_bLoaded = true;
    }
}
