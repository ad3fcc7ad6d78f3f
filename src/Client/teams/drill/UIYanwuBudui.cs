using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The window in which the drafted generals and weapons become troops.
/// It works on a copy, which the server gets when it is saved. This file shows the copy.
/// </summary>
public partial class UIYanwuBudui : UIScriptBase
{
    public const int MAX_TROOP_COUNT = 5;
    public const int INVALID_CARD_CSV_ID = 0;
    public const int INVALID_WEAPON_CSV_ID = 0;

    private const int None = -1;
    private const float PortraitScale = 0.85f;
    private const float BigCardScale = 0.81f;

    private static readonly Vector3 _bigCardPlace = new(-144.3f, 49.6f, 0);
    private static readonly Vector3 _weaponPlace = new(248, 258, 0);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kTroopGO;

    /// <summary>By slot, as all that follow.</summary>
    [Layout] public SceneObject[] m_lZhujiangIconGO = [];
    [Layout] public SceneObject[] m_lBlankZhujiangIconGO = [];
    [Layout] public SceneObject[] m_lHighlightZhujiangGO = [];
    [Layout] public SceneObject[] m_lChangeZhujiangBtn = [];

    /// <summary>Small marks: the troop has a weapon, and any follower.</summary>
    [Layout] public SceneObject[] m_lTexWeapon = [];
    [Layout] public SceneObject[] m_lTexSuiCong = [];

    /// <summary>On the slots that the theme closes.</summary>
    [Layout] public SceneObject[] m_kLockTroop = [];
    [Layout] public SceneObject m_kBuzhenBtn;
    [Layout] public SceneObject m_kCardDetailBtn;
    [Layout] public SceneObject m_kBigCardGO;
    [Layout] public SceneObject m_kSuicongGO;
    [Layout] public SceneObject m_kWeaponGO;
    [Layout] public SceneObject m_kBlankWeaponGO;
    [Layout] public SceneObject m_kChangeWeaponGO;
    [Layout] public List<UIYanwuBuduiSuicong> m_lSuicong = [];
    [Layout] public SceneObject[] m_lChangSuicongBtn = [];
    [Layout] public SceneObject m_kSaveBtn;

    private static UIYanwuBudui? m_Instance;

    private List<UIPortraitByGuid> kUIPortraitByGuid = [];
    private UIRemoteCard m_kBigCard = null!;
    private UIMagicWeapon? m_kMagicWeapon;
    private YanwuBuduiInfo m_kBuduiInfo = [];
    private int m_nSelectedZhujiangIndex = None;
    private int m_nSelectedSuicongIndex = None;
    private int m_nTroopRestrictNum = None;

    private static SYSYanwuBudui Troops => SYSYanwuBudui.Instance();

    private static SYSKungfuSystem Kungfu => SYSKungfuSystem.Instance();

    private static UIManager Windows => UIManager.Instance();

    private YanwuTroopInfo? Selected => m_kBuduiInfo.ElementAtOrDefault(m_nSelectedZhujiangIndex);

    private int SelectedCommander => Selected?.ZhuJiangCsvId ?? INVALID_CARD_CSV_ID;

    /// <summary>The open window; none once it has been destroyed.</summary>
    public static UIYanwuBudui? Instance() => m_Instance.OrNull();

    public YanwuTroopInfo? GetYanwuTroopInfoByCommanderCsvId(int commanderCsvId) =>
        m_kBuduiInfo.FindLast(troop => troop.ZhuJiangCsvId == commanderCsvId);

    /// <summary>What a general would add in the slot for which a follower is being chosen.</summary>
    public YanwuSuicongInfo GetSuicongInfoByCsvId(int suicongCsvId)
    {
        if (SelectedCommander != INVALID_CARD_CSV_ID)
        {
            return new(suicongCsvId, SelectedCommander, Slot(m_nSelectedSuicongIndex).Role);
        }

        DebugEx.LogError("should not go here!");
        return YanwuSuicongInfo.GenerateDefaultSuicong();
    }

    public YanwuSuicongInfo GetSelectedZhujiangSuicongInfo(int suicongIndex) =>
        SelectedCommander == INVALID_CARD_CSV_ID ? YanwuSuicongInfo.GenerateDefaultSuicong()
        : Selected!.SuicongList.ElementAtOrDefault(suicongIndex) ?? YanwuSuicongInfo.GenerateDefaultSuicong();

    protected override void OnCreated() => m_Instance = this;

    protected override void OnFirstFrame()
    {
        var title = Windows.AddTitleToPanel(m_kAnchor, ERewardType.RT_None, ERewardType.RT_None, ERewardType.RT_None, false);
        title?.SetTitleText(ConstString.Lan("Window_UI_Kungfu_Budui"));
        title?.OnHideInfo(false);
        m_kBuduiInfo = Troops.GetBuduiInfo();
        while (m_kBuduiInfo.Count < MAX_TROOP_COUNT)
        {
            m_kBuduiInfo.Add(YanwuTroopInfo.Of(INVALID_CARD_CSV_ID, 0));
        }

        m_kBigCard = UICardFactory.RemoteCardIn(m_kBigCardGO).PlaceAt(_bigCardPlace, BigCardScale)!;
        m_kMagicWeapon = SYSMagicWeapon.Instance().GetUIWeapon().PlaceUnder(m_kWeaponGO, _weaponPlace);
        ShowAll();
        BindControls();
        Kungfu.SendBuZhenUIRequest((int)KUNGFU_UI_TYPE.EK_UI_OPEN);
        if (Kungfu.m_bAutoEnterBuzhen)
        {
            Kungfu.SetAutoEnterBuzhen(false);
            SYSYanwuBuzhen.Instance().m_bFirstEnterBuzhen = CameFromFight;
        }

        // Back from the formation.
        m_nParam1 = m_nParam1 == 0 ? Troops.m_nEnterBuduiUIParam : m_nParam1;
        if (!AudioPlayer.IsPlaying(AUDIO_TYPE.AT_Kungfu_Fight))
        {
            AudioPlayer.Resume(AUDIO_TYPE.AT_Kungfu_Fight);
        }
    }

    protected override void OnEveryFrame()
    {
        if (!Kungfu.GetOpenFlag() && Windows.IsUIOpen(FULLSCREENUI.UI_Kungfu_Budui, false))
        {
            Windows.CloseUI(FULLSCREENUI.UI_Kungfu_Budui);
        }

        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
    }

    protected override void OnDestroyed()
    {
        if (m_nParam1 == (int)FULLSCREENUI.UI_Kungfu_Lobby)
        {
            AudioPlayer.Stop(AUDIO_TYPE.AT_Kungfu_Fight);
        }

        // An answer that comes later, perhaps with the next login, leads nowhere any longer.
        Troops.OnReceiveSaveBuduiInfo = SYSYanwuBudui.OnReceiveSaveBuduiInfoDefault;
        Kungfu.SendBuZhenUIRequest((int)KUNGFU_UI_TYPE.EK_UI_CLOSE);
    }

    private void ShowAll()
    {
        ShowCommanders();
        ShowBigCard();
        ShowFollowers();
        ShowWeapon();
    }

    private void ShowCommanders()
    {
        m_nSelectedZhujiangIndex = SelectedCommander != INVALID_CARD_CSV_ID
            ? m_nSelectedZhujiangIndex
            : m_kBuduiInfo.FindIndex(static troop => troop.ZhuJiangCsvId != INVALID_CARD_CSV_ID);
        if (kUIPortraitByGuid.Count == 0)
        {
            kUIPortraitByGuid =
                [.. m_lZhujiangIconGO.Select(static icon => UICardFactory.OwnPortraitIn(icon).PlaceAt(default, PortraitScale)!)];
        }

        if (Kungfu.GetTroopNumRestrict(out var limit))
        {
            m_nTroopRestrictNum = limit;
        }

        for (var slot = 0; slot < MAX_TROOP_COUNT; slot++)
        {
            if (IsLocked(slot))
            {
                m_kBuduiInfo[slot] = YanwuTroopInfo.Of(INVALID_CARD_CSV_ID, 0);
            }

            var commander = m_kBuduiInfo[slot].ZhuJiangCsvId;
            kUIPortraitByGuid[slot].Owner.SetActive(commander != INVALID_CARD_CSV_ID);
            if (commander != INVALID_CARD_CSV_ID)
            {
                kUIPortraitByGuid[slot].SetCard(commander, 0, 0);
            }

            m_lBlankZhujiangIconGO[slot].SetActive(commander == INVALID_CARD_CSV_ID && !IsLocked(slot));
            m_lChangeZhujiangBtn[slot].SetActive(!IsLocked(slot));
            m_kLockTroop[slot].SetActive(IsLocked(slot));
            m_lHighlightZhujiangGO[slot].SetActive(slot == m_nSelectedZhujiangIndex);
        }
    }

    private void ShowBigCard()
    {
        foreach (var (slot, troop) in m_kBuduiInfo.Take(MAX_TROOP_COUNT).Index())
        {
            var led = troop.ZhuJiangCsvId != INVALID_CARD_CSV_ID;
            m_lTexWeapon[slot].SetActive(led && troop.WeaponCsvId != INVALID_WEAPON_CSV_ID);
            m_lTexSuiCong[slot].SetActive(led && troop.SuicongList.Exists(static follower => follower.IsValid));
        }

        m_kBigCard.Owner.SetActive(SelectedCommander != INVALID_CARD_CSV_ID);
        if (SelectedCommander != INVALID_CARD_CSV_ID)
        {
            m_kBigCard.SetReomoteCard(
                SYSCardSystem.Instance().KungfuCard(SelectedCommander), Lent(Selected!.WeaponCsvId), null,
                EBigCardDisplayType.DT_Big);
        }
    }

    private void ShowFollowers()
    {
        Array.ForEach(m_lChangSuicongBtn, button => button.SetActive(SelectedCommander != INVALID_CARD_CSV_ID));
        m_lSuicong.ForEach(static follower => follower.Refresh());
    }

    private void ShowWeapon()
    {
        var (led, weapon) = (SelectedCommander != INVALID_CARD_CSV_ID, Lent(Selected?.WeaponCsvId ?? INVALID_WEAPON_CSV_ID));
        m_kChangeWeaponGO.SetActive(led);
        m_kBlankWeaponGO.SetActive(led && weapon is null);
        m_kMagicWeapon.OrNull()?.Owner.SetActive(led && weapon is not null);
        if (led && weapon is not null)
        {
            m_kMagicWeapon.OrNull()?.SetWeapon(weapon, 0);
        }
    }

    private bool IsLocked(int slot) => m_nTroopRestrictNum != None && slot >= m_nTroopRestrictNum;

    private static MagicWeapon? Lent(int weapon) =>
        weapon == INVALID_WEAPON_CSV_ID ? null : SYSMagicWeapon.Instance().KungfuMagicWeapon(weapon);
}
