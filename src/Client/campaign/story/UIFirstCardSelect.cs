/*
 * Lets a player choose one of the generals listed in CSVFirstCard and sends the choice to the
 * server. A click on a general stores its index, opens the confirmation panel and shows the card
 * large; OnCharSelectOK then sends that index and closes the window, while OnCancel only hides the
 * panel. The index ties everything together: the buttons, the pictures and the CSVFirstCard rows
 * must keep the same order. The main UI is hidden for as long as this window is on.
 */
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A new player picks his first general from four. There is no way out but to pick.</summary>
public class UIFirstCardSelect : UIScriptBase
{
    [Layout] public SceneObject[] m_kBtnChar = [];
    [Layout] public UIPicture[] m_kTexList = [];
    [Layout] public UIPicture[] m_kTexName = [];
    [Layout] public SceneObject m_kBtnCharSelectOK;
    [Layout] public SceneObject m_kBtnCancel;
    [Layout] public SceneObject m_kConfirmPanel;
    [Layout] public SceneObject m_kCardDummy;
    [Layout] public UILabel m_kLabDesc;

    public BoxCollider[] m_kColliders = [];
    /// <summary>
    /// Index into m_kBtnChar and key of the CSVFirstCard row, -1 until the first click. Cancelling
    /// leaves it as it was; the next click overwrites it.
    /// </summary>
    public int m_nCharSelected = -1;
    public UIRemoteCard? m_kUICard;

    private const float CardScale = 1.15f;
    private const int OfferWidth = 380;
    private const int OfferHeight = 635;

    public void OnCharBtnClick(SceneObject? button)
    {
        m_nCharSelected = Array.IndexOf(m_kBtnChar, button);
        ShowConfirmation(true);
        LoadCard(CSVFirstCard.Instance().GetItem(m_nCharSelected));
        AudioPlayer.Play(AUDIO_TYPE.AT_OPEN_UI, "Audio/charCreateScene/cardFlyIn", false, 1, null);
    }

    public void OnCancel() => ShowConfirmation(false);

    public void OnCharSelectOK()
    {
        CSPickFirstCard pick = new() { prototype = (int)ProtocolType.CS_PICK_FIRST_CARD, cardcsvid = m_nCharSelected };
        Wire.Send(pick, ProtocolType.CS_PICK_FIRST_CARD);
        AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, "Audio/Common/ceremony", false, 1, null);
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_PICK_FIRST_CARD);
    }

    protected void OnReturn() => OnCancel();

    protected override void OnSwitchedOn() => UIMain.FireSetMainUIActive(false);

    protected override void OnSwitchedOff() => UIMain.FireSetMainUIActive(true);

    protected override void OnFirstFrame()
    {
        // ShowConfirmation writes to each entry, so every button needs a BoxCollider on or below
        // it.
        m_kColliders = [.. m_kBtnChar.Select(static button => button.GetBelow<BoxCollider>()!)];
        m_kConfirmPanel.SetActive(false);
        for (var i = 0; i < m_kTexList.Length; i++)
        {
            // An index without a row leaves its pictures as the layout has them.
            if (CSVFirstCard.Instance().GetItem(i) is not { } offer)
            {
                continue;
            }

            RenderUtility.LoadUITextureColored(m_kTexName[i], offer.strCardName, true);
            m_kTexName[i].TakeOwnSize();
            if (CSVCard.Instance().GetItem(offer.nCardID) is { } general)
            {
                RenderUtility.LoadUITextureColored(m_kTexList[i], general.strCard, true);
                m_kTexList[i].SetSize(OfferWidth, OfferHeight);
            }
        }
    }

    /// <summary>
    /// The generals' colliders are off while the panel is up, so the choice can't change between
    /// the question and the answer.
    /// </summary>
    private void ShowConfirmation(bool isShown)
    {
        m_kConfirmPanel.SetActive(isShown);
        Array.ForEach(m_kColliders, area => area.Enabled = !isShown);
    }

    private void LoadCard(CSVFirstCard.Item? offer)
    {
        // The card widget is made at the first click and reused for later ones. Its own colliders
        // are switched off once, here.
        if (m_kUICard == null)
        {
            m_kUICard = UICardFactory.RemoteCardIn(m_kCardDummy);
            m_kUICard.Transform.LocalScale = new Vector3(CardScale, CardScale, 1);
            Array.ForEach(m_kUICard.Owner.GetAllBelow<BoxCollider>(true), static area => area.Enabled = false);
        }

        // Without an offer the card gets id 0, and the description below starts with an empty
        // text.
        Card card = new(offer?.nCardID ?? 0, 1, 0, 0, 0, 0);
        m_kUICard.SetReomoteCard(card, null, null, EBigCardDisplayType.DT_Big);
        m_kUICard.Owner.SetActive(true);
        MotorTools.ReplayAnimation(m_kCardDummy);
        if (card.CsvCard is { strSkillVoice: not "" and var voice })
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_UI_WIDGET, voice, false, 1, null);
        }

        m_kLabDesc.text = $"{offer?.strCardDesc}\n\n"
            + ConstString.Pair("BuduiUI_WarriorSkill", $"\n{SYSCardSystem.Instance().GetFakeCardSkillDesc(card)}\n\n")
            + ConstString.Pair("BuduiUI_WarriorStory", "\n" + card.Desc());
    }
}
