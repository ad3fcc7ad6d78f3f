using Engine;
using Shared;

namespace Client;

/// <summary>The window in which growth passes from one general or weapon to another, and stones are taken back.</summary>
public class UISmriti : UIScriptBase
{
    private static readonly (string Key, UIHelp.HelpItem Help)[] _tabs =
    [
        ("CardSmriti_General", UIHelp.HelpItem.HI_CardSmriti),
        ("CardSmriti_Stones", UIHelp.HelpItem.HI_SacredStone),
        ("CardSmriti_Awakening", UIHelp.HelpItem.HI_JueXingSmriti),
        ("CardSmriti_Weapon", UIHelp.HelpItem.HI_WeaponSmriti),
    ];

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject[] m_kPanels;
    [Layout] public UIWeaponSmriti m_kWeaponSmriti;
    [Layout] public SceneObject m_kSuccessFx;

    private UIAnchorButtom? _foot;

    public void OnTitleReturn()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_CARD_SMRITI);
        SYSMagicWeapon.Instance().ClearWeaponZhanLiMap();
    }

    /// <summary>Sent by the panel whose request has been granted.</summary>
    public void OnSmritiDone()
    {
        CardLook.Replay(m_kSuccessFx);
        AudioPlayer.Play(AUDIO_TYPE.AT_Smriti, "Audio/UIAudio/Smriti01", false, 1, "");
    }

    protected override void OnCreated() => SYSActivitySystem.Instance().GetSmiritiDiscountFromActivity();

    protected override void OnFirstFrame()
    {
        m_kWeaponSmriti.SetSuccessFx("Fx/UI/Operation/Fx_CardGrown");
        var manager = UIManager.Instance();
        manager.AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_SmritiReel, ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("CardSmriti_Title"));
        _foot = manager.AddAnchorButtomToPanel(m_kAnchor, UIHelp.HelpItem.HI_CardSmriti);
        List<string> names = [.. _tabs.Select(static tab => ConstString.Lan(tab.Key))];
        manager.AddAnchorLeftToPanel(m_kAnchor)?.SetLeftTabDataForLua(names, SelectTab,
            Math.Clamp(m_nParam1, 0, names.Count - 1), "");
    }

    private void SelectTab(int tab)
    {
        m_nParam1 = tab;
        m_kSuccessFx.SetActive(false);
        for (var i = 0; i < m_kPanels.Length; i++)
        {
            m_kPanels[i].SetActive(i == tab);
        }

        _foot.OrNull()?.SetData(_tabs[tab].Help);
        _foot.OrNull()?.SetContent(ConstString.Lan(_tabs[tab].Key + "Hint"));
        UIMotion.TurnPage(m_kPanels[tab]);
    }
}
